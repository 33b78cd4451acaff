import type { ApiErrorBody } from '../api/errors';
import { createTable, patch } from './entityTable';
import type { OrgRole } from './orgs';

export type Follower = {
  login: string;
  complete_name?: string;
  avatar?: string;
  /** Other logins of the same person. */
  aliases?: string[];
  roles?: OrgRole[];
  isOrgAdmin?: boolean;
  isSphereAdmin?: boolean;
};

/** The user's contacts. */
export type FollowersState = { data: Follower[]; error: ApiErrorBody | null };

export type FollowersActions = {
  FETCH_FOLLOWERS_START: object;
  FETCH_FOLLOWERS_SUCCESS: { payload: Follower[] };
  FETCH_FOLLOWERS_ERROR: { payload: ApiErrorBody };
  ADD_TO_FOLLOWERS_SUCCESS: { meta: { personData: Follower } };
  REMOVE_FROM_FOLLOWERS_SUCCESS: { meta: { login: string } };
};

export const initialFollowers: FollowersState = { data: [], error: null };

export const followers = createTable<FollowersState, FollowersActions>(initialFollowers, {
  FETCH_FOLLOWERS_START: (state) => patch(state, { error: null }),
  FETCH_FOLLOWERS_SUCCESS: (state, { payload }) =>
    patch(state, { data: mergeAll(state.data, payload), error: null }),
  FETCH_FOLLOWERS_ERROR: (state, { payload }) => patch(state, { error: payload }),
  ADD_TO_FOLLOWERS_SUCCESS: (state, { meta }) =>
    patch(state, { data: mergeAll(state.data, [meta.personData]), error: null }),
  REMOVE_FROM_FOLLOWERS_SUCCESS: (state, { meta }) =>
    patch(state, { data: state.data.filter(({ login }) => login !== meta.login), error: null }),
});

/** A person who is listed already, perhaps by another login, is replaced in place. */
function mergeAll(list: Follower[], incoming: Follower[]): Follower[] {
  const merged = [...list];
  for (const person of incoming) {
    const index = findFollowerIndexByLogin(merged, person.login);
    merged.splice(index < 0 ? merged.length : index, 1, person);
  }
  return merged;
}

const findFollowerIndexByLogin = (list: Follower[], login: string) =>
  list.findIndex((follower) => follower.login === login || follower.aliases?.includes(login));
