/*
 * Tests the platform from outside, over HTTP and web sockets, as an app would use it. One platform
 * serves all the tests, and a reset before each brings back the seeded world. The helpers send and
 * ask call the API, control gives orders, observe reads state, and form posts to the sign-in
 * pages. Orders under "as/LOGIN/" let a test act as somebody without signing in first.
 */
import { createHash } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';
import { connect } from 'mqtt';
import { PASSWORD } from './accounts';
import { type Platform, startPlatform } from './startPlatform';

let platform: Platform;
let stop: () => void;

beforeAll(async () => {
  ({ platform, stop } = await startPlatform());
});
afterAll(() => stop());

beforeEach(() => control('reset'));

const application = Buffer.from('nivora-mobile:::local-platform').toString('base64');

/**
 * The caller's headers come last and can replace the defaults, which the test with a strange
 * application uses. Without a body the call is a GET.
 */
const send = (path: string, body?: unknown, headers: Record<string, string> = {}) =>
  fetch(`${platform.origin}/api${path}`, {
    method: body === undefined ? 'GET' : 'POST',
    headers: { 'X-Application': application, 'Content-Type': 'application/json', ...headers },
    body: body === undefined ? undefined : JSON.stringify(body),
  });

// biome-ignore lint/suspicious/noExplicitAny: answers are as varied as the platform
type Answer = any;

/**
 * Expects status 200 even for a refusal, since the envelope carries the error. Calls that should
 * fail with another status go through send.
 */
async function ask(path: string, body?: unknown, token = ''): Promise<Answer> {
  const answer = await send(path, body, token ? { Authorization: `Bearer ${token}` } : {});
  expect(answer.status).toBe(200);
  return answer.json();
}

/**
 * The empty default body matters: orders that change something are POST routes, while observe
 * sends no body and reaches the GET routes.
 */
const control = (order: string, body: unknown = {}) => platform.control(order, body);
const observe = (what: string): Promise<Answer> => platform.control(what);

const signIn = (login: string) =>
  ask('/person/login', { 'signin-login': login, 'signin-password': PASSWORD });
const tokenOf = async (login: string): Promise<string> => (await signIn(login)).result.auth_token;

/**
 * These paths lie outside the API's base. Redirects aren't followed, so that a test can read the
 * code out of the Location header.
 */
const form = (path: string, fields: Record<string, string>) =>
  fetch(`${platform.origin}${path}`, {
    method: 'POST',
    body: new URLSearchParams(fields),
    redirect: 'manual',
  });

describe('the envelope', () => {
  it('carries a result, or a refusal with status 200', async () => {
    expect((await signIn('lea')).result.login).toBe('lea');
    const wrong = { 'signin-login': 'lea', 'signin-password': 'guess' };
    expect(await ask('/person/login', wrong)).toEqual({
      error: { code: 1, message: 'msg-bad-login-passwd' },
    });
    // Yann's sign-in is refused as well, but with three entries of data beside the error.
    expect((await signIn('yann')).error.data).toHaveLength(3);
  });

  it('is for the application only, the reachability test for everybody', async () => {
    const stranger = await send('/cyberpassword/global', undefined, { 'X-Application': 'x' });
    expect(await stranger.json()).toHaveProperty('error');
    expect((await fetch(`${platform.origin}/reachability`)).status).toBe(204);
  });

  it('tells somebody without a session that it is over', async () => {
    expect((await ask('/me')).error.code).toBe(-33000);
  });
});

