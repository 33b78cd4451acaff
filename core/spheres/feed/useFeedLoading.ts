import { useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { releaseTopics, subscribeToSphere } from '../../api/liveUpdates';
import { loadProfileSphere } from '../../profiles/requests';
import { useAppSelector, useAppStore } from '../../store/hooks';
import { useApiEffect } from '../../ui/useApiEffect';
import { useMount } from '../../ui/useMount';
import { fetch, fetchRights, fetchV1_1, getOptions } from '../requests';
import type { Thunk } from '../writing';
import { fetchFlux, reset } from './requests';
import { countWaitingPosts } from './selectors';

/** While one of the user's posts is on its way, the first page waits for it. */
const checkFeed =
  (externalId: string): Thunk =>
  (dispatch, getState) => {
    if (countWaitingPosts(getState(), externalId) === 0) dispatch(fetchFlux({}, externalId));
  };

const loadSphere =
  (externalId: string): Thunk =>
  (dispatch, getState) => {
    dispatch(checkFeed(externalId));
    dispatch(fetch(externalId));
    dispatch(fetchV1_1(externalId));
    dispatch(loadProfileSphere(getState().account.login, externalId));
    dispatch(getOptions({ externalId }));
    dispatch(fetchRights(externalId));
  };

/** Loads the sphere and its newest posts, and keeps them fresh while the screen is open. */
export function useFeedLoading(externalId: string) {
  const { dispatch } = useAppStore();
  const navigation = useNavigation();
  const { key } = useRoute();
  const isHeld = useAppSelector(({ spheres }) => externalId in spheres.byId);
  const waiting = useAppSelector((state) => countWaitingPosts(state, externalId));
  const before = useRef({ isHeld, waiting });
  const wasUnderDialog = useRef(false);

  useMount(() => {
    dispatch(reset(externalId));
    subscribeToSphere(externalId, key);
    return () => {
      releaseTopics(key);
      dispatch(reset(externalId));
    };
  });

  const load = useCallback(() => dispatch(loadSphere(externalId)), [dispatch, externalId]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true }, { component: 'Messages' });

  // Under a dialog the feed stayed in sight, and a page asked as it closes could undo what its entry did.
  useEffect(
    () =>
      navigation.addListener('blur', () => {
        wasUnderDialog.current = !!navigation
          .getParent()
          ?.getState()
          .routes.at(-1)
          ?.name.endsWith('Modal');
      }),
    [navigation],
  );
  const check = useCallback(() => {
    if (!wasUnderDialog.current) dispatch(checkFeed(externalId));
  }, [dispatch, externalId]);
  useApiEffect(check, { onFocus: true }, { component: 'Messages' });

  useEffect(() => {
    // A push may open a sphere before the home knows it: what was loaded until then had no place.
    if (isHeld && !before.current.isHeld) load();
    // The platform's copy of a sent post says more than ours, and is all there is when its answer got lost.
    else if (isHeld && waiting < before.current.waiting) dispatch(checkFeed(externalId));
    before.current = { isHeld, waiting };
  }, [isHeld, waiting, load, dispatch, externalId]);
}
