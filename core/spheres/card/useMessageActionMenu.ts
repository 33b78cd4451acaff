import { useTranslationContext } from '../../i18n/TranslationProvider';
import { getOrgOptionsSelector as getOrgOptions } from '../../orgs/selectors';
import { getProfile } from '../../profiles/selectors';
import { useAppStore } from '../../store/hooks';
import {
  isBlockedCommentSelector,
  isBlockedMessageSelector,
  isMessageFromBlockedUserSelector,
} from '../posts/selectors';
import { getOrgIdSelector } from '../selectors';
import { getMessageActions, type MenuRecord, type MessageHandlers } from './messageActions';

type Target = { message: MenuRecord; externalId: string; canWrite: boolean };

/**
 * Gives the function that makes the menu of a post or comment. It reads the store when the menu opens,
 * so that a long list doesn't pay for menus that nobody looks at.
 */
export function useMessageActionMenu(
  { message, externalId, canWrite }: Target,
  handlers: MessageHandlers,
) {
  const { t } = useTranslationContext();
  const store = useAppStore();
  return () => {
    const state = store.getState();
    const { id } = message;
    const situation = {
      orgOptions: getOrgOptions(state, { orgId: getOrgIdSelector(state, { externalId }) }),
      isSphereAdmin: getProfile(state, externalId)['sphere-admin'] === true,
      isBlockedUser: isMessageFromBlockedUserSelector(state, message),
      isHidden: isBlockedMessageSelector(state, { id }) || isBlockedCommentSelector(state, { id }),
      canWrite,
    };
    return getMessageActions(message, situation, handlers).map((entry) => ({
      ...entry,
      name: t(entry.name),
    }));
  };
}
