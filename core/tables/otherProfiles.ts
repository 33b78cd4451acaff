import { createTable, patch } from './entityTable';
import type { MiniProfile } from './profiles';

/** Another person in one context, for as long as a screen shows them. */
export type OtherProfilesState = { profile: MiniProfile | null };

export type OtherProfilesActions = {
  FETCH_MINI_PROFILE_SUCCESS: { payload: MiniProfile };
  FETCH_FOLLOWER_SPHERES_SUCCESS: { payload: object[]; meta: { login: string } };
  RESET_MINI_PROFILE: object;
};

export const initialOtherProfiles: OtherProfilesState = { profile: null };

export const otherProfiles = createTable<OtherProfilesState, OtherProfilesActions>(
  initialOtherProfiles,
  {
    FETCH_MINI_PROFILE_SUCCESS: (state, { payload }) =>
      patch(state, { profile: { ...state.profile, ...payload } }),
    FETCH_FOLLOWER_SPHERES_SUCCESS: (state, { payload, meta }) => {
      const { profile } = state;
      if (payload.length === 0 || profile?.person?.login !== meta.login) return state;
      return patch(state, { profile: patch(profile, { sharedSpheres: payload }) });
    },
    RESET_MINI_PROFILE: () => initialOtherProfiles,
  },
);
