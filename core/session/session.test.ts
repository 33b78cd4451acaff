import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { DomainError, NetworkError } from '../api/errors';
import { discussions } from '../tables/discussions';
import { account, accountActions } from './account';
import { accountV2, accountV2Actions } from './accountV2';
import { type AuthState, auth, authActions } from './auth';
import { hasUsableToken } from './hasUsableToken';
import { messaging, messagingActions } from './messaging';
import { oauth } from './oauth';
import { purgatory, purgatoryActions } from './purgatory';
import { RestApi } from './restApi';
import { closeWithSession } from './sessionClosers';
import { hasValidConnectionInfos } from './sessionRecord';

jest.mock('./restApi', () => {
  const { fn } = jest;
  return {
    RestApi: {
      auth: { ldap: fn() },
      me: { get: fn(), account: { get: fn() } },
      misc: { registerDevice: fn(), unregisterDevice: fn() },
      otptel: { authenticate: fn() },
      password: { update: fn() },
      person: { create: fn(), login: fn(), logoff: fn(), statusAuthByToken: fn() },
      purgatory: { canPassRootPurgatory: fn() },
      totp: { authenticate: fn() },
    },
  };
});
jest.mock('./oauth', () => ({
  oauth: { authorize: jest.fn(), refreshAccessToken: jest.fn(), revokeAccessToken: jest.fn() },
}));

const api = jest.mocked(RestApi, { shallow: false });
const provider = jest.mocked(oauth);

const now = Math.floor(Date.now() / 1000);
const inADay = now + 86_400;
const inAnHour = now + 3_600;

const reducers = { auth, purgatory, messaging, account, accountV2, discussions };

function makeStore(session: Partial<AuthState> = {}) {
  const seen: string[] = [];
  const reducer = combineReducers(reducers);
  const initial = reducer(undefined, { type: 'start' });
  const store = configureStore({
    reducer: (state: typeof initial | undefined, action) => {
      seen.push(action.type);
      return reducer(state, action);
    },
    preloadedState: { ...initial, auth: { ...initial.auth, ...session } },
  });
  return Object.assign(store, { seen });
}

const ofAlice: Partial<AuthState> = {
  login: 'alice',
  accessToken: 'alice-token',
  expirationTimestamp: inAnHour,
  isConnected: true,
};
const ofAliceToday = { ...ofAlice, expirationTimestamp: inADay };
const ofAliceByProvider: Partial<AuthState> = {
  ...ofAlice,
  refreshToken: 'alice-refresh',
  type: 'NIVORA',
};

const bob = { login: 'bob', auth_token: 'bob-token', expirationTimestamp: inADay };
const refusal = new DomainError({ code: 1, message: 'no' });
const sessionOver = new DomainError({ code: -33000, message: 'over' });
const grantRefused = new DomainError({ code: 400, message: 'invalid_grant' });
const tunnel = new NetworkError(new Error('Network Error'), '/any');
const busy = new NetworkError(new Error('Request failed'), '/any', 503);

/** An answer that comes when the test says so. */
function later<Answer>() {
  let answer = (_: Answer) => {};
  let fail = (_: Error) => {};
  const promise = new Promise<Answer>((resolve, reject) => {
    answer = resolve;
    fail = reject;
  });
  return { promise, answer, fail };
}

beforeEach(() => {
  jest.resetAllMocks();
  api.purgatory.canPassRootPurgatory.mockResolvedValue({ response: true });
});

