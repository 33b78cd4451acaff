import { badges, initialBadges } from './badges';
import { followers, initialFollowers } from './followers';
import { initialOtherProfiles, otherProfiles } from './otherProfiles';
import { initialProfiles, profiles } from './profiles';

test('a page of badges adds the new ones, until there are no more', () => {
  const page = (lastId: number, ...ids: number[]) => ({
    type: 'LIST_BADGES_SUCCESS',
    payload: { badges: ids.map((id) => ({ id })), pagination: { total: 12, lastId } },
    meta: { isFirstPage: lastId === 10 },
  });
  const first = badges(initialBadges, page(10, 1, 2, 2));
  expect(first).toMatchObject({ data: [{ id: 1 }, { id: 2 }], loadMore: true, lastId: 10 });
  const second = badges(first, page(12, 2, 3));
  expect(second).toMatchObject({ data: [{ id: 1 }, { id: 2 }, { id: 3 }], loadMore: false });
  expect(badges(first, page(11, 2)).loadMore).toBe(false);
});

test('a new list of contacts replaces the old one, and keeps the records that are the same', () => {
  const list = (...logins: string[]) => ({
    type: 'FETCH_FOLLOWERS_SUCCESS',
    payload: logins.map((login) => ({ login })),
  });
  const first = followers(initialFollowers, list('ann', 'bob'));
  const second = followers(first, list('bob', 'cid', 'bob'));
  expect(second.data).toEqual([{ login: 'bob' }, { login: 'cid' }]);
  expect(second.data[0]).toBe(first.data[1]);
});

test('an own profile is replaced whole, and listed once', () => {
  const add = (profile: object) => ({ type: 'ADD_PROFILE', id: 5, entity: { 5: profile } });
  const first = profiles(initialProfiles, add({ id: 5, avatar: 'a' }));
  expect(profiles(first, add({ id: 5 }))).toEqual({ byId: { 5: { id: 5 } }, allIds: [5] });
});

test('the person looked at gains only the spheres shared with them', () => {
  const ann = { person: { login: 'ann' } };
  const shown = otherProfiles(initialOtherProfiles, {
    type: 'FETCH_MINI_PROFILE_SUCCESS',
    payload: ann,
  });
  const spheres = (login: string, ...payload: object[]) =>
    otherProfiles(shown, { type: 'FETCH_FOLLOWER_SPHERES_SUCCESS', payload, meta: { login } });
  expect(spheres('bob', { id: 1 })).toBe(shown);
  expect(spheres('ann')).toBe(shown);
  expect(spheres('ann', { id: 1 }).profile).toEqual({ ...ann, sharedSpheres: [{ id: 1 }] });
});
