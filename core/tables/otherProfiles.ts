import type { UnknownAction } from '@reduxjs/toolkit';
import type { ApiErrorBody } from '../api/errors';
import { createTable, patch } from './entityTable';
import type { MiniProfile } from './profiles';
import { isSessionStart } from './sessionStart';

/** The one other person whose profile is being looked at. */
export type OtherProfilesState = {
  profile: MiniProfile | null;
  error: ApiErrorBody | null;
  isLoading: boolean;
};

export type OtherProfilesActions = {
  FETCH_MINI_PROFILE_START: object;
  FETCH_MINI_PROFILE_SUCCESS: { payload: MiniProfile };
  FETCH_MINI_PROFILE_ERROR: { payload: ApiErrorBody };
  FETCH_FOLLOWER_SPHERES_SUCCESS: { payload: object[]; meta: { login: string } };
  CLEAR_ERROR: object;
  LOGOUT_SUCCESS: object;
};

export const initialOtherProfiles: OtherProfilesState = {
  profile: null,
  error: null,
  isLoading: false,
};

const table = createTable<OtherProfilesState, OtherProfilesActions>(
  initialOtherProfiles,
  {
    FETCH_MINI_PROFILE_START: () => ({ ...initialOtherProfiles, isLoading: true }),
    FETCH_MINI_PROFILE_SUCCESS: (_, { payload }) => ({ ...initialOtherProfiles, profile: payload }),
    FETCH_MINI_PROFILE_ERROR: (_, { payload }) => ({ ...initialOtherProfiles, error: payload }),
    FETCH_FOLLOWER_SPHERES_SUCCESS: (state, { payload, meta }) => {
      const { profile } = state;
      if (payload.length === 0 || profile?.person?.login !== meta.login) return state;
      return patch(state, { profile: patch(profile, { sharedSpheres: payload }) });
    },
    CLEAR_ERROR: (state) => patch(state, { isLoading: false, error: null }),
    // The next session starts without it.
    LOGOUT_SUCCESS: (state) => state,
  },
  { isLoading: false },
);

export const otherProfiles = (state: OtherProfilesState | undefined, action: UnknownAction) =>
  isSessionStart(action) ? initialOtherProfiles : table(state, action);
