import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useMessageTranslation } from '../../spheres/content/useMessageTranslation';
import { selectComment } from '../../spheres/posts/selectors';
import { KvReaction } from '../../spheres/reactions/KvReaction';
import { Reactions } from '../../spheres/reactions/Reactions';
import { useAppSelector } from '../../store/hooks';
import type { CommentEntity } from '../../tables/comments';
import { STATUS_ERROR } from '../../tables/unsentWrites';
import {
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { LongPressContext } from '../../ui/buttons/pressContexts';
import { Avatar } from '../../ui/people/Avatar';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { CommentBubble } from './CommentBubble';
import { CommentFooter } from './CommentFooter';
import { SwipeToReply } from './SwipeToReply';
import { useCommentMenu } from './useCommentMenu';

type Props = {
  id: number;
  /** The newer neighbour, below this row. */
  prevId?: number;
  /** The older neighbour, above it. */
  nextId?: number;
  parentId: number;
  externalId: string;
  /** The thread's. */
  color: string;
  canWrite: boolean;
  onReply: (comment: CommentEntity) => void;
  onTakeBack: (comment: CommentEntity) => void;
  /** Shows the comment with that id, if it is loaded. */
  onScroll: (id: number) => void;
};

/** Both stand under the bubble, one at each end. */
const DATE_AND_REACTIONS = 180;

export const Comment = memo(function Comment(props: Props) {
  const comment = useAppSelector((state) => selectComment(state, { commentId: props.id }));
  return (
    comment && (
      <RecordBoundary record={comment}>
        <Row {...props} comment={comment} />
      </RecordBoundary>
    )
  );
});

/** Whether that neighbour belongs to the same run of comments by one author. */
const useIsBy = (login: string, commentId: number | undefined) =>
  useAppSelector((state) => selectComment(state, { commentId })?.owner.login === login);

function Row({ comment, prevId, nextId, ...thread }: Props & { comment: CommentEntity }) {
  const { externalId, parentId, color, canWrite, onReply, onTakeBack, onScroll } = thread;
  const { id, owner, isOwner = false, isTmp, reactions } = comment;
  const { t } = useTranslationContext();
  const beginsRun = !useIsBy(owner.login, nextId);
  const endsRun = !useIsBy(owner.login, prevId);
  const { messageTranslated, onTranslate } = useMessageTranslation(id);
  const reply = () => onReply(comment);
  const openMenu = useCommentMenu(
    { comment, parentId, externalId, canWrite },
    { onReply: reply, onTranslate },
  );
  const hasFailed = isTmp && comment.tmpStatus === STATUS_ERROR;
  const hasReactions = reactions?.total > 0;
  const mine = reactions?.mine;

  return (
    <SwipeToReply isEnabled={canWrite && !isTmp} onReply={reply}>
      {/* No button to screen readers: it would swallow the text and the links inside it. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        testID={`comment ${id}`}
        onLongPress={openMenu}
        style={[styles.row, beginsRun && styles.first]}
      >
        <View style={[styles.line, isOwner && styles.reversed]}>
          <View style={styles.column}>
            <LongPressContext value={openMenu}>
              <CommentBubble
                comment={comment}
                externalId={externalId}
                color={color}
                shouldDisplayName={!isOwner && beginsRun}
                minWidth={hasReactions && endsRun ? DATE_AND_REACTIONS : undefined}
                messageTranslated={messageTranslated}
                onScroll={onScroll}
              />
            </LongPressContext>
            {comment.not_read && !comment.isMarkRead && <View testID="unread" style={styles.dot} />}
            {!isOwner && endsRun && <Avatar width={30} avatar={owner.img} style={styles.avatar} />}
            {hasReactions && (
              <Reactions
                reactions={reactions}
                type="COMMENT"
                messageId={id}
                style={[styles.reactions, isOwner ? { left: 0 } : { right: 0 }]}
              />
            )}
          </View>
          <View
            style={[styles.myReaction, isOwner ? styles.left : styles.right, !mine && styles.none]}
          >
            {!!mine && <KvReaction type={mine} size={22} />}
          </View>
        </View>
        <CommentFooter comment={comment} shouldDisplayDate={!isTmp && endsRun} />
        {hasFailed && (
          // Over the bubble, whose pictures and documents would take the press.
          <Pressable
            role="button"
            aria-label={t('common-sending-error')}
            onPress={() => onTakeBack(comment)}
            onLongPress={openMenu}
            style={StyleSheet.absoluteFill}
          />
        )}
      </Pressable>
    </SwipeToReply>
  );
}

const styles = StyleSheet.create({
  row: { paddingTop: SPACING_XS, paddingLeft: 45, paddingRight: SPACING_S },
  first: { paddingTop: SPACING_M },
  line: { flexDirection: 'row', gap: SPACING_XS },
  reversed: { flexDirection: 'row-reverse' },
  column: { flexShrink: 1 },
  dot: {
    position: 'absolute',
    top: SPACING_S,
    left: -5,
    width: 10,
    height: 10,
    borderRadius: 5,
    backgroundColor: COLOR_RED_BRIGHT,
  },
  avatar: { position: 'absolute', bottom: 0, left: -35 },
  reactions: { position: 'absolute', bottom: -16 },
  myReaction: {
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  left: { borderTopRightRadius: 0 },
  right: { borderTopLeftRadius: 0 },
  none: { opacity: 0 },
});