describe('the session check', () => {
  const renewals = [
    {
      way: 'password',
      session: ofAlice,
      request: api.person.statusAuthByToken,
      answer: { isConnected: true, auth_token: 'renewed', expirationTimestamp: inADay },
    },
    {
      way: 'provider',
      session: ofAliceByProvider,
      request: provider.refreshAccessToken,
      answer: { accessToken: 'renewed', refreshToken: 'next', expirationTimestamp: inADay },
    },
  ];

  it.each(renewals)('makes one renewal for many checks ($way)', async (renewal) => {
    const { promise, answer } = later<typeof renewal.answer>();
    renewal.request.mockReturnValue(promise as never);
    const store = makeStore(renewal.session);
    const checks = [1, 2, 3].map(() => store.dispatch(authActions.connectionCheckedAsync()));
    answer(renewal.answer);
    await Promise.all(checks);
    await store.dispatch(authActions.connectionCheckedAsync());
    expect(renewal.request).toHaveBeenCalledTimes(1);
    expect(store.getState().auth).toMatchObject({
      accessToken: 'renewed',
      isCheckingConnection: false,
    });
  });

  it.each(
    renewals.flatMap((renewal) => [
      { ...renewal, trouble: 'in a tunnel', failure: tunnel, tries: 2 },
      { ...renewal, trouble: 'when refused', failure: refusal, tries: 1 },
    ]),
  )('keeps a token that lasts $trouble, and tries again later ($way)', async (renewal) => {
    const { request, answer, failure, tries } = renewal;
    request.mockRejectedValue(failure);
    const store = makeStore(renewal.session);
    for (const _ of [1, 2]) await store.dispatch(authActions.connectionCheckedAsync());
    expect(request).toHaveBeenCalledTimes(tries);
    expect(store.getState().auth).toMatchObject({
      isConnected: true,
      accessToken: 'alice-token',
      isCheckingConnection: false,
    });
    request.mockResolvedValue(answer as never);
    const clock = jest.spyOn(Date, 'now').mockReturnValue((now + 1900) * 1000);
    await store.dispatch(authActions.connectionCheckedAsync()).unwrap();
    clock.mockRestore();
    expect(store.getState().auth.accessToken).toBe('renewed');
  });

  it.each([
    ['a token of 5 minutes', 5, 0, 20],
    ['a token of 20 minutes', 20, 0, 6],
    ['a token of a day', 24 * 60, 0, 1],
    ['a clock that was set back since the last renewal', 20, 48, 6],
  ])(
    '%s: what is sent has time to arrive, and renewals are few',
    async (_, life, hoursBack, most) => {
      const clock = jest.spyOn(Date, 'now');
      const expiry = () => Date.now() / 1000 + life * 60;
      api.person.statusAuthByToken.mockImplementation(async () => ({
        isConnected: true,
        auth_token: 'renewed',
        expirationTimestamp: expiry(),
      }));
      const lastRenewal = (now + hoursBack * 3600) * 1000;
      const store = makeStore({ ...ofAlice, expirationTimestamp: now + life * 60, lastRenewal });
      const left: number[] = [];
      for (let minute = 0; minute < 60; minute += 1) {
        clock.mockReturnValue((now + minute * 60) * 1000);
        await store.dispatch(authActions.connectionCheckedAsync());
        left.push(Number(store.getState().auth.expirationTimestamp) - Date.now() / 1000);
      }
      clock.mockRestore();
      expect(Math.min(...left)).toBeGreaterThan(life * 20);
      expect(api.person.statusAuthByToken.mock.calls.length).toBeLessThanOrEqual(most);
    },
  );

  it.each([
    ['the same token is good', { isConnected: true, auth_token: 'alice-token' }, true],
    ['a failed renewal is not, for those who waited either', busy, false],
  ])('on a phone whose clock is ahead %s', async (_, outcome, isUsable) => {
    const expirationTimestamp = now - 60;
    api.person.statusAuthByToken.mockImplementation(async () => {
      if (outcome instanceof Error) throw outcome;
      return { ...outcome, expirationTimestamp };
    });
    const store = makeStore({ ...ofAlice, expirationTimestamp });
    const checks = await Promise.all([1, 2].map(() => hasUsableToken(store, '/a')));
    expect(checks).toEqual([isUsable, isUsable]);
    expect(api.person.statusAuthByToken).toHaveBeenCalledTimes(1);
  });

  it('keeps the session when its renewal brings no token', async () => {
    api.person.statusAuthByToken.mockResolvedValueOnce({ isConnected: true } as never);
    const store = makeStore(ofAlice);
    await store.dispatch(authActions.connectionCheckedAsync());
    expect(hasValidConnectionInfos(store.getState())).toBe(true);
  });

  it.each<[string, Partial<AuthState>, () => void]>([
    ['a refusal', ofAlice, () => api.person.statusAuthByToken.mockRejectedValue(sessionOver)],
    [
      'an ended session',
      ofAlice,
      () => api.person.statusAuthByToken.mockResolvedValue({} as never),
    ],
    ['no login', { ...ofAlice, login: null }, () => {}],
    ['no token', { ...ofAlice, accessToken: null }, () => {}],
    [
      "a provider's refusal",
      { ...ofAliceByProvider, expirationTimestamp: now - 60 },
      () => provider.refreshAccessToken.mockRejectedValue(grantRefused),
    ],
    ['no refresh token', { ...ofAliceByProvider, refreshToken: null }, () => {}],
  ])('signs out once on %s', async (_, session, arrange) => {
    arrange();
    const store = makeStore(session);
    await Promise.all([1, 2].map(() => store.dispatch(authActions.connectionCheckedAsync())));
    expect(store.seen.filter((type) => type === 'LOGOUT_SUCCESS')).toHaveLength(1);
    expect(store.getState().auth).toMatchObject({
      isConnected: false,
      accessToken: null,
      error: { message: 'error while checking connection' },
      wasEnded: true,
    });
  });
});

