/*
 * Builds the chat's starting state: rooms with their archived lines, and accounts that hold what
 * each owner has read. The function seedChat asks rooms() for fresh rooms, then walks their owners
 * and puts one read marker per room into each owner's account. Lines give their age in seconds, so
 * room() turns them into times counted back from now(), and the lists run from oldest to newest.
 */
import { createHash } from 'node:crypto';
import { DAY, findPerson, fullName, HOUR, MINUTE, now } from '../world.ts';
import {
  type Account,
  archive,
  jidOf,
  LATEST_READ,
  NAME_SEPARATOR,
  newAccount,
  newRoom,
  ROOM_SERVICE,
  type Room,
} from './model.ts';
import { nodeOf, xml } from './xml.ts';

type Line = [login: string, secondsAgo: number, text: string];

/** The rule by which every client finds the room of two people. */
export function oneToOneId(...logins: string[]) {
  // Sorting makes the id the same from either side: lea with sam gives what sam with lea gives.
  const people = logins.map((login) => findPerson(login).external_id).sort();
  const digest = createHash('sha256').update(`tumbrakx4${people.join('__')}`);
  // Values from 36 to 61 fall back onto the letters: 14 and 40 both become "e".
  const digit = (value: number) => (value < 36 ? value : value - 26).toString(36);
  // Each byte becomes two characters: 200 is 3 * 62 + 14, hence "3e". The 32 bytes give 64
  // characters, of which the first 36 stay.
  const pairs = [...digest.digest()].map((byte) => digit(Math.floor(byte / 62)) + digit(byte % 62));
  return pairs.join('').slice(0, 36);
}

export function room(id: string, name: string, logins: string[], lines: Line[]): Room {
  const people = logins.map(findPerson);
  const made = { ...newRoom(`${id}@${ROOM_SERVICE}`, people.map(jidOf)), name };
  // The order that writes without an app looks up its nickname here.
  for (const person of people) made.subscribers.set(jidOf(person), fullName(person));
  for (const [login, secondsAgo, text] of lines) {
    const person = findPerson(login);
    const time = (now() - secondsAgo) * 1000;
    const content = xml`<body>${text}</body>`;
    archive(made, { nick: fullName(person), author: jidOf(person), time, content });
  }
  return made;
}

const VETERANS = ['lea', 'kofi', 'mina', 'sam'];
const SMALL_TALK = [
  'Quelqu’un passe au marché demain ?',
  'Oui, vers dix heures.',
  'J’ai retrouvé les photos de notre premier été à Lisbonne. Je les apporte la prochaine fois, il y en a de très drôles.',
  'Bonne idée !',
  'Le tram 28 est encore en travaux.',
  'On se tient au courant.',
  'Merci à tous 🙂',
];

const oldLines = () =>
  Array.from({ length: 1000 }, (_, index): Line => {
    // Dividing by 1.5 gives turns of two lines and one: lea, lea, kofi, mina, mina, sam, then lea
    // again.
    const author = VETERANS[Math.floor(index / 1.5) % VETERANS.length] ?? '';
    const text = `${SMALL_TALK[index % SMALL_TALK.length]} (n° ${index + 1})`;
    // One line every two hours: the last is three days old, the first 1998 hours older.
    return [author, 3 * DAY + (999 - index) * 2 * HOUR, text];
  });

const rooms = () => [
  room(
    oneToOneId('lea', 'sam'),
    ['Sam Okafor', 'Léa Moreau'].join(NAME_SEPARATOR),
    ['lea', 'sam'],
    [
      ['lea', DAY + HOUR, 'Bonjour Sam, l’atelier est ouvert samedi ?'],
      ['sam', DAY + 50 * MINUTE, 'Oui, de 9 h à midi. Bring your bike!'],
      ['lea', DAY + 45 * MINUTE, 'Parfait, merci.'],
      ['sam', 20 * MINUTE, 'J’ai trouvé la pièce pour ton frein.'],
    ],
  ),
  room(
    '3c9d1f52-7b1e-4a60-9c41-5d2e8f7a1b03',
    ['Sam', 'Mina', 'Léa'].join(NAME_SEPARATOR),
    ['lea', 'sam', 'mina'],
    [
      ['lea', 5 * HOUR, 'Un pique-nique dimanche, ça vous dit ?'],
      ['mina', 4 * HOUR, 'Avec plaisir !'],
      ['mina', 4 * HOUR - MINUTE, 'J’apporte le dessert & des couvertures.'],
      ['sam', 3 * HOUR, 'Count me in. Midi au parc ?'],
    ],
  ),
  room('8a4b6e10-2f3c-4d7e-b5a9-0c1d2e3f4a55', 'Les anciens de Lisbonne ⊹', VETERANS, oldLines()),
];

/** Everybody has read everything, but Léa not Sam's last message. */
export function seedChat() {
  const all = rooms();
  const accounts = new Map<string, Account>();
  for (const { jid, owners, messages } of all) {
    for (const user of owners) {
      // Depends on the room of Léa and Sam staying first in rooms().
      const isBehind = jid === all[0]?.jid && user === jidOf(findPerson('lea'));
      const { id } = messages.at(isBehind ? -2 : -1) ?? {};
      const marker = xml`<latestread xmlns="${LATEST_READ}"><message id="${id}" room="${jid}"/></latestread>`;
      // Somebody in several rooms keeps one account, with a marker node for each room.
      const account = accounts.get(user) ?? newAccount();
      account.nodes.set(`${LATEST_READ}-${nodeOf(jid)}`, new Map([['seed', marker]]));
      accounts.set(user, account);
    }
  }
  return { rooms: new Map(all.map((each) => [each.jid, each])), accounts };
}
