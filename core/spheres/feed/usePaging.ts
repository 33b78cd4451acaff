import { useEffect, useEffectEvent } from 'react';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { initialSpherePage } from '../../tables/spherePage';
import { feedLoad, fetchFlux } from './requests';
import { getAnchor } from './selectors';
import { type Sight, useSight } from './sight';

/**
 * Asks for the next page once the reader has come to the post that it continues, or past it among stored
 * posts. After a failure it waits until that post shows again.
 */
export function usePaging(externalId: string, ids: number[], sight: Sight) {
  const { dispatch, getState } = useAppStore();
  const { canLoadMore, loaded } = useAppSelector(
    ({ spherePage }) => spherePage[externalId] ?? initialSpherePage,
  );
  const { isDone, isRunning, failure } = useLoad(feedLoad(externalId));
  const anchor = getAnchor(ids, loaded);
  const place = ids.indexOf(anchor);
  const isReached = useSight(
    sight,
    ({ isInFront, visible }) =>
      isInFront && (place < 0 || visible.some((id) => ids.indexOf(id) >= place)),
  );

  const loadMore = () => {
    const { loads, spheres } = getState();
    if (loads[feedLoad(externalId)] === 'running' || !spheres.byId[externalId]) return;
    // Until a page has come, stored posts say nothing of the newest ones.
    const lacksFirstPage = !!failure && loaded.length === 0;
    dispatch(fetchFlux(anchor && !lacksFirstPage ? { last_message_id: anchor } : {}, externalId));
  };
  const ask = useEffectEvent(() => {
    // An empty feed's first page is asked as the screen opens.
    if (canLoadMore && (anchor || ids.length > 0)) loadMore();
  });

  useEffect(() => {
    if (isReached) ask();
  }, [isReached]);
  const goesOn = isReached && isDone;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page has its own anchor
  useEffect(() => {
    if (goesOn) ask();
  }, [goesOn, anchor]);

  return {
    isWaiting: isRunning || (canLoadMore && !failure),
    hasEnded: !isRunning && !canLoadMore,
    failure,
    loadMore,
  };
}
