/*
 * Sends real requests through callApi to a local stub and compares what the stub received, or how
 * the call ended. The stub records each request in received and replies with whatever
 * platform.answer returns, which a test may replace before it calls. The cases cover how
 * parameters are written, which paths are refused, and what counts as a failure, including silence
 * and cancelling.
 */
import type { ServerResponse } from 'node:http';
import { apiPath } from './apiPath';
import { callApi } from './callApi';
import { NetworkError } from './errors';
import { exchange } from './exchange';
import { startPlatformStub } from './platformStub';

const platform = startPlatformStub();
// Restores the plain answer, so that a reply set by one test does not reach the next.
beforeEach(() => {
  platform.answer = () => ({ body: { result: 1 } });
});

// Each row holds the method, path and parameters, then the URL and body the stub should see. Empty
// values vanish at the top level but are kept inside a record, as in f[text]= and f[none]=null.
// When all are dropped the question mark remains, as in "/api/a?".
test.each([
  ['GET', 'organizations', {}, '/api/organizations', ''],
  ['POST', '/organizations', {}, '/api/organizations', ''],
  [
    'GET',
    '/a',
    { page: 2, ids: [1, 4], range: { from: 3 } },
    '/api/a?page=2&ids[]=1&ids[]=4&range[from]=3',
    '',
  ],
  [
    'GET',
    '/a',
    { f: { text: '', none: null, list: ['x', 'y'] } },
    '/api/a?f[text]=&f[none]=null&f[list][]=x&f[list][]=y',
    '',
  ],
  ['GET', '/a', { q: 'R&D é', on: false }, '/api/a?q=R%26D%20%C3%A9&on=false', ''],
  ['GET', '/a', { q: '', other: null, none: [] }, '/api/a?', ''],
  ['delete', '/a?page=1', { id: 7 }, '/api/a?page=1&id=7', ''],
  ['PUT', '/a', { id: 7, text: '' }, '/api/a', '{"id":7,"text":""}'],
])('%s %s with %j', async (method, path, params, url, body) => {
  expect(await callApi(path, params, {}, method)).toEqual({ result: 1 });
  expect(platform.received).toEqual([
    expect.objectContaining({ method: method.toUpperCase(), url, body }),
  ]);
});

test('the application names itself, and the caller may say more', async () => {
  // The default header is spelled in lower case and this one is not, yet a single value arrives:
  // the caller's.
  await callApi('/a', { x: 1 }, { 'Content-Type': 'text/plain', Authorization: 'Bearer t' });
  expect(platform.received[0]?.headers).toMatchObject({
    'content-type': 'text/plain',
    'x-application': btoa('nivora-mobile:::local-platform'),
    authorization: 'Bearer t',
  });
});

// The slashes become %2F, the question mark %3F and the hash %23, so the id can neither climb up
// the path nor begin a query.
test('an id from outside stays one segment of its path', async () => {
  await callApi(apiPath`/spheres/${'a/../b?x=1#y'}/posts/${12}`);
  expect(platform.received[0]?.url).toBe('/api/spheres/a%2F..%2Fb%3Fx%3D1%23y/posts/12');
});

// A lone surrogate makes encodeURIComponent throw. It is replaced by U+FFFD first, whose UTF-8
// bytes are EF BF BD.
test('half a character keeps no request from leaving', async () => {
  await callApi(apiPath`/persons/${'a\ud83d'}`, { query: '\ude00' }, {}, 'GET');
  expect(platform.received[0]?.url).toBe('/api/persons/a%EF%BF%BD?query=%EF%BF%BD');
});

// Dots count when percent-encoded in either case, after a backslash, and with a tab between them,
// as tabs are removed before the check. The last row shows that encoding an id leaves dots as they
// are, so apiAddress has to refuse it.
test.each([
  '../secret',
  '/a/../../secret',
  '/a/..',
  '/./a',
  '/a/%2e%2E/b',
  '\\..\\secret',
  '/a/.\t./b',
  apiPath`/spheres/${'..'}`,
])('%j leads nowhere', async (path) => {
  await expect(callApi(path)).rejects.toThrow('Not a path of the platform');
  expect(platform.received).toEqual([]);
});

// Leading slashes are stripped and the rest is appended to the base address, so another host's
// name ends up as part of the path.
test.each(['//elsewhere.example/a', '@elsewhere.example/a', 'https://elsewhere.example/a'])(
  '%j stays at the platform',
  async (path) => {
    await callApi(path);
    expect(platform.received[0]?.url).toMatch(/^\/api\/.*elsewhere/);
  },
);

test('a refusal is an answer, a failure status is not', async () => {
  const refusal = { error: { code: 12, message: 'x' } };
  platform.answer = () => ({ body: refusal });
  expect(await callApi('/a')).toEqual(refusal);

  // The same body is rejected once the status is 404. The error names the path as the caller gave
  // it, without the query built from page.
  platform.answer = () => ({ status: 404, body: refusal });
  const failure = await callApi('/a', { page: 1 }, {}, 'GET').catch((error) => error);
  expect(failure).toBeInstanceOf(NetworkError);
  expect(failure).toMatchObject({ url: '/a', status: 404 });
});

test('a platform that stays silent for half a minute has not answered', async () => {
  const arrived = new Promise<void>((resolve) => {
    platform.answer = () => {
      resolve();
      return undefined;
    };
  });
  // The real HTTP exchange with the stub depends on these three, so only the other timers are
  // faked.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  try {
    const outcome = callApi('/a').catch((error) => error);
    // The clock may move only once the request is under way; the stub then leaves it unanswered.
    await arrived;
    jest.advanceTimersByTime(30_000);
    expect(await outcome).toMatchObject({ name: 'NetworkError', message: 'timeout' });
  } finally {
    jest.useRealTimers();
  }
});

// Three pieces, 20 seconds apart, take 60 seconds in all. That is twice the limit, but no single
// silence reaches it.
test('a slow answer is waited for as long as it keeps arriving', async () => {
  const arrived = new Promise<ServerResponse>((resolve) => {
    platform.answer = (_, response) => void resolve(response);
  });
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  try {
    let onPiece = () => {};
    const outcome = exchange({ url: platform.address, onDownloadProgress: () => onPiece() });
    const response = await arrived;
    for (const piece of ['{"result"', ':', '1']) {
      jest.advanceTimersByTime(20_000);
      response.write(piece);
      // Waits until the piece has been heard, so that the next jump of the clock starts from
      // there. The outcome takes part in the race so that an early failure ends the wait instead
      // of hanging the test.
      await Promise.race([
        outcome,
        new Promise<void>((heard) => {
          onPiece = heard;
        }),
      ]);
    }
    response.end('}');
    expect((await outcome).data).toEqual({ result: 1 });
  } finally {
    jest.useRealTimers();
  }
});

test('the caller can call a request off', async () => {
  const call = new AbortController();
  // Cancels only after the request has reached the stub, so a call in flight is what gets called
  // off.
  platform.answer = () => {
    call.abort();
    return undefined;
  };
  await expect(callApi('/a', {}, {}, 'POST', call.signal)).rejects.toBeInstanceOf(NetworkError);
});
