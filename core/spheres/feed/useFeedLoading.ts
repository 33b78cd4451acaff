import { useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { releaseTopics, subscribeToSphere } from '../../api/liveUpdates';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useGapEnd } from '../../store/reachability';
import type { Thunk } from '../../store/store';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { useMount } from '../../ui/hooks/useMount';
import { loadSphere } from '../loadSphere';
import { isSphereAccessible, selectTruneIdsBySphere } from '../selectors';
import { feedLoad, fetchFlux, resetFeed } from './requests';
import { countWaitingPosts } from './selectors';
import type { Sight } from './sight';

/** While one of the user's posts is on its way, the first page waits for it. */
const checkFeed =
  (externalId: string): Thunk =>
  (dispatch, getState) => {
    if (countWaitingPosts(getState(), externalId) === 0) return dispatch(fetchFlux({}, externalId));
  };

/** Loads a sphere's newest posts, and keeps them fresh while the screen is open. */
export function useFeedLoading(externalId: string, sight: Sight) {
  const { dispatch, getState } = useAppStore();
  const { key } = useRoute();
  const isHeld = useAppSelector((state) => isSphereAccessible(state, { externalId }));
  const waiting = useAppSelector((state) => countWaitingPosts(state, externalId));
  const wasHeld = useRef(isHeld);

  useMount(() => {
    subscribeToSphere(externalId, key);
    return () => {
      releaseTopics(key);
      dispatch(resetFeed(externalId));
    };
  });

  // The platform's copy of a sent post says more than ours, and is all there is when its answer got lost.
  const load = useCallback(
    () => waiting === 0 && dispatch(checkFeed(externalId)),
    [waiting, dispatch, externalId],
  );
  useApiEffect(load, { onFirstRender: true, onActiveState: true }, { component: 'Messages' });
  useGapEnd(() => {
    const feed = selectTruneIdsBySphere(getState(), { externalId });
    dispatch(resetFeed(externalId, feed.indexOf(sight.get().visible[0] ?? 0)));
  });
  useCheckOnReturn(externalId);

  useEffect(() => {
    // A push may open a sphere before the home knows it: what was loaded until then had no place.
    if (isHeld && !wasHeld.current) {
      dispatch(loadSphere(externalId));
      load();
    }
    wasHeld.current = isHeld;
  }, [isHeld, load, dispatch, externalId]);
}

/** Asks for the first page when the feed shows again, but not as a dialog closes. */
function useCheckOnReturn(externalId: string) {
  const store = useAppStore();
  const navigation = useNavigation();
  const isUnderDialog = useRef(false);

  useEffect(
    () =>
      navigation.addListener('blur', () => {
        const above = navigation.getParent()?.getState().routes.at(-1);
        isUnderDialog.current = !!above?.name.endsWith('Modal');
      }),
    [navigation],
  );

  const check = useCallback(() => {
    const isLoading = store.getState().loads[feedLoad(externalId)] === 'running';
    if (!isUnderDialog.current && !isLoading) store.dispatch(checkFeed(externalId));
  }, [store, externalId]);
  useApiEffect(check, { onFocus: true }, { component: 'Messages' });
}
