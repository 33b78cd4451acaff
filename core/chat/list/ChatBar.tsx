import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { getDateTimeAgo, getTimestampFromIso } from '../../ui/dates';
import { useNow } from '../../ui/hooks/useNow';
import { KvText } from '../../ui/KvText';
import { newsLabel } from '../../ui/newsLabel';
import { Avatar } from '../../ui/people/Avatar';
import { openRoute } from '../../ui/routes/openRoute';
import { previewOf } from '../attachments';
import { openChat } from '../openChat';
import {
  selectSortedDialogsByDiscussion,
  selectUnreadDialogCount,
  useDiscussionInfos,
} from '../selectors';
import { barStyles } from './barStyles';

/** One discussion in the tab. */
export const ChatBar = memo(function ChatBar({ id }: { id: string }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { discussionName, avatars } = useDiscussionInfos(id);
  const last = useAppSelector((state) => selectSortedDialogsByDiscussion(state, id)[0]);
  const unreadCount = useAppSelector((state) => selectUnreadDialogCount(state, id));
  const isUnread = unreadCount > 0;
  const lastText = last ? previewOf(last, t) : '';
  const unread = isUnread && barStyles.unread;
  return (
    <Touchable
      testID={`discussion ${id}`}
      aria-label={`${newsLabel(t, discussionName, unreadCount)}, ${lastText}`}
      onPress={() => openChat(navigation, { discussionId: id })}
      onLongPress={() => openRoute(navigation, 'DiscussionActionMenuModal', { id })}
      style={[barStyles.row, styles.bar]}
    >
      <Avatar avatar={avatars} width={40} />
      <View style={barStyles.middle}>
        <KvText numberOfLines={1} style={[barStyles.name, unread]}>
          {discussionName}
        </KvText>
        <KvText numberOfLines={1} style={[barStyles.text, styles.line, unread]}>
          {lastText}
        </KvText>
      </View>
      <View style={styles.right}>
        {isUnread && <View testID="unread" style={styles.dot} />}
        {last && <DateTime stamp={last.stamp} isUnread={isUnread} />}
      </View>
    </Touchable>
  );
});

function DateTime({ stamp, isUnread }: { stamp: string; isUnread: boolean }) {
  const age = useNow(() => getDateTimeAgo(getTimestampFromIso(stamp)));
  return <KvText style={[barStyles.time, isUnread && styles.unreadAge]}>{age}</KvText>;
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  line: { minHeight: 19 },
  right: {
    height: 40,
    marginLeft: -SPACING_XS,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
  },
  dot: {
    width: 12,
    height: 12,
    marginBottom: 'auto',
    borderRadius: 6,
    backgroundColor: COLOR_RED_BRIGHT,
  },
  unreadAge: { color: COLOR_BLACK_DEFAULT },
});