it('an account answer without a login leaves the session its own', () => {
  const store = makeStore(ofAlice);
  store.dispatch({ type: 'account/getMe/fulfilled', payload: undefined });
  expect(hasValidConnectionInfos(store.getState())).toBe(true);
});

describe('the sign-out', () => {
  it('is told once, also without network, and closes what lives with the session', async () => {
    const close = jest.fn();
    const stop = [
      closeWithSession(() => {
        throw new Error('already closed');
      }),
      closeWithSession(close),
    ];
    api.misc.unregisterDevice.mockRejectedValue(tunnel);
    api.person.logoff.mockRejectedValue(tunnel);
    const store = makeStore(ofAlice);
    store.dispatch(messagingActions.fcmTokenSet('phone'));
    await Promise.all([1, 2].map(() => store.dispatch(authActions.loggedOutAsync()).unwrap()));
    for (const each of stop) each();
    expect(api.person.logoff.mock.calls).toEqual([['alice-token']]);
    expect(close).toHaveBeenCalled();
    expect(store.getState().auth).toEqual(auth(undefined, { type: 'start' }));
  });

  it('keeps nobody waiting for a platform that never answers', async () => {
    const farewell = later<never>();
    api.misc.unregisterDevice.mockReturnValue(farewell.promise);
    api.person.login.mockResolvedValue(bob as never);
    const store = makeStore(ofAlice);
    store.dispatch(messagingActions.fcmTokenSet('phone'));
    await store.dispatch(authActions.loggedOutAsync());
    expect(store.getState().auth).toMatchObject({ isConnected: false, isLoading: false });
    await store.dispatch(authActions.loggedInAsync({ login: 'bob', password: 'b' }));
    expect(store.getState().auth.login).toBe('bob');
    // The phone's token may still be taken from Alice: it isn't Bob's yet.
    expect(api.misc.registerDevice).not.toHaveBeenCalled();
    farewell.fail(tunnel);
  });

  it('leaves nothing to change for what began before it', async () => {
    const me = later<{ login: string }>();
    const settings = later<never>();
    const admission = later<{ response: boolean }>();
    const status = later<never>();
    api.me.get.mockReturnValue(me.promise as never);
    api.me.account.get.mockReturnValue(settings.promise);
    api.purgatory.canPassRootPurgatory.mockReturnValueOnce(admission.promise);
    api.person.statusAuthByToken.mockReturnValue(status.promise);
    api.person.login.mockResolvedValue(bob as never);
    const store = makeStore(ofAliceToday);
    const running: Promise<unknown>[] = [
      store.dispatch(accountActions.getMe()),
      store.dispatch(accountV2Actions.accountGet()),
      store.dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync()),
    ];
    await new Promise(setImmediate);
    store.dispatch(authActions.tokenRefused('alice-token'));
    running.push(store.dispatch(authActions.connectionCheckedAsync()));
    await new Promise(setImmediate);
    await store.dispatch(authActions.loggedOutAsync());
    await store.dispatch(authActions.loggedInAsync({ login: 'bob', password: 'b' }));
    await new Promise(setImmediate);
    const before = store.getState();
    me.answer({ login: 'alice' });
    admission.answer({ response: false });
    settings.fail(refusal);
    status.fail(refusal);
    await Promise.all(running);
    expect(store.getState()).toEqual({
      ...before,
      accountV2: { ...before.accountV2, loading: false },
    });
    expect(store.getState().auth.login).toBe('bob');
  });
});

