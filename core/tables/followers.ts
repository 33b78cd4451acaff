/*
 * Keeps the user's contacts as one list, replaced by each successful fetch and shortened when a
 * contact is removed. `login` is the identity of a person in both cases.
 */
import { createTable, isEqual } from './entityTable';
import type { OrgRole } from './orgs';

export type Follower = {
  login: string;
  complete_name?: string;
  avatar?: string;
  roles?: OrgRole[];
  isOrgAdmin?: boolean;
  isSphereAdmin?: boolean;
};

/** The user's contacts. */
export type FollowersState = { data: Follower[] };

export type FollowersActions = {
  FETCH_FOLLOWERS_SUCCESS: { payload: Follower[] };
  REMOVE_FROM_FOLLOWERS_SUCCESS: { meta: { login: string } };
};

export const initialFollowers: FollowersState = { data: [] };

export const followers = createTable<FollowersState, FollowersActions>(initialFollowers, {
  // The list comes whole. Who stays the same keeps their record, so that their row isn't drawn again.
  FETCH_FOLLOWERS_SUCCESS: ({ data }, { payload }) => {
    const held = new Map(data.map((person) => [person.login, person]));
    // The map lets a login appear once: of two rows with the same login the later one wins, at the
    // place of the first. Order otherwise follows the payload, and who is missing from it is
    // dropped.
    const incoming = new Map(payload.map((person) => [person.login, person]));
    return {
      data: [...incoming.values()].map((person) => {
        const known = held.get(person.login);
        return known && isEqual(known, person) ? known : person;
      }),
    };
  },
  // A login that isn't held removes nobody.
  REMOVE_FROM_FOLLOWERS_SUCCESS: ({ data }, { meta }) => ({
    data: data.filter(({ login }) => login !== meta.login),
  }),
});
