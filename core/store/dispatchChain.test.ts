import { configureStore, type Middleware, type UnknownAction } from '@reduxjs/toolkit';
import type { StoredError } from '../api/errors';
import { startPlatformStub } from '../api/platformStub';
import { type ApiCallAction, getDefaultTypes } from '../api/requestActions';
import { waitFor } from '../api/waitFor';
import { authActions } from '../session/auth';
import { sessionEnded } from '../session/sessionEpoch';
import { apiCallMiddleware, checkConnectionMiddleware, redirectMiddleware } from './dispatchChain';
import { rootReducer } from './rootReducer';

jest.mock('../device/crashReports', () => ({ recordError: jest.fn() }));

const platform = startPlatformStub();
beforeEach(() => {
  platform.answer = () => ({ body: { result: 'ok' } });
});

const inSeconds = (seconds: number) => Math.floor(Date.now() / 1000) + seconds;

/** A store whose last step notes what reaches the reducers. */
function start(expirationTimestamp: number | null = inSeconds(100_000)) {
  const reduced: UnknownAction[] = [];
  const note: Middleware = () => (next) => (action) => {
    reduced.push(action as UnknownAction);
    return next(action);
  };
  const store = configureStore({
    reducer: rootReducer,
    middleware: (getDefault) =>
      getDefault({ serializableCheck: false, immutableCheck: false }).concat(
        redirectMiddleware,
        checkConnectionMiddleware,
        apiCallMiddleware,
        note,
      ),
  });
  if (expirationTimestamp !== null) {
    store.dispatch(
      authActions.loginSucceed({ login: 'ana', auth_token: 'old', expirationTimestamp }),
    );
  }
  reduced.length = 0;
  const send = (action: ApiCallAction | UnknownAction) => {
    store.dispatch(action as UnknownAction);
  };
  const saw = (type: string) =>
    waitFor(() => reduced.some((action) => action.type === type), `${type} to be reduced`);
  return { store, reduced, send, saw, types: () => reduced.map(({ type }) => type) };
}

const refusal = { error: { code: 12, message: 'no' } };
const types = getDefaultTypes('X');
const names = { loadingAction: 'FETCH', errorAction: 'FETCH' };
const broken = () => {
  throw new Error('broken');
};

test.each<[string, Omit<ApiCallAction, 'url'>, object, unknown[]]>([
  [
    'a result',
    {
      types: { ...types, success: ['X_SUCCESS', () => ({ type: 'MADE' }), { type: 'RECORD' }] },
      meta: {
        ...names,
        normalize: (result) => ({ type: `NORMALIZED_${result}` }),
        callback: { type: 'END' },
      },
    },
    { body: { result: 'ok' } },
    [
      ['UI_START_ACTION', 'X_START'],
      ['X_SUCCESS', 'MADE', 'RECORD', 'NORMALIZED_ok', 'END', 'UI_STOP_ACTION'],
    ],
  ],
  [
    'a refusal',
    {
      types,
      meta: { ...names, callback: (error: StoredError) => ({ type: `END_${error.message}` }) },
    },
    { body: refusal },
    [
      ['UI_START_ACTION', 'X_START'],
      ['UI_STOP_ACTION', 'X_ERROR', 'UI_SET_ERROR_ACTION', 'END_no'],
    ],
  ],
  [
    'a refusal with a list of outcomes',
    { types: { error: ['ONE', 'TWO'] }, meta: { errorAction: 'FETCH' } },
    { body: refusal },
    [[], ['ONE', 'TWO']],
  ],
  ['a refusal nobody expects', {}, { body: refusal }, [[], ['API_ERROR']]],
  [
    'a refresh without a name',
    { meta: { refresh: true } },
    { body: { result: 1 } },
    [[], ['REFRESH_STOP']],
  ],
  [
    'a failed exchange',
    {
      types: { ...types, refresh: 'REFRESH_X', noConnection: 'X_LOST' },
      meta: { ...names, refresh: true },
    },
    { status: 500, body: refusal },
    [
      ['UI_START_ACTION', 'UI_REFRESH_ACTION_START', 'X_START'],
      ['REFRESH_X', 'UI_REFRESH_ACTION_STOP', 'UI_STOP_ACTION', 'X_LOST'],
    ],
  ],
  [
    'a failed exchange without an action of its own',
    { types, meta: names },
    { status: 500 },
    [
      ['UI_START_ACTION', 'X_START'],
      ['UI_STOP_ACTION', 'API_NO_CONNECTION'],
    ],
  ],
  [
    'an exception in the handling',
    { types: { ...types, success: broken }, meta: names },
    { body: { result: 1 } },
    [
      ['UI_START_ACTION', 'X_START'],
      ['UI_STOP_ACTION', 'X_ERROR', 'UI_SET_ERROR_ACTION'],
    ],
  ],
])('%s', async (_case, action, answer, [atOnce, later]) => {
  platform.answer = () => answer;
  const { send, types: seen, saw } = start();
  send({ url: '/a', ...action });
  expect(seen()).toEqual(atOnce);
  await saw((later as string[]).at(-1) as string);
  expect(seen().slice((atOnce as string[]).length)).toEqual(later);
  expect(platform.received[0]?.headers.authorization).toBe('Bearer old');
});

