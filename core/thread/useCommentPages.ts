import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { useAppSelector, useAppStore } from '../store/hooks';
import { useLoad } from '../store/useLoad';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { comments, commentsLoad } from './comments/requests';
import { getThread } from './selectors';

/** The next page is asked for when the reader is this many comments from the last one's end. */
const ROWS_AHEAD = 8;
/** A page that didn't come is asked for again at the next scroll, not at every step of this one. */
const RETRY_MS = 1000;

/**
 * Loads a post's comments as far as the reader goes. Comments stored on an earlier visit may stand
 * behind the last page, with a gap between: so the page's end asks for more, not the list's.
 */
export function useCommentPages(truneId: number, ids: number[]) {
  const store = useAppStore();
  const isAsked = useAppSelector((state) => getThread(state, truneId).isAsked);
  const cursor = useAppSelector((state) => getThread(state, truneId).firstChildId);
  const oldestSeen = useRef(0);
  const asked = useRef({ after: -1, time: 0 });

  const loadNewest = useCallback(() => {
    asked.current = { after: 0, time: Date.now() };
    return store.dispatch(comments(truneId));
  }, [store, truneId]);
  useApiEffect(loadNewest, { onActiveState: true }, { component: 'ThreadList' });
  useEffect(() => {
    if (!isAsked) loadNewest();
  }, [isAsked, loadNewest]);

  const loadOlder = () => {
    const after = getThread(store.getState(), truneId).firstChildId;
    asked.current = { after, time: Date.now() };
    store.dispatch(comments(truneId, after || undefined));
  };

  const loadOlderIfNear = () => {
    const state = store.getState();
    const { canLoadMore, firstChildId: after } = getThread(state, truneId);
    const isRunning = state.loads[commentsLoad(truneId)] === 'running';
    const isTooSoon = after === asked.current.after && Date.now() - asked.current.time < RETRY_MS;
    const isNear =
      !after || ids.findLastIndex((id) => id >= after) - oldestSeen.current <= ROWS_AHEAD;
    if (canLoadMore && isNear && !isRunning && !isTooSoon) loadOlder();
  };

  const { isDone } = useLoad(commentsLoad(truneId));
  const goOn = useEffectEvent(loadOlderIfNear);
  useEffect(() => {
    if (isDone && cursor > 0) goOn();
  }, [isDone, cursor]);

  /** Told at every scroll, with the index of the oldest comment in sight when that changes. */
  const onMove = (oldestInSight?: number) => {
    if (oldestInSight !== undefined) oldestSeen.current = oldestInSight;
    loadOlderIfNear();
  };
  return { onMove, loadOlder };
}