it.each([null, undefined])('an account answer that is %s is not stored', async (result) => {
  api.me.account.get.mockResolvedValueOnce(result as never);
  const store = makeStore(ofAliceToday);
  const { data } = store.getState().accountV2;
  await store.dispatch(accountV2Actions.accountGet());
  expect(store.getState().accountV2.data).toBe(data);
});

describe('a token that the platform refuses', () => {
  const renewed = { isConnected: true, auth_token: 'renewed', expirationTimestamp: inADay };

  it('is renewed once for all that asks', async () => {
    api.person.statusAuthByToken.mockResolvedValue(renewed);
    const accept = async (token: string | null) => {
      if (token !== 'renewed') throw sessionOver;
      return { response: true, login: 'alice' } as never;
    };
    api.me.get.mockImplementation(accept);
    api.purgatory.canPassRootPurgatory.mockImplementation(accept);
    const store = makeStore(ofAliceToday);
    const asking = [
      store.dispatch(accountActions.getMe()).unwrap(),
      store.dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync()).unwrap(),
    ];
    await Promise.all(asking);
    expect(api.person.statusAuthByToken).toHaveBeenCalledTimes(1);
    expect(store.getState().purgatory.status.canPass).toBe(true);
  });

  it.each([
    ['again after its renewal', renewed],
    ['and not renewed', { isConnected: false }],
  ])('%s ends the session', async (_, answer) => {
    const clock = jest.spyOn(Date, 'now');
    const answerSlowly = () => clock.mockReturnValue(Date.now() + 12_000);
    api.person.statusAuthByToken.mockImplementation(async () => {
      answerSlowly();
      return answer as never;
    });
    api.me.get.mockImplementation(async () => {
      answerSlowly();
      throw sessionOver;
    });
    const store = makeStore(ofAliceToday);
    await store.dispatch(accountActions.getMe());
    clock.mockRestore();
    expect(store.getState().auth).toMatchObject({ isConnected: false, wasEnded: true });
  });

  it.each([
    ['right', inADay],
    ['hours ahead', now - 3_600],
    ['hours behind', inADay + 3_600],
  ])(
    'has only expired when a slow file outlasts its renewal, on a clock that is %s',
    async (_, expirationTimestamp) => {
      api.person.statusAuthByToken.mockResolvedValue({ ...renewed, expirationTimestamp });
      const clock = jest.spyOn(Date, 'now');
      api.me.get.mockRejectedValueOnce(sessionOver).mockImplementationOnce(async () => {
        clock.mockReturnValue((inADay + 1) * 1000);
        throw sessionOver;
      });
      const store = makeStore(ofAliceToday);
      await store.dispatch(accountActions.getMe());
      clock.mockRestore();
      expect(store.getState().auth.isConnected).toBe(true);
    },
  );

  it('costs nothing while it cannot be renewed', async () => {
    api.person.statusAuthByToken.mockRejectedValueOnce(busy).mockResolvedValueOnce(renewed);
    api.me.get.mockRejectedValueOnce(sessionOver).mockResolvedValueOnce({ bio: 'b' } as never);
    const store = makeStore(ofAliceToday);
    await store.dispatch(accountActions.getMe());
    expect(store.getState().auth.isConnected).toBe(true);
    await store.dispatch(accountActions.getMe());
    expect(api.me.get.mock.calls).toEqual([['alice-token'], ['renewed']]);
  });
});

