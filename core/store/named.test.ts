import type { ServerResponse } from 'node:http';
import { startPlatformStub } from '../api/platformStub';
import { type ApiCallMeta, getDefaultTypes } from '../api/requestActions';
import { waitFor } from '../api/waitFor';
import { authActions } from '../session/auth';
import { sessionEnded } from '../session/sessionEpoch';
import { onPressFailed, press } from './press';
import { createAppStore } from './store';

jest.mock('../api/networkManager', () => ({ testPlatform: async () => true }));

const platform = startPlatformStub();

const RENEWAL = '/person/statusAuthByToken';
const DONE = { body: { result: null } };
const REFUSED = { body: { error: { code: 1, message: 'no' } } };
const LOST = { status: 502, body: 'x' };

const inSeconds = (seconds: number) => Date.now() / 1000 + seconds;

function signIn(expirationTimestamp = inSeconds(1e6)) {
  const store = createAppStore();
  store.dispatch(authActions.loginSucceed({ login: 'ana', auth_token: 'a', expirationTimestamp }));
  return store;
}

const pathOf = (url: string) => url.replace(/^\/api|\?.*/g, '');
const asked = () => platform.received.map(({ url }) => pathOf(url));

/** The platform keeps each answer back until the test gives it. */
function holdAnswers() {
  const held = new Map<string, ServerResponse>();
  platform.answer = ({ url }, response) => void held.set(pathOf(url), response);
  return async (path: string, body: object) => {
    await waitFor(() => held.has(path));
    held.get(path)?.end(JSON.stringify(body));
    held.delete(path);
  };
}

describe('a press', () => {
  let told: (string | undefined)[];
  let stopListening: () => void;
  beforeEach(() => {
    told = [];
    stopListening = onPressFailed(({ name }) => told.push(name));
  });
  afterEach(() => stopListening());

  test('sends one request from its dispatch to its answer, through a renewal too', async () => {
    const answer = holdAnswers();
    const store = signIn(inSeconds(60));
    const accept = () => store.dispatch({ url: '/accept', meta: { press: 'invitation 12' } });

    const first = accept();
    await accept();
    const renewed = { isConnected: true, auth_token: 'b', expirationTimestamp: inSeconds(1e6) };
    await answer(RENEWAL, { result: renewed });
    await waitFor(() => asked().includes('/accept'));
    await accept();
    await Promise.all([first, answer('/accept', DONE.body)]);
    expect(asked()).toEqual([RENEWAL, '/accept']);

    await Promise.all([accept(), answer('/accept', DONE.body)]);
    expect(asked()).toEqual([RENEWAL, '/accept', '/accept']);
  });

  test('holds back only what has its name, and ends with a failure too', async () => {
    const work = jest.fn().mockRejectedValue(new TypeError());
    await Promise.all([press('a', work), press('a', work), press('b', work)]);
    expect(work).toHaveBeenCalledTimes(2);
    await press('a', work);
    expect(told).toEqual(['TypeError', 'TypeError', 'TypeError']);
  });

  test.each<[ApiCallMeta['showsOwnFailure'], string[]]>([
    [undefined, ['DomainError', 'NetworkError']],
    ['refusal', ['NetworkError']],
    [true, []],
  ])('whose screen shows its own failure (%s) leaves the banner %j', async (own, banner) => {
    const store = signIn();
    for (const outcome of [DONE, REFUSED, LOST]) {
      platform.answer = () => outcome;
      await store.dispatch({ url: '/a', meta: { press: 'a', showsOwnFailure: own } });
    }
    expect(told).toEqual(banner);
  });

  test('tells of a renewal that got lost before its request', async () => {
    platform.answer = () => LOST;
    const store = signIn();
    store.dispatch(authActions.tokenRefused('a'));
    await store.dispatch({ url: '/a', meta: { press: 'a' } });
    expect([asked(), told]).toEqual([[RENEWAL], ['NetworkError']]);
  });

  test('tells the next user nothing', async () => {
    const pressed = press('a', () => Promise.reject(new Error()));
    sessionEnded();
    await pressed;
    expect(told).toEqual([]);
  });
});

describe('a load', () => {
  test.each([
    ['done', DONE, 'done'],
    ['refused', REFUSED, expect.objectContaining({ name: 'DomainError', message: 'no' })],
    ['lost', LOST, expect.objectContaining({ name: 'NetworkError' })],
  ])('runs from its dispatch on, and is %s', async (_, outcome, stand) => {
    platform.answer = () => outcome;
    const store = signIn();
    const loading = store.dispatch({ url: '/a', meta: { load: 'a' } });
    expect(store.getState().loads).toEqual({ a: 'running' });
    await loading;
    expect(store.getState().loads).toEqual({ a: stand });
  });

  test.each([
    ['answer', { result: { children: [{ id: 1 }] } }],
    ['refusal', REFUSED.body],
  ])('takes the place of an earlier one, whose late %s changes nothing', async (_, late) => {
    const answer = holdAnswers();
    const store = signIn();
    const types = getDefaultTypes('ADD_BOX');
    const [first, second] = ['/first', '/second'].map((url) =>
      store.dispatch({ url, types, meta: { of: 'abc', load: 'box abc', loadingAction: 'BOX' } }),
    );
    await Promise.all([second, answer('/second', { result: { children: [{ id: 2 }] } })]);
    await Promise.all([first, answer('/first', late)]);
    const { box, loads, ui } = store.getState();
    expect([box.abc?.data, loads, ui.actions]).toEqual([[{ id: 2 }], { 'box abc': 'done' }, []]);
  });

  test('that has lost its place and its answer is not asked for again', async () => {
    platform.answer = ({ url }, response) => {
      if (pathOf(url) === '/second') return DONE;
      setTimeout(() => response.destroy(), 50);
    };
    const store = signIn();
    const load = (url: string) => store.dispatch({ url, method: 'GET', meta: { load: 'a' } });
    await Promise.all(['/first', '/second'].map(load));
    expect(asked().sort()).toEqual(['/first', '/second']);
  });
});

test('what two screens of a kind show is kept apart, and leaves with its screen or the user', () => {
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
