import { useIsFocused, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { useLoad } from '../../store/useLoad';
import { dialogsActions } from '../../tables/dialogs';
import { discussionsActions } from '../../tables/discussions';
import { clearFileCache } from '../../ui/documents/fileCache';
import { holdsText } from '../../ui/routes/typedText';
import { useClosing } from '../../ui/routes/useClosing';
import { dialogsLoad } from '../connection/archive';
import { useDiscussionsContext } from '../DiscussionsProvider';
import {
  selectDiscussion,
  selectNewestServerId,
  selectSortedDialogsByDiscussion,
} from '../selectors';

const NUMBER_DIALOGS_TO_KEEP = 20;

function watchAppState(watcher: () => void) {
  const subscription = AppState.addEventListener('change', watcher);
  return () => subscription.remove();
}

const useIsAppInFront = () =>
  useSyncExternalStore(watchAppState, () => AppState.currentState !== 'background');

/** What a chat does to its discussion: loads it, marks it open and read, and trims it when it goes. */
export function useOpenDiscussion(discussionId: string) {
  const store = useAppStore();
  const { isAttached, enterDiscussion, getMessages, markAsRead } = useDiscussionsContext();
  const isFocused = useIsFocused();
  const isInFront = useIsAppInFront();
  const exists = useAppSelector((state) => !!selectDiscussion(state, discussionId));
  const isListing = useAppSelector(({ discussions }) => discussions.isFetching);
  const isOpen = useAppSelector((state) => selectDiscussion(state, discussionId)?.open);
  const newestId = useAppSelector((state) => selectNewestServerId(state, discussionId));
  const { isRunning } = useLoad(dialogsLoad(discussionId));
  useClosingWhenGone(discussionId, exists);

  // A listing under way enters it too, unless its room is left out.
  useEffect(() => {
    if (exists && isAttached && !isListing) enterDiscussion(discussionId);
  }, [enterDiscussion, discussionId, exists, isAttached, isListing]);

  useEffect(() => {
    if (exists && isAttached && isInFront) getMessages(discussionId);
  }, [getMessages, discussionId, exists, isAttached, isInFront]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the server is told once it is attached and its page has come
  useEffect(() => {
    if (newestId && isFocused && isInFront) markAsRead(discussionId);
  }, [markAsRead, discussionId, newestId, isFocused, isInFront, isAttached, isRunning]);

  useEffect(() => {
    if (isFocused && exists && !isOpen) {
      store.dispatch(discussionsActions.discussionOpen({ discussionId }));
    }
  }, [store, discussionId, isFocused, exists, isOpen]);

  useEffect(() => {
    if (!isFocused) return;
    return () => void store.dispatch(discussionsActions.discussionClosed({ discussionId }));
  }, [store, discussionId, isFocused]);

  useEffect(
    () => () => {
      const idsToKeep = selectSortedDialogsByDiscussion(store.getState(), discussionId)
        .slice(0, NUMBER_DIALOGS_TO_KEEP)
        .map(({ id }) => id);
      store.dispatch(dialogsActions.dialogsReset({ discussionId, idsToKeep }));
      clearFileCache(discussionId);
    },
    [store, discussionId],
  );
}

/**
 * Where somebody has typed, only if they have ended it themselves. A discussion that this phone doesn't
 * know yet may still come with the next listing.
 */
function useClosingWhenGone(discussionId: string, exists: boolean) {
  const store = useAppStore();
  const { isAttached, getDiscussions } = useDiscussionsContext();
  const { close } = useClosing();
  const route = useRoute();
  const isEnding = useIsPressed(`end of discussion ${discussionId}`);
  const hasExisted = useRef(false);
  const closeIfMissing = useEffectEvent(() => {
    const isGone = !selectDiscussion(store.getState(), discussionId);
    if (isGone && (isEnding || !holdsText(route))) close();
  });
  useEffect(() => {
    if (exists) hasExisted.current = true;
    else if (hasExisted.current) closeIfMissing();
    else if (isAttached) getDiscussions().then(closeIfMissing, () => {});
  }, [exists, isAttached, getDiscussions]);
}