describe('signing in', () => {
  const open = { isConnected: true, isLoading: false, expirationTimestamp: inADay };
  const cases: {
    way: string;
    arrange: () => void;
    start: () => Parameters<ReturnType<typeof makeStore>['dispatch']>[0];
    session: Partial<AuthState>;
  }[] = [
    {
      way: 'password',
      arrange: () => api.person.login.mockResolvedValue(bob as never),
      start: () => authActions.loggedInAsync({ login: 'bob', password: 'b' }) as never,
      session: { login: 'bob', accessToken: 'bob-token', refreshToken: null, type: null },
    },
    {
      way: 'directory',
      arrange: () => {
        api.auth.ldap.mockResolvedValue({ ...bob, login: undefined } as never);
        api.me.get.mockResolvedValue({ login: 'bob' } as never);
      },
      start: () =>
        authActions.loggedInLdapAsync({
          providerLogin: 'bob@org',
          password: 'b',
          providerExtra: 'org',
        }) as never,
      session: {
        login: 'bob',
        accessToken: 'bob-token',
        type: null,
        provider: '6',
        providerLogin: 'bob@org',
        providerExtra: 'org',
      },
    },
    {
      way: 'new account',
      arrange: () => api.person.login.mockResolvedValue(bob as never),
      start: () => authActions.signedUpAsync({ login: 'bob', password: 'b' } as never) as never,
      session: { login: 'bob', accessToken: 'bob-token', provider: null },
    },
    {
      way: 'code',
      arrange: () => api.totp.authenticate.mockResolvedValue(bob as never),
      start: () =>
        authActions.otpAuthenticatedAsync({
          code: '1',
          data: { token: 't', MFA_activated: ['TOTP', 'OTPtel'], TOTP_verif: true } as never,
        }) as never,
      session: { login: 'bob', accessToken: 'bob-token', provider: null },
    },
    {
      way: 'provider',
      arrange: () =>
        provider.authorize.mockResolvedValue({
          accessToken: 'bob-token',
          refreshToken: 'bob-refresh',
          expirationTimestamp: inADay,
        }),
      start: () => authActions.oauthAuthorizedAsync('NIVORA') as never,
      session: {
        login: null,
        accessToken: 'bob-token',
        refreshToken: 'bob-refresh',
        type: 'NIVORA',
      },
    },
  ];

  it.each(cases)('by $way opens a session that can be renewed', async (example) => {
    example.arrange();
    const store = makeStore();
    store.dispatch(messagingActions.fcmTokenSet('phone'));
    await store.dispatch(example.start());
    await new Promise(setImmediate);
    expect(store.getState().auth).toMatchObject({ ...open, ...example.session });
    expect(hasValidConnectionInfos(store.getState())).toBe(true);
    expect(store.getState().purgatory.status.canPass).toBe(true);
    expect(api.misc.registerDevice).toHaveBeenCalledWith({
      fcmToken: 'phone',
      accessToken: 'bob-token',
    });
  });

  it.each(cases)('by $way takes nothing over from an open session', async (example) => {
    example.arrange();
    const store = makeStore({ ...ofAliceByProvider, provider: '6', providerLogin: 'alice@org' });
    store.dispatch({
      type: 'accountV2/accountGet/fulfilled',
      payload: { identifier: { primary: 'alice' } },
    });
    await store.dispatch(example.start());
    await new Promise(setImmediate);
    expect(store.seen).toEqual(expect.arrayContaining(['LOGOUT_SUCCESS', 'RESET_STATE']));
    expect(JSON.stringify(store.getState())).not.toContain('alice');
    expect(store.getState().auth).toMatchObject({ ...open, ...example.session });
  });

  it.each(cases)('by $way empties tables and outbox although no session is known', async (way) => {
    way.arrange();
    const store = makeStore();
    await store.dispatch(way.start());
    expect(store.seen).toEqual(expect.arrayContaining(['LOGOUT_SUCCESS', 'RESET_STATE']));
  });

  it('does not wait for a push registration that is never answered', async () => {
    jest.useFakeTimers();
    api.person.login.mockResolvedValue(bob as never);
    api.misc.registerDevice.mockReturnValue(later<never>().promise);
    const store = makeStore();
    store.dispatch(messagingActions.fcmTokenSet('phone'));
    const signingIn = store.dispatch(authActions.loggedInAsync({ login: 'bob', password: 'b' }));
    await jest.advanceTimersByTimeAsync(10_000);
    await signingIn;
    jest.useRealTimers();
    expect(store.getState().purgatory.status.canPass).toBe(true);
  });

  it('waits for the second factor before anything is stored', async () => {
    const answer = { ...bob, MFA_activated: ['TOTP'], TOTP_verif: true, token: 't' };
    api.person.login.mockResolvedValue(answer as never);
    const store = makeStore();
    const result = await store
      .dispatch(authActions.loggedInAsync({ login: 'bob', password: 'b' }))
      .unwrap();
    expect(result).toEqual(answer);
    expect(store.getState().auth).toEqual(auth(undefined, { type: 'start' }));
    expect(api.purgatory.canPassRootPurgatory).not.toHaveBeenCalled();
  });

  it.each<{ listed: string[]; due: object; sent: string[] }>([
    { listed: ['TOTP', 'OTPtel'], due: { TOTP_verif: true, OTPtel_verif: true }, sent: ['totp'] },
    { listed: ['TOTP', 'OTPtel'], due: { OTPtel_verif: true }, sent: ['otptel'] },
    { listed: ['TOTP', 'OTPtel'], due: {}, sent: ['totp', 'otptel'] },
    { listed: ['OTPtel'], due: {}, sent: ['otptel'] },
    { listed: ['U2F'], due: { U2F_verif: true }, sent: [] },
  ])('sends the code for $listed with $due to $sent', async ({ listed, due, sent }) => {
    api.totp.authenticate.mockResolvedValue(bob as never);
    api.otptel.authenticate.mockResolvedValue(bob as never);
    const store = makeStore();
    const data = { ...due, MFA_activated: listed, token: 't' } as never;
    await store.dispatch(authActions.otpAuthenticatedAsync({ code: '123', data }));
    expect(api.totp.authenticate.mock.calls).toHaveLength(sent.includes('totp') ? 1 : 0);
    expect(api.otptel.authenticate.mock.calls).toHaveLength(sent.includes('otptel') ? 1 : 0);
    expect(store.getState().auth.error?.message).toBe(
      sent.length ? undefined : 'Failed to authenticate',
    );
  });

  it('ends without a session when it is cancelled while the code is checked', async () => {
    const { promise, answer } = later<typeof bob>();
    api.totp.authenticate.mockReturnValue(promise as never);
    const store = makeStore();
    const data = { ...bob, token: 'challenge', MFA_activated: ['TOTP'], TOTP_verif: true };
    const signingIn = store.dispatch(authActions.otpAuthenticatedAsync({ code: '123', data }));
    signingIn.abort();
    await signingIn;
    answer(bob);
    await new Promise((resolve) => setImmediate(resolve));
    expect(store.getState().auth).toEqual(makeStore().getState().auth);
  });

  it('keeps what the platform says with its refusal', async () => {
    const data = { token: 'renewal', login: 'bob' };
    api.person.login.mockRejectedValue(
      new DomainError({ code: 3, message: 'password-expired', data }),
    );
    const store = makeStore();
    await store.dispatch(authActions.loggedInAsync({ login: 'bob', password: 'b' }));
    expect(store.getState().auth).toMatchObject({
      isLoading: false,
      error: { name: 'DomainError', message: 'password-expired', code: 3, data },
    });
  });
});

it('an admission whose answer was lost is asked for again at once', async () => {
  api.purgatory.canPassRootPurgatory.mockRejectedValueOnce(tunnel);
  const store = makeStore(ofAliceToday);
  await store.dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());
  expect(store.getState().purgatory.status).toMatchObject({ canPass: true, error: false });
});

it.each([
  ['a refusal', refusal, null],
  ['a tunnel', tunnel, false],
])('the admission after %s', async (_, failure, canPass) => {
  api.purgatory.canPassRootPurgatory
    .mockResolvedValueOnce({ response: 'true' as never, cases: [{ form_id: 3 }] })
    .mockRejectedValue(failure);
  const store = makeStore(ofAliceToday);
  await store.dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());
  expect(store.getState().purgatory.status.canPass).toBe(false);
  await store.dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());
  expect(store.getState().purgatory.status).toEqual({
    isFetching: false,
    canPass,
    cases: canPass === null ? [] : [{ form_id: 3 }],
    error: true,
  });
});
