import { loadProfileSphere } from '../profiles/requests';
import type { Thunk } from '../store/store';
import { fetch, fetchRights, fetchV1_1, getOptions } from './requests';

/** Everything that a sphere's tabs live on, but for the posts. */
export const loadSphere =
  (externalId: string): Thunk =>
  (dispatch, getState) => {
    dispatch(fetch(externalId));
    dispatch(fetchV1_1(externalId));
    dispatch(loadProfileSphere(getState().account.login, externalId));
    dispatch(getOptions({ externalId }));
    dispatch(fetchRights(externalId));
  };
