import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  isBlockedCommentSelector,
  isMessageFromBlockedUserSelector,
} from '../../spheres/postSelectors';
import { useAppSelector } from '../../store/hooks';
import type { CommentEntity } from '../../tables/comments';

/** What stands in place of a comment that the user has hidden, or whose author is blocked. */
export function useBlockedLine(comment: CommentEntity): string | undefined {
  const { t } = useTranslationContext();
  const key = useAppSelector((state) => {
    if (isMessageFromBlockedUserSelector(state, comment)) return 'block-profile-message-inset';
    return isBlockedCommentSelector(state, { id: comment.id }) ? 'block-comment-inset' : undefined;
  });
  return key && `\u26A0\uFE0F ${t(key)}`;
}