describe('sessions', () => {
  it('expire, are renewed until they end, and end at once', async () => {
    const token = await tokenOf('lea');
    expect((await ask('/me', undefined, token)).result.login).toBe('lea');

    await control('tokens/expire', { login: 'lea' });
    expect((await ask('/me', undefined, token)).error.code).toBe(-33000);

    // Holds the first token throughout: it renews the session after expiring, and no longer does
    // once the renewed session has logged off.
    const renewal = { auth_token: token, login: 'lea', renew: true };
    const renewed = (await ask('/person/statusAuthByToken', renewal)).result;
    expect((await ask('/me', undefined, renewed.auth_token)).result.login).toBe('lea');

    await ask('/person/logoff', {}, renewed.auth_token);
    expect((await ask('/me', undefined, renewed.auth_token)).error.code).toBe(-33000);
    expect((await ask('/person/statusAuthByToken', renewal)).result.isConnected).toBe(false);
  });

  it('open with the code of the announced second factor only', async () => {
    const { token, MFA_activated, TOTP_verif } = (await signIn('tom')).result;
    expect([MFA_activated, TOTP_verif]).toEqual([['TOTP'], true]);
    // A wrong code doesn't use up the token, which the right code then goes with.
    expect((await ask('/totp/authenticate', { code: '000000', token })).error.message).toBe(
      'bad-otp',
    );
    const { result } = await ask('/totp/authenticate', { code: '123456', token });
    expect((await ask('/me', undefined, result.auth_token)).result.login).toBe('tom');
  });

  it('open through the identity provider, for whoever asked', async () => {
    const verifier = 'a-long-enough-secret-of-the-app';
    const question = {
      redirect_uri: 'http://localhost:8080/',
      state: 'state-1',
      code_challenge: createHash('sha256').update(verifier).digest('base64url'),
    };
    // Gives consent as Kofi and returns a fresh code at each call.
    const permit = async () => {
      const back = await form('/oauth/consent', { ...question, login: 'kofi' });
      const { searchParams } = new URL(back.headers.get('Location') ?? '');
      expect(searchParams.get('state')).toBe('state-1');
      return searchParams.get('code') ?? '';
    };
    const trade = async (fields: Record<string, string>): Promise<Answer> => {
      const { redirect_uri } = question;
      const answer = await form('/oauth/token', {
        client_id: 'nivora-mobile',
        redirect_uri,
        ...fields,
      });
      return answer.json();
    };
    // The code is genuine, but the verifier doesn't match its challenge.
    const stolen = { grant_type: 'authorization_code', code: await permit(), code_verifier: 'x' };
    expect(await trade(stolen)).toEqual({ error: 'invalid_grant' });

    const code = await permit();
    const tokens = await trade({ grant_type: 'authorization_code', code, code_verifier: verifier });
    expect((await ask('/me', undefined, tokens.access_token)).result.login).toBe('kofi');

    const refresh = { grant_type: 'refresh_token', refresh_token: tokens.refresh_token };
    // A refresh token works once: the same request is refused the second time.
    expect(await trade(refresh)).toHaveProperty('access_token');
    expect(await trade(refresh)).toEqual({ error: 'invalid_grant' });
  });

  it('lead nowhere but back to the app', async () => {
    const elsewhere = new URLSearchParams({
      response_type: 'code',
      client_id: 'nivora-mobile',
      redirect_uri: 'https://elsewhere.example/',
      code_challenge: 'x',
      code_challenge_method: 'S256',
    });
    // The answer is an error of its own, not a redirect to the foreign address.
    expect((await fetch(`${platform.origin}/oauth/authorize?${elsewhere}`)).status).toBe(400);
  });
});

describe('faults', () => {
  const write = { string: 'Hello', sphere_id: 'workshop' };
  const path = '/trune/write';
  // Reads under another path than the faults name, so looking doesn't use one up.
  const lastPost = async () => {
    const { result } = await observe('as/sam/v1.1/spheres/workshop/flux');
    return result.messages[0].string_original;
  };

  it('refuse or fail the next answers of one path, and do nothing of what was asked', async () => {
    const token = await tokenOf('sam');
    // Faults are taken in the order they were given: the first write meets the refusal, the next
    // two the status 500, and the fourth goes through. The call of /me in between matches neither
    // path and leaves them all in place.
    await control('faults', { kind: 'refuse', path, message: 'error-no-permission' });
    await control('faults', { kind: 'status', path, times: 2 });
    expect((await ask('/me', undefined, token)).result.login).toBe('sam');
    expect((await ask(path, write, token)).error.message).toBe('error-no-permission');
    // Sent without a token, and still answered by the fault.
    expect((await send(path, write)).status).toBe(500);
    expect((await send(path, write)).status).toBe(500);
    expect(await lastPost()).not.toBe('Hello');
    expect((await ask(path, write, token)).result.trune_id).toBeGreaterThan(0);
  });

  it('cut an answer in the middle after doing what was asked', async () => {
    const token = await tokenOf('sam');
    await control('faults', { kind: 'cut', path });
    // The caller sees a failure although the post was written, the case in which trying again
    // would write it twice.
    await expect(ask(path, write, token)).rejects.toThrow();
    expect(await lastPost()).toBe('Hello');
  });

  it('keep an answer waiting', async () => {
    // Without a path the fault meets any call of the API.
    await control('faults', { kind: 'late', delay: 300 });
    const began = Date.now();
    await ask('/cyberpassword/global');
    // Ten milliseconds less than the delay, to allow for the rounding of timers.
    expect(Date.now() - began).toBeGreaterThanOrEqual(290);
  });
});

it('names what was asked for without pause, once, whatever was cleared meanwhile', async () => {
  const askOften = async (path: string, times: number) => {
    for (let time = 0; time < times; time += 1) await fetch(`${platform.origin}${path}`);
  };
  // Forgets what earlier tests asked for, as a reset leaves these counts alone.
  await control('loops/take');
  // The limit is 15 for one address and 45 for a path with any query. Here 14 and 14 stay below
  // it, the clearing and the reset in between take nothing away, and one more call brings page 2
  // to 15. The path as a whole stands at 29, so only page 2 is named.
  await askOften('/reachability?page=1', 14);
  await askOften('/reachability?page=2', 14);
  await control('requests/clear');
  await control('reset');
  await askOften('/reachability?page=2', 1);
  expect(await control('loops/take')).toEqual(['GET /reachability?page=2']);
  // Taking also empties the list and the counts.
  expect(await control('loops/take')).toEqual([]);
  // Every address is asked for once, and together they reach the 45 for the path.
  for (let page = 0; page < 45; page += 1) await askOften(`/reachability?page=${page}`, 1);
  expect(await control('loops/take')).toEqual(['GET /reachability?…']);
});

