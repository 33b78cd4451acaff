import { StyleSheet, View } from 'react-native';
import type { CommentEntity } from '../../tables/comments';
import { COLOR_GREY_DARK, FONT_REGULAR, SPACING_XXS } from '../../theme/theme';
import { getPublicationDate } from '../../ui/dates';
import { useToday } from '../../ui/hooks/useNow';
import { KvText } from '../../ui/KvText';
import { SendingState } from '../../ui/SendingState';

type Props = { comment: CommentEntity; shouldDisplayDate: boolean };

/** The line under a bubble, and the room for the reactions that hang over its edge. */
export function CommentFooter({ comment, shouldDisplayDate }: Props) {
  const { id, isOwner, isTmp, tmpStatus, timestamp, reactions } = comment;
  const date = useToday(() => getPublicationDate(timestamp));
  const hasReactions = reactions?.total > 0;
  if (!isTmp && !shouldDisplayDate && !hasReactions) return null;
  return (
    <View style={[styles.footer, { alignItems: isOwner ? 'flex-end' : 'flex-start' }]}>
      {isTmp && <SendingState status={tmpStatus} of={`comment ${id}`} />}
      {shouldDisplayDate && <KvText style={styles.date}>{date}</KvText>}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { minHeight: 16, marginTop: SPACING_XXS, pointerEvents: 'none' },
  date: { fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 16, color: COLOR_GREY_DARK },
});