test('a failure is stored as a plain record', async () => {
  platform.answer = () => ({ body: refusal });
  const { send, saw, reduced } = start();
  send({ url: '/a', types, meta: { id: 7 } });
  await saw('X_ERROR');
  const error = { name: 'DomainError', code: 12, message: 'no' };
  expect(reduced.at(-1)).toEqual({ type: 'X_ERROR', payload: error, meta: { id: 7 } });
});

test('a function travels in a list of outcomes, and no reducer sees it', async () => {
  const { send, types: seen, saw } = start();
  const openScreen = jest.fn();
  const redirect = { type: 'REDIRECT', payload: openScreen };
  send({ url: '/a', types: { success: [redirect, { type: 'redirect', payload: 1 }] } });
  await saw('redirect');
  expect(openScreen).toHaveBeenCalledWith();
  expect(seen()).toEqual(['redirect']);
});

test.each([
  ['without', {}],
  ['with', { error: 'X_ERROR' }],
])('the end of the session signs out, for a request %s errors of its own', async (_, types) => {
  platform.answer = ({ url }) => ({
    body: url === '/api/a' ? { error: { code: -33000, message: 'over' } } : { result: null },
  });
  const { send, store, types: seen } = start();
  send({ url: '/a', types, meta: names });
  await waitFor(() => platform.received.at(-1)?.url === '/api/person/logoff');
  expect(seen()).toContain('UI_STOP_ACTION');
  expect(seen()).not.toContain('X_ERROR');
  expect(store.getState().auth).toMatchObject({ isConnected: false, wasEnded: true });
});

test.each([
  { url: '/a', types },
  { type: 'WRITE', meta: { offline: { effect: { url: '/a' } } } },
])('without a session nothing is sent: %j', async (action) => {
  const { send, types: seen, reduced, saw } = start(null);
  send(action);
  await saw('API_ERROR');
  expect(reduced.at(-1)?.payload).toEqual({ error: 'User is not connected' });
  expect(seen()).not.toContain('WRITE');
  expect(platform.received).toEqual([]);

  send({ url: '/join', doNotCheck: true, types });
  await saw('X_SUCCESS');
  expect(platform.received[0]?.headers).not.toHaveProperty('authorization');
});

test('a session whose tokens did not come along with a backup has expired', async () => {
  const { send, store, saw } = start();
  const payload = { isConnected: true, auth_token: null, expirationTimestamp: inSeconds(100_000) };
  store.dispatch({ type: 'auth/authStatusUpdated', payload });
  send({ url: '/a' });
  await saw('API_ERROR');
  expect(store.getState().auth).toMatchObject({ isConnected: false, wasEnded: true });
});

const renewal = { isConnected: true, auth_token: 'new', expirationTimestamp: inSeconds(100_000) };
const isRenewal = (url: string) => url.includes('statusAuthByToken');

test('a request waits for the renewal of a token about to expire', async () => {
  platform.answer = ({ url }) => ({ body: { result: isRenewal(url) ? renewal : 'ok' } });
  const { send, types: seen, saw } = start(inSeconds(60));
  send({ url: '/a', types });
  expect(seen()).not.toContain('X_START');
  await saw('X_SUCCESS');
  expect(platform.received.map(({ url }) => url)).toEqual([
    '/api/person/statusAuthByToken',
    '/api/a',
  ]);
  expect(platform.received[1]?.headers.authorization).toBe('Bearer new');
});

test('a request whose token expired while the platform was away ends unsent', async () => {
  platform.answer = () => ({ status: 503 });
  const { send, store, types: seen, saw } = start();
  store.dispatch(authActions.tokenRefused('old'));
  send({ url: '/a', types, meta: names });
  await saw('API_NO_CONNECTION');
  expect(platform.received.map(({ url }) => url)).toEqual(['/api/person/statusAuthByToken']);
  expect(seen()).not.toContain('LOGOUT_SUCCESS');
  expect(store.getState().auth.accessToken).toBe('old');
});

test('a write shows at once, whatever the token', () => {
  const { send, types: seen } = start(inSeconds(-60));
  send({ type: 'WRITE', meta: { offline: { effect: { url: '/a' } } } });
  expect(seen()).toEqual(['WRITE']);
});

test.each([
  ['an answer', { body: { result: 1 } }],
  ['a refusal', { body: refusal }],
  ['a loss', { status: 500 }],
])('%s after the sign-out changes nothing but the loading names', async (_case, answer) => {
  const { send, store, types: seen } = start();
  platform.answer = () => {
    sessionEnded();
    return answer;
  };
  send({ url: '/a', types: { ...types, refresh: 'REFRESH' }, meta: { ...names, refresh: true } });
  await waitFor(() => store.getState().ui.refreshing.length === 0);
  expect(store.getState().ui).toEqual({ actions: [], refreshing: [], errors: [] });
  expect(seen().slice(3)).toEqual(['UI_STOP_ACTION', 'UI_REFRESH_ACTION_STOP']);
});
