/*
 * Draws the summary row under a post, with its reactions at the left and its number of comments at
 * the right. Each half is decided on its own from the counts in the props, and the row is left out
 * when both are empty. The comment half carries goToThread, so the count also serves as the way
 * into the thread.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { ReactionSummary } from '../../tables/reactions';
import type { TruneChildren } from '../../tables/trunes';
import { COLOR_GREY_NIGHT, COLOR_RED_BRIGHT, FONT_BOLD, SPACING_S } from '../../theme/theme';
import { MaybeTouchable } from '../../ui/buttons/MaybeTouchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvText } from '../../ui/KvText';
import { Reactions } from '../reactions/Reactions';

type Props = {
  truneId: number;
  reactions?: ReactionSummary;
  comments: TruneChildren;
  /** Absent in the thread itself. */
  goToThread?: () => void;
};

/**
 * The row's drawn height, also given to touchSlop, so that the touch area follows when the row
 * changes.
 */
const HEIGHT = 26;

/** How many reacted and commented. Nothing while nobody has. */
export function MessageCardFooter({ truneId, reactions, comments, goToThread }: Props) {
  const { t } = useTranslationContext();
  const hasReactions = !!reactions && reactions.total > 0;
  const hasUnread = comments.nbNotRead > 0;
  // Returning null drops the row's top margin too. A summary with total 0 counts as no reactions.
  if (!hasReactions && comments.count <= 0) return null;
  return (
    <View style={styles.row}>
      {hasReactions && <Reactions reactions={reactions} type="TRUNE" messageId={truneId} />}
      {comments.count > 0 && (
        <MaybeTouchable
          hitSlop={touchSlop(44, HEIGHT)}
          onPress={goToThread}
          style={styles.comments}
        >
          {hasUnread && <View role="img" aria-label={t('common-unread')} style={styles.mark} />}
          <KvText style={[styles.count, hasUnread && styles.unread]}>
            {t('spherePage-comments', { count: comments.count })}
          </KvText>
        </MaybeTouchable>
      )}
    </View>
  );
}

/**
 * The automatic left margin keeps the comments at the right edge even when no reactions stand
 * beside them.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: HEIGHT, marginTop: SPACING_S },
  comments: { flexDirection: 'row', alignItems: 'center', gap: 6, marginLeft: 'auto' },
  mark: { width: 10, height: 10, borderRadius: 5, backgroundColor: COLOR_RED_BRIGHT },
  count: { fontSize: 14, color: COLOR_GREY_NIGHT },
  unread: { fontFamily: FONT_BOLD },
});
