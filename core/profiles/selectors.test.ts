/*
 * Checks which record `getProfile` finds for a context, a login and an external id. The state is
 * built by running the real reducer over the actions that the request creators lead to, so the
 * keys used for storing and for reading are tested together.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { rootReducer } from '../store/rootReducer';
import { loadProfilePublic, loadProfileSphere, loadPublicProfileV1_1 } from './requests';
import { getProfile } from './selectors';

type Request = ReturnType<typeof loadProfilePublic>;

/**
 * Stands in for the network layer. A request with `normalize` yields the action for the user's own
 * profiles; one without it yields the success action for other people.
 */
const answer = ({ meta }: Request, avatar: string) =>
  (meta.normalize?.({ avatar }, meta) ?? {
    type: 'FETCH_MINI_PROFILE_SUCCESS',
    payload: { avatar },
    meta,
  }) as UnknownAction;

const state = [
  { type: 'account/getMe/fulfilled', payload: { login: 'me', external_id: 'p-me' } },
  answer(loadProfileSphere('ann', 'club', false), 'ann in the club'),
  answer(loadProfilePublic('ann', false), 'ann'),
  answer(loadPublicProfileV1_1('p-bob', false), 'bob'),
  answer(loadProfilePublic('me'), 'me'),
  answer(loadProfileSphere('me', 'club'), 'me in the club'),
].reduce(rootReducer, rootReducer(undefined, { type: 'created' }));

// Nothing was loaded for "choir": ann gives undefined there, while the user falls back to the
// public profile, "me". Bob is found by the external id he was loaded with. In the row with ann
// and `p-me` the user's own external id outweighs the login.
test.each([
  ['club', 'ann', null, 'ann in the club'],
  ['default', 'ann', null, 'ann'],
  ['choir', 'ann', null, undefined],
  ['default', null, 'p-bob', 'bob'],
  ['default', 'cid', null, undefined],
  ['club', null, null, 'me in the club'],
  ['choir', 'me', null, 'me'],
  ['default', 'ann', 'p-me', 'me'],
  ['', null, null, undefined],
])('in "%s", login %s and id %s find %s', (key, login, externalId, avatar) => {
  expect(getProfile(state, key, login, externalId).avatar).toBe(avatar);
});
