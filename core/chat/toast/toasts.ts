import { useSyncExternalStore } from 'react';
import { closeWithSession } from '../../session/sessionClosers';
import { currentEpoch } from '../../session/sessionEpoch';
import type { AppStore, RootState } from '../../store/store';
import type { Dialog } from '../../tables/dialogs';
import { selectAuthor, selectDiscussion, selectLatestNews } from '../selectors';

const OLD_AFTER_MS = 10_000;
/** Until then a chat that has to connect again brings what a push has told of. */
const PUSH_PATIENCE_MS = 30_000;

let shown: Dialog | undefined;
const watchers = new Set<() => void>();

/** It takes the place of the one that shows; without a message, that one goes. */
export function showChatToast(dialog?: Dialog) {
  shown = dialog;
  for (const watcher of watchers) watcher();
}
closeWithSession(() => showChatToast());

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

export const useChatToast = () => useSyncExternalStore(watch, () => shown);

/** Somebody else has just written it, in a discussion that the user isn't looking at. */
export function deservesToast(state: RootState, dialog: Dialog) {
  const discussion = selectDiscussion(state, dialog.discussionId);
  const isOld = Date.parse(dialog.stamp) < Date.now() - OLD_AFTER_MS;
  return !!discussion && !discussion.open && !isOld && !selectAuthor(state, dialog).isMe;
}

/**
 * For a tapped push that leads nowhere: the newest unread message shows, and each newer one that still
 * comes. None that is older than what the open chat shows: the push may have told of that.
 */
export function showUnread({ getState, subscribe }: AppStore) {
  const epoch = currentEpoch();
  let newest = 0;
  const show = () => {
    const dialog = selectLatestNews(getState());
    if (epoch !== currentEpoch() || !dialog || dialog.time <= newest) return;
    newest = dialog.time;
    if (!selectDiscussion(getState(), dialog.discussionId)?.open) showChatToast(dialog);
  };
  show();
  setTimeout(subscribe(show), PUSH_PATIENCE_MS);
}
