import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  isBlockedCommentSelector,
  isBlockedMessageSelector,
  isMessageFromBlockedUserSelector,
} from '../../spheres/posts/selectors';
import { useAppSelector } from '../../store/hooks';

type Written = { id: number; owner?: { login?: string } | null };

/** What stands in place of a post or a comment that the user has hidden, or whose author is blocked. */
export function useBlockedLine({ id, owner }: Written): string | undefined {
  const { t } = useTranslationContext();
  const key = useAppSelector((state) => {
    if (isMessageFromBlockedUserSelector(state, { owner })) return 'block-profile-message-inset';
    if (isBlockedCommentSelector(state, { id })) return 'block-comment-inset';
    return isBlockedMessageSelector(state, { id }) ? 'block-message-inset' : undefined;
  });
  return key && `\u26A0\uFE0F ${t(key)}`;
}
