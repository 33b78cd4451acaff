/** Short codes, as in ":tada:", each followed by its character. */
const TABLE = `
smile 😄 smiley 😃 grinning 😀 grin 😁 laughing 😆 joy 😂 rofl 🤣 sweat_smile 😅 blush 😊 innocent 😇
slightly_smiling_face 🙂 upside_down_face 🙃 wink 😉 relieved 😌 relaxed ☺️ heart_eyes 😍 star_struck 🤩
kissing_heart 😘 yum 😋 stuck_out_tongue 😛 stuck_out_tongue_winking_eye 😜 sunglasses 😎 nerd_face 🤓
partying_face 🥳 hugs 🤗 thinking 🤔 smirk 😏 neutral_face 😐 expressionless 😑 unamused 😒 roll_eyes 🙄
grimacing 😬 confused 😕 worried 😟 disappointed 😞 pensive 😔 cry 😢 sob 😭 angry 😠 rage 😡 scream 😱
open_mouth 😮 astonished 😲 flushed 😳 sweat 😓 tired_face 😫 sleeping 😴 mask 😷 see_no_evil 🙈
facepalm 🤦 shrug 🤷 +1 👍 thumbsup 👍 -1 👎 thumbsdown 👎 ok_hand 👌 clap 👏 wave 👋 pray 🙏 muscle 💪
raised_hands 🙌 raised_hand ✋ handshake 🤝 v ✌️ crossed_fingers 🤞 point_up ☝️ point_down 👇
point_left 👈 point_right 👉 eyes 👀 heart ❤️ blue_heart 💙 green_heart 💚 yellow_heart 💛 broken_heart 💔
star ⭐ sparkles ✨ fire 🔥 boom 💥 zap ⚡ 100 💯 tada 🎉 confetti_ball 🎊 balloon 🎈 gift 🎁 birthday 🎂
cake 🍰 champagne 🍾 clinking_glasses 🥂 beer 🍺 beers 🍻 wine_glass 🍷 coffee ☕ pizza 🍕 croissant 🥐
trophy 🏆 medal_sports 🏅 dart 🎯 rocket 🚀 bulb 💡 warning ⚠️ no_entry ⛔ construction 🚧
rotating_light 🚨 white_check_mark ✅ heavy_check_mark ✔️ x ❌ question ❓ exclamation ❗
information_source ℹ️ arrow_right ➡️ arrow_left ⬅️ arrow_up ⬆️ arrow_down ⬇️ bell 🔔 mega 📣
loudspeaker 📢 speech_balloon 💬 pushpin 📌 round_pushpin 📍 paperclip 📎 link 🔗 memo 📝 pencil2 ✏️
book 📖 books 📚 calendar 📆 date 📅 alarm_clock ⏰ hourglass ⌛ email 📧 envelope ✉️ phone ☎️ computer 💻
camera 📷 key 🔑 lock 🔒 mag 🔍 wrench 🔧 package 📦 briefcase 💼 moneybag 💰
chart_with_upwards_trend 📈 bug 🐛 house 🏠 office 🏢 school 🏫 car 🚗 truck 🚚 bike 🚲 train 🚋 airplane ✈️
earth_africa 🌍 sunny ☀️ cloud ☁️ umbrella ☔ snowflake ❄️ rainbow 🌈 christmas_tree 🎄 santa 🎅
four_leaf_clover 🍀 seedling 🌱 rose 🌹 dog 🐶 cat 🐱 soccer ⚽ musical_note 🎵`;

/**
 * The pattern takes two runs of non-blanks with exactly one space between them, so "smile 😄 smiley
 * 😃" gives the pairs smile, 😄 and smiley, 😃. A code and its character must therefore stand on the
 * same line of the table: parted by a line break or by two spaces, they would shift the pairing of
 * what follows. Two codes may share a character, as "+1" and "thumbsup" do, but of a code listed
 * twice the last character would win. Codes are matched by their exact case, and the converter
 * finds one only if it has at most 40 letters, digits, underscores, plus signs or hyphens.
 */
const CHARACTERS = new Map(
  Array.from(TABLE.matchAll(/(\S+) (\S+)/g), ([, code, character]) => [code, character]),
);

/** The character of a short code without its colons. */
export const getEmoji = (code: string) => CHARACTERS.get(code);