it('lets somebody in once the entry form is sent, or a manager agrees', async () => {
  const canPass = async (login: string) =>
    (await observe(`as/${login}/me/can_pass_root_purgatory`)).result.response;
  const replies = 'organizations/1/forms/7/replies';
  // Both people send the same answers, so the difference lies in the person: Hugo passes at once,
  // Alba waits for a manager.
  const answers = [{ formQuestionId: 105, content: 'Lyon' }];
  expect(await canPass('hugo')).toBe(false);
  await control(`as/hugo/${replies}`, { answers });
  expect(await canPass('hugo')).toBe(true);

  await control(`as/alba/${replies}`, { answers });
  expect(await canPass('alba')).toBe(false);
  // The order approves unless told otherwise.
  await control('admissions', { login: 'alba' });
  expect(await canPass('alba')).toBe(true);
  const [reply] = (await observe(`as/alba/${replies}`)).result.data;
  expect(reply.approval.approved).toBe(true);
});

it('attaches uploaded files to the post that names them', async () => {
  const token = await tokenOf('sam');
  const upload = new FormData();
  upload.append('sphere_id', 'workshop');
  upload.append('userfile', new Blob(['paint'], { type: 'image/png' }) as never, 'boat.png');
  // No Content-Type here: fetch writes it itself, with the boundary that separates the parts.
  const headers = { Authorization: `Bearer ${token}` };
  const sent = await fetch(`${platform.origin}/api/upload/attachment`, {
    method: 'POST',
    headers,
    body: upload as never,
  });
  const { result } = (await sent.json()) as Answer;
  expect(await (await fetch(result.url)).text()).toBe('paint');

  // The post names the file by its filename. Its path is the client's own and gives way to the
  // address of the upload.
  const attachments = { pictures: [{ filename: 'boat.png', path: 'blob:1' }] };
  await ask('/trune/write', { string: 'Look', sphere_id: 'workshop', attachments }, token);
  const flux = (await ask('/v1.1/spheres/workshop/flux', undefined, token)).result;
  expect(flux.messages[0].pictures).toMatchObject([{ title: 'boat.png', path: result.url }]);
});

it('tells people live what others do, and counts their news', async () => {
  const news = async () => (await observe('as/tom/person/howManyNews')).result.news.workshop;
  // The seeded world may hold news already, so the count is compared with this one.
  const before = await news();
  // With a period of 0 the client doesn't connect again, and the drop at the end stays visible.
  const client = connect(`ws://localhost:${platform.env.PUSH_PORT}/ws`, { reconnectPeriod: 0 });
  const events: Answer[] = [];
  client.on('message', (topic, payload) => {
    events.push([topic, JSON.parse(String(payload)).data.event]);
  });
  await new Promise((resolve) => client.once('connect', resolve));
  // Awaited before anything is written, since events aren't kept for later subscribers.
  await client.subscribeAsync(['person-tom', 'sphere-workshop'], { qos: 1 });

  // Prepared ahead of the drop, so that the close can't pass unnoticed.
  const closed = new Promise<void>((resolve) => client.once('close', () => resolve()));
  await control('as/sam/trune/write', { string: 'Tide is out', sphere_id: 'workshop' });
  expect(await news()).toBe(before + 1);
  await control('as/tom/person/read_messages', { sphere_id: 'workshop' });
  expect(await news()).toBe(0);
  // Events travel apart from the HTTP answers and may arrive after them. If one stays away, the
  // test's own time limit ends the wait.
  while (events.length < 3) await sleep(5);
  // Writing causes the first two, reading the third.
  expect(events).toEqual([
    ['sphere-workshop', 'addTrune'],
    ['person-tom', 'notifications'],
    ['person-tom', 'read'],
  ]);
  await control('live/drop');
  await closed;
});

it('keeps crash reports for whoever wants to read them', async () => {
  // An envelope has one JSON value per line: its own header, the header of an item, then the
  // item's content. Only the item's type and content are expected back.
  const lines = [{ event_id: 'e1' }, { type: 'event' }, { message: 'Boom' }];
  await fetch(`${platform.origin}/api/1/envelope/?sentry_key=local`, {
    method: 'POST',
    body: lines.map((line) => JSON.stringify(line)).join('\n'),
  });
  expect(await observe('crash-reports')).toEqual([{ type: 'event', content: { message: 'Boom' } }]);
});
