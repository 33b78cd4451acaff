/*
 * Draws the card for the message that the toasts module holds. useChatToast hands that message to
 * the host, which puts a card above the current screen, or nothing when there is none. The card
 * looks up its discussion in the store, for the name and to see whether that chat has been opened
 * meanwhile. It ends its own life by calling showChatToast without a message, which empties the
 * shared slot and lets the host unmount it.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { SlideInUp, SlideOutUp } from 'react-native-reanimated';
import { os } from '../../device/application';
import { OverEverything } from '../../device/views/OverEverything';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import type { Dialog } from '../../tables/dialogs';
import { COLOR_BLACK_DEFAULT, COLOR_WHITE_DEFAULT, SPACING_S, shadow } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { getTime, getTimestampFromIso } from '../../ui/dates';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { useTimeout } from '../../ui/hooks/useTimeout';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import type { Opener } from '../../ui/routes/openRoute';
import { previewOf } from '../attachments';
import { barStyles } from '../list/barStyles';
import { openChat } from '../openChat';
import { selectAuthor, selectDiscussion, useDiscussionInfos } from '../selectors';
import { showChatToast, useChatToast } from './toasts';

/**
 * Counts from the mount of a card, so a message that replaces another gets its full three seconds.
 */
const VISIBLE_MS = 3000;

/** Where a message shows that arrives while another screen is open. It takes no touches of its own. */
export function ChatToastHost({ navigation }: { navigation: Opener }) {
  const dialog = useChatToast();
  // The key makes a message with another id a new card, with its own timer and slide-in. Without
  // it the old card would just change its text and go when the first message's time was up.
  return (
    <OverEverything>
      <View style={styles.layer} pointerEvents="box-none">
        {dialog && <ChatToast key={dialog.id} dialog={dialog} navigation={navigation} />}
      </View>
    </OverEverything>
  );
}

function ChatToast({ dialog, navigation }: { dialog: Dialog; navigation: Opener }) {
  const { t } = useTranslationContext();
  const { discussionId } = dialog;
  const { discussionName } = useDiscussionInfos(discussionId);
  // The picture is that of the message's author, while the title is the discussion's name, so in a
  // group the two tell different things. An author who is no known participant gives undefined
  // here.
  const avatar = useAppSelector((state) => selectAuthor(state, dialog).participant?.avatar?.url);
  // False when the discussion is open, and also when the store no longer has it. Either way the
  // card has nothing left to announce.
  const isElsewhere = useAppSelector((state) => {
    const discussion = selectDiscussion(state, discussionId);
    return !!discussion && !discussion.open;
  });
  const preview = previewOf(dialog, t);
  // Undefined while the chat is open, since the message can be read there.
  const spoken = useSpokenLine(isElsewhere ? `${discussionName}: ${preview}` : undefined);
  // The delay drops from 3000 to 0 once the discussion is open or gone, so a card that was pressed
  // doesn't linger over the chat it led to.
  useTimeout(() => showChatToast(), isElsewhere ? VISIBLE_MS : 0);
  return (
    <Animated.View
      testID="chat toast"
      {...spoken}
      entering={SlideInUp}
      exiting={SlideOutUp}
      style={styles.card}
    >
      <Touchable onPress={() => openChat(navigation, { discussionId })} style={styles.content}>
        <Avatar avatar={avatar} width={28} />
        <View style={barStyles.middle}>
          <KvText numberOfLines={1} style={styles.name}>
            {discussionName}
          </KvText>
          <KvText numberOfLines={1} style={[barStyles.text, styles.text]}>
            {preview}
          </KvText>
        </View>
        <KvText style={[barStyles.time, styles.time]}>
          {getTime(getTimestampFromIso(dialog.stamp) ?? 0)}
        </KvText>
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 290 },
  card: {
    ...shadow(),
    elevation: 5,
    position: 'absolute',
    top: os === 'ios' ? 60 : 40,
    left: '5%',
    right: '5%',
    borderRadius: 6,
    borderLeftWidth: 5,
    borderLeftColor: COLOR_BLACK_DEFAULT,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  content: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, padding: SPACING_S },
  name: { fontSize: 14, lineHeight: 18 },
  text: { fontSize: 13, lineHeight: 17 },
  time: { alignSelf: 'flex-end' },
});
