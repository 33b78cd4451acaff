import { useNavigation } from '@react-navigation/native';
import { Keyboard, StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useMessageActionMenu } from '../../spheres/card/useMessageActionMenu';
import { BlockModalType, ReportTargetType } from '../../spheres/moderation/targets';
import { markCommentAsUnread } from '../../spheres/posts/readMarks';
import { getAllowedReactions } from '../../spheres/reactions/kinds';
import { ReactionsButtons } from '../../spheres/reactions/ReactionsButtons';
import { toggleReaction } from '../../spheres/reactions/requests';
import { useAppDispatch } from '../../store/hooks';
import type { CommentEntity } from '../../tables/comments';
import { COLOR_BLACK_LIGHT } from '../../theme/theme';
import { copyToClipboard } from '../../ui/copyToClipboard';
import { openRoute } from '../../ui/routes/openRoute';
import { useClosing } from '../../ui/routes/useClosing';
import { isMarkRead, remove } from './requests';

type Target = { comment: CommentEntity; parentId: number; externalId: string; canWrite: boolean };

/** Gives the function that opens a comment's menu. */
export function useCommentMenu(
  { comment, parentId, externalId, canWrite }: Target,
  handlers: { onReply: () => void; onTranslate: () => void },
) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { id } = comment;
  const getButtons = useMessageActionMenu(
    { message: comment, externalId, canWrite },
    {
      ...handlers,
      // One that is unread already would be counted twice.
      onMarkAsUnread: () =>
        isMarkRead(comment) && dispatch(markCommentAsUnread(id, parentId, externalId)),
      onCopyToClipboard: () => copyToClipboard(comment.string_original, t),
      onBlock: () => openRoute(navigation, 'BlockModal', { id, type: BlockModalType.COMMENT }),
      onReport: () =>
        openRoute(navigation, 'ReportModal', { id, reportTarget: ReportTargetType.COMMENT }),
      onDelete: () => dispatch(remove(id, parentId)),
    },
  );
  return () => {
    Keyboard.dismiss();
    openRoute(navigation, 'ActionMenuModal', {
      buttonsData: getButtons(),
      // The platform will never know the id of a comment that isn't sent.
      header: comment.isTmp ? undefined : () => <MenuReactions comment={comment} />,
    });
  };
}

function MenuReactions({ comment }: { comment: CommentEntity }) {
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  return (
    <ReactionsButtons
      allowedReactions={getAllowedReactions(comment.dislike_disabled ? ['DISLIKE'] : [])}
      myReaction={comment.reactions?.mine}
      color={COLOR_BLACK_LIGHT}
      containerStyle={styles.reactions}
      updateReaction={(type) => () =>
        close(() => dispatch(toggleReaction('COMMENT', comment.id, type)))
      }
    />
  );
}

const styles = StyleSheet.create({
  reactions: { justifyContent: 'space-evenly', paddingVertical: 12 },
});
