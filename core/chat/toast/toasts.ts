import { useSyncExternalStore } from 'react';
import { closeWithSession } from '../../session/sessionClosers';
import type { AppStore, RootState } from '../../store/store';
import type { Dialog } from '../../tables/dialogs';
import { selectAuthor, selectDiscussion, selectNewestUnread } from '../selectors';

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

/** For a tapped push that leads nowhere: the newest unread message shows, and each newer one that still comes. */
export function showUnread({ getState, subscribe }: AppStore) {
  let newest = 0;
  const show = () => {
    const dialog = selectNewestUnread(getState());
    if (!dialog || dialog.time <= newest) return;
    newest = dialog.time;
    showChatToast(dialog);
  };
  show();
  setTimeout(subscribe(show), PUSH_PATIENCE_MS);
}
