import type { UnknownAction } from '@reduxjs/toolkit';
import { account } from './account';

const after = (...actions: UnknownAction[]) =>
  actions.reduce(account, account(undefined, { type: 'start' }));
const news = (total: number) => ({ type: 'SUCCESS_NEWS', payload: { total } });
const page = (currentPage: number, ...statuses: number[]) => ({
  type: 'ADD_INVITATIONS',
  payload: { invitations: statuses.map((status) => ({ status })) },
  meta: { currentPage },
});

test.each<[string, UnknownAction[], number]>([
  ['never falls below zero', [{ type: 'DECREMENT_NEWS', payload: { nb: 5 } }], 0],
  ['falls when a sphere is read', [{ type: 'SPHERE_MARK_READ', payload: { nb: 2 } }], 1],
  ['rises again when reading was refused', [{ type: 'TRUNE_READ_ROLLBACK', meta: { nb: 1 } }], 4],
  ['rises with a post marked unread', [{ type: 'MARK_MESSAGE_AS_UNREAD_SUCCESS' }], 4],
])('the count of news %s', (_, actions, total) => {
  expect(after(news(3), ...actions).totalNews).toBe(total);
});

test('the first page of invitations sets their count, and leaves accepted ones out', () => {
  const state = after(page(1, 1, 1, 2), page(2, 1, 2), { type: 'UPDATE_INVITATIONS_COUNT' });
  expect([state.totalFlags, state.flags.invitation]).toEqual([1, 1]);
  expect(after(page(1, 2, 2), { type: 'UPDATE_INVITATIONS_COUNT' }).totalFlags).toBe(0);
});

test.each([null, undefined])('an identity that is %s changes nothing', (payload) => {
  const type = 'account/getMe/fulfilled';
  const known = after({ type, payload: { login: 'ana', avatar: '/ana.png' } });
  expect(account(known, { type, payload })).toBe(known);
});

test('the identity is merged whole, and an empty picture is none', () => {
  const payload = { login: 'ana', avatar: '', city: 'Lyon' };
  const state = after(news(3), { type: 'account/getMe/fulfilled', payload });
  expect(state).toMatchObject({ login: 'ana', avatar: null, city: 'Lyon', totalNews: 3 });
});

test('a list or record that is missing in the identity is an empty one, or the one before', () => {
  const payload = { login: 'ana', emails: null, features: null, flags: null };
  const { emails, features, flags } = after({ type: 'account/getMe/fulfilled', payload });
  expect([emails, features, flags.invitation]).toEqual([[], [], 0]);
});
