import { useState } from 'react';
import { loadProfileSphere } from '../profiles/requests';
import { getProfile } from '../profiles/selectors';
import { userCanWriteNewComment } from '../spheres/permissions';
import { getOptions } from '../spheres/requests';
import { getInStaffSelector, getOptionsSelector } from '../spheres/selectors';
import { useAppSelector } from '../store/hooks';
import type { Thunk } from '../store/store';
import { useLoad } from '../store/useLoad';

const profileLoad = (externalId: string) => `own profile ${externalId}`;

export function loadRights(externalId: string): Thunk {
  return (dispatch, getState) => {
    const profile = loadProfileSphere(getState().auth.login ?? '', externalId);
    dispatch({ ...profile, meta: { ...profile.meta, load: profileLoad(externalId) } });
    dispatch(getOptions({ externalId }));
  };
}

/**
 * Whether the user may comment in a sphere. Its options may come before the profile that says
 * "administrator": the composer isn't taken away in between.
 */
export function useCanWrite(externalId: string): boolean {
  const { isWaiting } = useLoad(profileLoad(externalId));
  const isAllowed = useAppSelector((state) =>
    userCanWriteNewComment(
      getProfile(state, externalId),
      getOptionsSelector(state, { externalId }),
      getInStaffSelector(state, { externalId }),
    ),
  );
  const [canWrite, setCanWrite] = useState(isAllowed);
  if (canWrite !== isAllowed && (isAllowed || !isWaiting)) setCanWrite(isAllowed);
  return canWrite;
}
