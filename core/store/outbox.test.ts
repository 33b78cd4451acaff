import { captureException } from '@sentry/react-native';
import { RestApi } from '../session/restApi';
import {
  enqueue,
  type OfflineAction,
  type OfflineQueueSpec,
  offline,
  offlineActions,
  takeTemporaryId,
} from './outbox';
import { onWriteRefused } from './outboxSender';
import { createAppStore } from './store';

jest.mock('../api/callApi', () => ({ callApi: jest.fn() }));
const callApi = jest.mocked(
  jest.requireMock<typeof import('../api/callApi')>('../api/callApi').callApi,
);
jest.mock('../api/uploads', () => ({ uploadAllFiles: jest.fn() }));
const upload = jest.mocked(
  jest.requireMock<typeof import('../api/uploads')>('../api/uploads').uploadAllFiles,
);

function write(name: string, queue?: Partial<OfflineQueueSpec>): OfflineAction {
  const effect = { url: `/${name}`, method: 'POST' as const };
  const commit = { type: `${name}_COMMIT`, meta: { name } };
  const rollback = { type: `${name}_ROLLBACK`, meta: { name } };
  const record = queue && { queue: queue as OfflineQueueSpec };
  return { type: name, meta: { offline: { effect, commit, rollback, ...record } } };
}

describe('a queued write', () => {
  const create = (name: string, key: number) => write(name, { method: 'CREATE', key });
  const waiting = [
    create('first', 1),
    write('read', { method: 'READ', key: 2 }),
    create('third', 3),
  ];
  const names = (outbox: OfflineAction[]) =>
    outbox.map(({ type, meta }) => `${type}>${meta.offline.effect?.url.slice(1)}`).join(' ');
  const unchanged = 'first>first read>read third>third';

  test.each<[string, OfflineAction, boolean, string]>([
    ['without a record is appended', write('new'), false, `${unchanged} new>new`],
    ['that creates is appended', create('new', 4), false, `${unchanged} new>new`],
    ['that creates what waits already is dropped', create('new', 3), false, unchanged],
    [
      'that deletes withdraws a creation',
      write('x', { method: 'DELETE', key: 3 }),
      true,
      'first>first read>read',
    ],
    [
      'that deletes leaves what is being sent',
      write('x', { method: 'DELETE', key: 1 }),
      true,
      unchanged,
    ],
    ['that deletes leaves a read mark', write('x', { method: 'DELETE', key: 2 }), false, unchanged],
    [
      'that updates replaces the request of a creation',
      write('x', { method: 'UPDATE', key: 3 }),
      false,
      'first>first read>read third>x',
    ],
    ['that updates nothing is dropped', write('x', { method: 'UPDATE', key: 9 }), false, unchanged],
    [
      'that reads replaces an earlier read',
      write('x', { method: 'READ', key: 2 }),
      false,
      'first>first read>x third>third',
    ],
  ])('%s', (_, action, busy, expected) => {
    expect(names(enqueue(waiting, action, { offline: { busy } }))).toBe(expected);
  });

  test.each([
    [{ method: 'CREATE' }, 'Missing key, every queue action should have a key!'],
    [{ method: 'OTHER', key: 1 }, 'Missing method definition'],
  ])('with the record %j is refused', (queue, message) => {
    expect(() => enqueue([], write('x', queue as never), { offline: { busy: false } })).toThrow(
      message,
    );
  });

  test('keeps no token', () => {
    const action = write('new');
    action.meta.offline.effect = {
      url: '/new',
      headers: { authorization: 'Bearer x', 'X-Other': 'y' },
    };
    const { outbox } = offline(undefined, action);
    expect(outbox[0]?.meta.offline.effect?.headers).toEqual({ 'X-Other': 'y' });
  });
});

