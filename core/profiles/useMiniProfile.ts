/*
 * Loads a person in one context and reports the record, whether it is the user, and how the
 * request stands. The route parameters are turned into a request whose `meta` also supplies the
 * keys for reading the record and the load state. Failures are split in two: a network error can
 * be retried and is repeated on reconnection, while another failure counts as a refusal. A count
 * of open screens per person decides when the stored state is dropped.
 */
import { useState } from 'react';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import { useLoad } from '../store/useLoad';
import type { MiniProfile } from '../tables/profiles';
import { useMount } from '../ui/hooks/useMount';
import { ORG_PROFILE, type ProfileRouteParams, SPHERE_PROFILE } from './openProfile';
import {
  loadOrgProfileV1_1,
  loadProfileOrg,
  loadProfilePublic,
  loadProfileSphere,
  loadPublicProfileV1_1,
  loadSphereProfileV1_1,
} from './requests';
import { getProfile, isOwnProfile } from './selectors';

function requestFor(
  { login = '', userExternalId, type, entityId }: ProfileRouteParams,
  isOwn: boolean,
) {
  // The external id goes before the login, as in `getProfile`. Both must keep this order, or an
  // answer would be stored under one key and looked up under another.
  const person = userExternalId || login;
  if (type === SPHERE_PROFILE && entityId !== undefined) {
    const load = userExternalId ? loadSphereProfileV1_1 : loadProfileSphere;
    return load(person, String(entityId), isOwn);
  }
  if (type === ORG_PROFILE && entityId !== undefined) {
    return (userExternalId ? loadOrgProfileV1_1 : loadProfileOrg)(person, entityId, isOwn);
  }
  return (userExternalId ? loadPublicProfileV1_1 : loadProfilePublic)(person, isOwn);
}

/** How many screens show each person: every sphere has a stack of its own. */
const holders = new Map<string, number>();

/** Loads the person whom a screen shows, and forgets them when the last such screen closes. */
export function useMiniProfile(params: ProfileRouteParams) {
  const dispatch = useAppDispatch();
  const { login, userExternalId } = params;
  const isOwn = useAppSelector((state) => isOwnProfile(state, login, userExternalId));
  const request = requestFor(params, isOwn);
  // For ann in the sphere "club" the context is "club", the id "ann club" and the load key
  // "profile ann club".
  const { id: context, of: id, load } = request.meta;
  const profile = useAppSelector((state) => getProfile(state, context, login, userExternalId));

  // Until this screen has asked, a failure is that of an earlier visit.
  const [hasAsked, setHasAsked] = useState(false);
  const stand = useLoad(load);
  const failure = hasAsked ? stand.failure : undefined;
  const isLost = failure?.name === 'NetworkError';
  const reload = () => dispatch(request);

  // The cleanup uses the `id` of the first render, as the count above it does, so both touch the
  // same entry. With two screens on one person the count is 2: closing the first leaves 1 and
  // keeps the state, closing the second gives 0 and resets the profile and the badges.
  useMount(() => {
    reload();
    setHasAsked(true);
    holders.set(id, (holders.get(id) ?? 0) + 1);
    return () => {
      const others = (holders.get(id) ?? 1) - 1;
      holders.set(id, others);
      if (others > 0) return;
      holders.delete(id);
      dispatch({ type: 'RESET_MINI_PROFILE', meta: { of: id } });
      dispatch({ type: 'RESET_BADGES', meta: { of: id } });
    };
  });
  useWhenConnected(() => {
    if (isLost) reload();
  });

  // A record without `person` counts as not loaded. `is_me` lets the answer itself identify the
  // user when the login and the external id didn't.
  return {
    /** What the person's state is kept under. */
    id,
    profile: profile.person ? (profile as MiniProfile) : undefined,
    isOwn: isOwn || profile.is_me === true,
    isRefused: Boolean(failure) && !isLost,
    lost: isLost ? failure : undefined,
    reload,
  };
}
