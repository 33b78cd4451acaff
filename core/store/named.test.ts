import type { UnknownAction } from '@reduxjs/toolkit';
import { startPlatformStub } from '../api/platformStub';
import { getDefaultTypes } from '../api/requestActions';
import { waitFor } from '../api/waitFor';
import { authActions } from '../session/auth';
import { onPressFailed, press } from './press';
import { createAppStore } from './store';

const platform = startPlatformStub();
const now = () => Math.floor(Date.now() / 1000);
function open(expires = now() + 1e6) {
  const store = createAppStore();
  store.dispatch(
    authActions.loginSucceed({
      login: 'ana',
      auth_token: 'old',
      expirationTimestamp: expires,
    }) as UnknownAction,
  );
  return store;
}
const soon = (ms = 50) => new Promise((done) => setTimeout(done, ms));

test('one press, one request, through a renewal too', async () => {
  platform.answer = ({ url }) =>
    url.includes('statusAuth')
      ? {
          body: {
            result: { isConnected: true, auth_token: 'new', expirationTimestamp: now() + 1e6 },
          },
        }
      : { body: { result: 'ok' } };
  const store = open(now() + 60);
  const accept = () =>
    store.dispatch({ url: '/invitation/accept', meta: { press: 'invitation 12' } });
  accept();
  accept();
  await soon(5);
  accept();
  await waitFor(() => platform.received.some(({ url }) => url.includes('accept')));
  await soon();
  expect(platform.received.filter(({ url }) => url.includes('accept'))).toHaveLength(1);
  accept();
  await soon();
  expect(platform.received.filter(({ url }) => url.includes('accept'))).toHaveLength(2);
});

test('asynchronous too', async () => {
  let runs = 0;
  const work = async () => {
    runs += 1;
    await soon(10);
  };
  await Promise.all([press('a', work), press('a', work), press('b', work)]);
  expect(runs).toBe(2);
});

test('only the newest answer counts', async () => {
  platform.answer = (request, response) => {
    const slow = request.url.includes('first');
    setTimeout(
      () =>
        response
          .writeHead(200, { 'content-type': 'application/json' })
          .end(JSON.stringify({ result: { children: [{ id: slow ? 1 : 2 }] } })),
      slow ? 60 : 5,
    );
    return undefined;
  };
  const store = open();
  const list = (url: string) =>
    store.dispatch({
      url,
      method: 'GET',
      types: getDefaultTypes('ADD_BOX'),
      meta: { of: 'abc', load: 'box abc' },
    });
  list('/first');
  list('/second');
  await soon(150);
  expect(store.getState().box.abc?.data).toEqual([{ id: 2 }]);
  expect(store.getState().loads).toEqual({ 'box abc': 'done' });
});

test('how a load stands, and a press that fails', async () => {
  const told: unknown[] = [];
  onPressFailed(({ name, message }) => told.push([name, message]));
  platform.answer = ({ url }) =>
    url.includes('refused')
      ? { body: { error: { code: 1, message: 'no' } } }
      : { status: 502, body: 'x' };
  const store = open();
  const stand = () => store.getState().loads.a as { name: string };
  store.dispatch({ url: '/refused', method: 'GET', meta: { load: 'a' } });
  expect(stand()).toBe('running');
  await soon();
  expect(stand()).toMatchObject({ name: 'DomainError', message: 'no' });
  store.dispatch({ url: '/lost', method: 'GET', meta: { load: 'a' } });
  await soon();
  expect(stand()).toMatchObject({ name: 'NetworkError' });
  store.dispatch({ url: '/refused', meta: { press: 'b' } });
  await soon();
  expect(told).toEqual([['DomainError', 'no']]);
});

test('two of a kind lie over each other', () => {
  const store = createAppStore();
  const page = (of: string, login: string) =>
    store.dispatch({
      type: 'ADD_MEMBERS',
      payload: { data: [{ login }], pagination: { total: 9 } },
      meta: { of, currentPage: 1 },
    });
  page('a', 'ann');
  page('b', 'bob');
  store.dispatch({ type: 'RESET_MEMBERS', meta: { of: 'b' } });
  expect(Object.keys(store.getState().members)).toEqual(['a']);
  expect(store.getState().members.a?.data).toEqual([{ login: 'ann' }]);
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  expect(store.getState().members).toEqual({});
});