test('two writes within a second get two ids', () => {
  const now = -Math.floor(Date.now() / 1000);
  jest.spyOn(Date, 'now').mockReturnValue(-now * 1000);
  const { trunes, comments, offline: waiting } = createAppStore().getState();
  const outbox = [write('x', { method: 'CREATE', key: now - 1 })];
  const state = {
    trunes: { ...trunes, byId: { [now]: {} } },
    comments: { ...comments, byId: { [now - 2]: {} } },
    offline: { ...waiting, outbox },
  };
  expect(takeTemporaryId(state)).toBe(now - 3);
  jest.restoreAllMocks();
});

describe('sending', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    callApi.mockReset();
    upload.mockReset();
  });
  afterEach(() => jest.useRealTimers());

  function start(testPlatform = async () => true) {
    const store = createAppStore({ testPlatform });
    const expirationTimestamp = Date.now() / 1000 + 86_400;
    const payload = { login: 'anna', auth_token: 'token', expirationTimestamp };
    store.dispatch({ type: 'auth/loginSucceed', payload });
    store.dispatch({ type: 'Offline/STATUS_CHANGED', payload: { online: true } });
    return { store, dispatch: store.dispatch };
  }

  const refusal = { error: { code: 12, message: 'not-allowed' } };
  const { NetworkError } = jest.requireActual<typeof import('../api/errors')>('../api/errors');
  const tunnel = new NetworkError(new Error('Network Error'), '/x');

  const uploaded = (body: object) => [{ data: '', json: () => body as { result: object } }];

  function withFiles(entry: OfflineAction, ...names: string[]) {
    const files = names.map((filename) => ({ filename }));
    Object.assign(entry.meta.offline.effect ?? {}, {
      uploads: { url: '/files', target: {}, files },
    });
    return entry;
  }

  const REFUSED = [0, 1, 2, 3];
  const UNDECIDED = [0, 1, 6, 36];
  test.each([
    ['refused', [], () => callApi.mockResolvedValue(refusal), REFUSED, ['not-allowed']],
    ['not answered', [], () => callApi.mockRejectedValue(tunnel), UNDECIDED, []],
    ['refused its file', ['a'], () => upload.mockResolvedValue(uploaded(refusal)), REFUSED, []],
    ['cut off from its file', ['a'], () => upload.mockRejectedValue(tunnel), UNDECIDED, []],
  ])('a post that is %s is tried four times', async (_, files, answer, times, banners) => {
    const shown: string[] = [];
    const stop = onWriteRefused(({ message }) => shown.push(message));
    const { store, dispatch } = start();
    const statuses = () => Object.values(store.getState().trunes.byId).map((one) => one.tmpStatus);
    const sending = answer();
    dispatch({ type: 'TRUNE_CREATE', id: -1, trune: { id: -1, tmpStatus: 2 } });
    const post = write('TRUNE', { method: 'CREATE', key: -1 });
    post.meta.offline.rollback = { type: 'TRUNE_ROLLBACK', meta: { idTmp: -1 } };
    dispatch(files.length > 0 ? withFiles(post, ...files) : post);
    const tries: number[] = [];
    for (let second = 0; second < 60; second += 1) {
      await jest.advanceTimersByTimeAsync(second ? 1000 : 100);
      while (tries.length < sending.mock.calls.length) tries.push(second);
      if (tries.length < 4) expect(statuses()).toEqual([2]);
    }
    expect(tries).toEqual(times);
    expect(store.getState().offline.outbox).toEqual([]);
    expect(statuses()).toEqual([3]);
    expect(shown).toEqual(banners);
    stop();
  });

  test('who comes out of a tunnel while the platform restarts loses nothing', async () => {
    const { store, dispatch } = start();
    const undone = jest.fn();
    const stop = onWriteRefused(undone);
    dispatch(offlineActions.changeOnlineStatus(false));
    const names = ['like', 'deletion', 'mark', 'post', 'comment'];
    for (const name of names) dispatch(write(name));
    const isBack = Date.now() + 30_000;
    callApi.mockImplementation(async () => {
      if (Date.now() < isBack) throw tunnel;
      return { result: {} };
    });
    dispatch(offlineActions.changeOnlineStatus(true));
    await jest.advanceTimersByTimeAsync(60_000);
    stop();
    expect(callApi.mock.calls.map(([url]) => url.slice(1))).toEqual([
      ...Array(3).fill('like'),
      ...names,
    ]);
    expect(store.getState().offline.arrived).toHaveLength(names.length);
  });

  test('the network’s return ends a pause, and is a new beginning', async () => {
    const { dispatch } = start();
    callApi.mockRejectedValue(tunnel);
    dispatch(write('one'));
    await jest.advanceTimersByTimeAsync(10_000);
    expect(callApi).toHaveBeenCalledTimes(3);
    dispatch(offlineActions.changeOnlineStatus(false));
    await jest.advanceTimersByTimeAsync(10_000);
    dispatch(offlineActions.changeOnlineStatus(true));
    await jest.advanceTimersByTimeAsync(500);
    expect(callApi).toHaveBeenCalledTimes(4);
    await jest.advanceTimersByTimeAsync(30_000);
    expect(callApi).toHaveBeenCalledTimes(6);
  });

  test('what the platform always fails at doesn’t hold up the rest where no network lasts', async () => {
    const { store, dispatch } = start();
    callApi.mockImplementation(async (url) => {
      if (url === '/one') throw new NetworkError(new Error('Server Error'), url, 500);
      return { result: {} };
    });
    for (const name of ['one', 'two']) dispatch(write(name));
    for (let station = 0; station < 3; station += 1) {
      await jest.advanceTimersByTimeAsync(20_000);
      dispatch(offlineActions.changeOnlineStatus(false));
      await jest.advanceTimersByTimeAsync(20_000);
      dispatch(offlineActions.changeOnlineStatus(true));
    }
    expect(store.getState().offline.outbox).toEqual([]);
  });

  test('a platform that restarts gets its time, also where no network lasts', async () => {
    const { store, dispatch } = start();
    const isBack = Date.now() + 12_000;
    callApi.mockImplementation(async (url) => {
      if (Date.now() < isBack) throw new NetworkError(new Error('Bad Gateway'), url, 502);
      return { result: {} };
    });
    dispatch(write('one'));
    for (let change = 1; change <= 20; change += 1) {
      await jest.advanceTimersByTimeAsync(1000);
      dispatch(offlineActions.changeOnlineStatus(change % 2 === 0));
    }
    expect(store.getState().offline.arrived).toHaveLength(1);
  });

  test('what needs no file passes an upload, unless it is about the same post or thread', async () => {
    const answers: (() => void)[] = [];
    upload.mockImplementation(
      () => new Promise((resolve) => answers.push(() => resolve(uploaded({ result: {} })))),
    );
    callApi.mockResolvedValue({ result: {} });
    const { dispatch } = start();
    const about = (name: string, params: object, key?: number) => {
      const entry = write(name, key ? { method: 'CREATE', key } : undefined);
      Object.assign(entry.meta.offline.effect ?? {}, { params });
      return entry;
    };
    dispatch(withFiles(about('film', { sphere_id: 'a' }, -1), 'film'));
    dispatch(withFiles(about('photo', { sphere_id: 'a', parent: 7 }, -2), 'photo'));
    dispatch(about('answer to the photo', { sphere_id: 'a', parent: 7 }, -3));
    dispatch(about('end of that answer', { trune_id: -3 }));
    dispatch(about('post', { sphere_id: 'a' }, -4));
    dispatch(about('elsewhere', { sphere_id: 'a', parent: 8 }, -5));
    dispatch(about('like', {}));
    const sent = () => callApi.mock.calls.splice(0).map(([url]) => url.slice(1));
    await jest.advanceTimersByTimeAsync(100);
    expect(sent()).toEqual(['post', 'elsewhere', 'like']);
    answers[0]?.();
    await jest.advanceTimersByTimeAsync(100);
    expect(sent()).toEqual(['film']);
    answers[1]?.();
    await jest.advanceTimersByTimeAsync(100);
    expect(sent()).toEqual(['photo', 'answer to the photo']);
  });

  test.each([
    ['deletes the post', { method: 'DELETE', key: -1 }, ['next']],
    ['signs out', undefined, []],
  ])('who %s stops its files', async (_, queue, uploads) => {
    const sent: [string | undefined, AbortSignal | undefined][] = [];
    upload.mockImplementation((_path, _target, [file], _token, signal) => {
      sent.push([file?.filename, signal]);
      return sent.length > 1 ? new Promise(() => {}) : Promise.reject(tunnel);
    });
    const { dispatch } = start();
    dispatch(withFiles(write('film', { method: 'CREATE', key: -1 }), 'film', 'more'));
    dispatch(withFiles(write('photo', { method: 'CREATE', key: -2 }), 'next'));
    await jest.advanceTimersByTimeAsync(1100);
    dispatch(queue ? { type: 'REMOVE', meta: { offline: { queue } } } : { type: 'RESET_STATE' });
    await jest.advanceTimersByTimeAsync(100);
    expect(sent.map(([name]) => name)).toEqual(['film', 'film', ...uploads]);
    // Nobody watches over the first try any more.
    expect(sent.slice(0, 2).map(([, signal]) => signal?.aborted)).toEqual([false, true]);
  });

  const DONE = 'TRANSACTION_ALREADY_DONE';
  const deletion = { effect: { url: '/trune/delete' } };
  test.each([
    ['its commit', DONE, {}, false],
    ['what stands in for its commit', DONE, { alreadyDone: [{ type: 'LOGOUT_SUCCESS' }] }, true],
    ['its commit, as a deletion', 'object-trune-not-found', deletion, false],
    ['its commit, as a deletion in other words', 'error-doesnt-exist-Trune', deletion, false],
  ])('what was done before ends at once, with %s', async (_, message, more, isReplaced) => {
    callApi.mockResolvedValue({ error: { code: 1, message } });
    const told = jest.fn();
    const stop = onWriteRefused(told);
    const { store, dispatch } = start();
    const entry = write('read');
    Object.assign(entry.meta.offline, { commit: { type: 'REFRESH_START' } }, more);
    dispatch(entry);
    await jest.advanceTimersByTimeAsync(5000);
    stop();
    expect(callApi).toHaveBeenCalledTimes(1);
    expect(told).not.toHaveBeenCalled();
    expect(store.getState()).toMatchObject({
      offline: { outbox: [] },
      appli: { isRefresh: !isReplaced },
      auth: { isConnected: !isReplaced },
    });
  });

  test('what is answered without an id keeps its own', async () => {
    callApi.mockResolvedValue({ result: {} });
    const { store, dispatch } = start();
    dispatch(write('comment', { method: 'CREATE', key: -1 }));
    await jest.advanceTimersByTimeAsync(100);
    expect(store.getState().offline.arrived).toMatchObject([{ id: undefined }]);
  });

  test('tries without a reachable platform undo nothing', async () => {
    let isReachable = false;
    callApi.mockRejectedValue(tunnel);
    const { dispatch, store } = start(async () => isReachable);
    dispatch(write('one'));
    await jest.advanceTimersByTimeAsync(10_000);
    expect(store.getState().offline).toMatchObject({ outbox: [{ type: 'one' }] });
    isReachable = true;
    await jest.advanceTimersByTimeAsync(40_000);
    expect(store.getState().offline.outbox).toEqual([]);
  });

  test('a file that has arrived is not sent again with the one that has not', async () => {
    const sent: string[] = [];
    upload.mockImplementation(async (_path, _target, [file]) => {
      const name = String(file?.filename);
      const isFirstTry = !sent.includes(name);
      sent.push(name);
      if (name === 'b' && isFirstTry) throw tunnel;
      return uploaded({ result: {} });
    });
    callApi.mockImplementation(async (path) => {
      sent.push(path);
      return { result: {} };
    });
    const { dispatch } = start();
    dispatch(withFiles(write('post'), 'a', 'b'));
    await jest.advanceTimersByTimeAsync(2000);
    expect(sent).toEqual(['a', 'b', 'b', '/post']);
  });

  test('a file that the platform refuses is reported', async () => {
    upload.mockResolvedValue(uploaded({ error: { code: 7, message: 'too-big' } }));
    const { dispatch } = start();
    dispatch(withFiles(write('post'), 'a'));
    await jest.advanceTimersByTimeAsync(100);
    expect(captureException).toHaveBeenCalledWith(new Error('too-big'), undefined);
  });

  test('a write goes out with the token of now, and the next one after its answer', async () => {
    const answers: ((answer: object) => void)[] = [];
    callApi.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
    const { dispatch, store } = start();
    dispatch(write('one'));
    dispatch(write('two'));
    await jest.advanceTimersByTimeAsync(100);
    const renewed = { accessToken: 'renewed', refreshToken: null, expirationTimestamp: 9e9 };
    dispatch({ type: 'auth/oauthStatusUpdated', payload: renewed });
    expect(callApi.mock.calls.map(([url]) => url)).toEqual(['/one']);
    answers[0]?.({ result: {} });
    await jest.advanceTimersByTimeAsync(100);
    expect(callApi.mock.calls.map(([url, , headers]) => [url, headers?.Authorization])).toEqual([
      ['/one', 'Bearer token'],
      ['/two', 'Bearer renewed'],
    ]);
    expect(store.getState().offline.outbox.map(({ type }) => type)).toEqual(['two']);
  });

  test('a file that outlasts a new token too goes back to who sent it, who stays signed in', async () => {
    const renewed = { isConnected: true, auth_token: 'renewed', expirationTimestamp: 9e9 };
    jest.spyOn(RestApi.person, 'statusAuthByToken').mockResolvedValue(renewed);
    upload.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, 3_600_000));
      return uploaded({ error: { code: -33000, message: 'over' } });
    });
    const { store, dispatch } = start();
    dispatch({ type: 'TRUNE_CREATE', id: -1, trune: { id: -1, tmpStatus: 2 } });
    const post = withFiles(write('TRUNE', { method: 'CREATE', key: -1 }), 'film');
    post.meta.offline.rollback = { type: 'TRUNE_ROLLBACK', meta: { idTmp: -1 } };
    dispatch(post);
    await jest.advanceTimersByTimeAsync(10 * 3_600_000);
    expect(upload).toHaveBeenCalledTimes(2);
    expect(store.getState()).toMatchObject({
      auth: { isConnected: true },
      offline: { outbox: [] },
      trunes: { byId: { [-1]: { tmpStatus: 3 } } },
    });
  });

  test('a session that can’t be renewed is asked for ever less, in a tunnel not at all, and what waits goes with it', async () => {
    let renewals = 0;
    jest.spyOn(RestApi.person, 'statusAuthByToken').mockImplementation(async () => {
      renewals += 1;
      throw new NetworkError(new Error('busy'), '/x', 503);
    });
    callApi.mockResolvedValue({ result: {} });
    const { dispatch } = start();
    jest.setSystemTime(Date.now() + 2 * 86_400_000);
    dispatch(write('one'));
    await jest.advanceTimersByTimeAsync(300_000);
    expect(renewals).toBeLessThan(15);
    expect(callApi).not.toHaveBeenCalled();
    renewals = 0;
    dispatch(offlineActions.changeOnlineStatus(false));
    await jest.advanceTimersByTimeAsync(60_000);
    expect(renewals).toBe(0);
    dispatch(offlineActions.changeOnlineStatus(true));
    const renewed = { accessToken: 'renewed', refreshToken: null, expirationTimestamp: 9e9 };
    dispatch({ type: 'auth/oauthStatusUpdated', payload: renewed });
    await jest.advanceTimersByTimeAsync(100);
    expect(callApi).toHaveBeenCalledTimes(1);
  });
});
