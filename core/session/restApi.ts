/*
 * Turns calls grouped by subject into HTTP requests to the platform, translating the app's field
 * names into the platform's. Most go through the small `get`, `post` and `put` helpers, which
 * build a client for the given access token and hand back the body alone. Two requests about the
 * session build a decisive client instead, so that a platform in trouble isn't mistaken for a
 * refusal. The functions at the end read the answer about whether the session is still known.
 */
import { apiPath } from '../api/apiPath';
import { client } from '../api/restClient';
import { os } from '../device/application';
import { deviceTimeZone } from '../device/locales';
import type { AccountState, NoticesType, PendingRequestEntity } from './account';
import type { AccountData, AccountEmail } from './accountV2';
import type { NoticeEntity } from './notices';

/**
 * Null stands for a session without a token, so callers can pass on what their state holds.
 */
type Token = string | null;
type Signed = { accessToken: Token };

/** The answer to a sign-in: a session, or the second factor that is still due. */
export type LoginResult = {
  login: string;
  auth_token: string;
  expirationTimestamp: number;
  MFA_activated?: string[];
  TOTP_verif?: boolean;
  OTPtel_verif?: boolean;
  U2F_verif?: boolean;
  /** Sent back with the second factor's code. */
  token?: string;
};

export type AuthStatus = { isConnected: boolean; auth_token: string; expirationTimestamp: number };

/** What keeps a user in the admission area; `form_id` is the form to fill in. */
export type PurgatoryCase = { form_id?: number; [field: string]: unknown };

/**
 * `response` is left unknown on purpose of type checking: the purgatory slice lets a user pass on
 * exactly `true`, and on no other value.
 */
export type RootPurgatoryAnswer = { response: unknown; cases?: PurgatoryCase[] };

export type SignUpFields = {
  fname: string;
  sname: string;
  login: string;
  password: string;
  /** The language's name, such as "french". */
  locale: string;
  email?: string;
  /** Of the invitation that the user follows. */
  token?: string;
};

export const SphereGroupType = { ADMIN: 1, STAFF: 2, OTHER: 3 } as const;
/**
 * The union 1 | 2 | 3, taken from the object above so that the two can't drift apart.
 */
export type SphereGroupType = (typeof SphereGroupType)[keyof typeof SphereGroupType];

type Device = Signed & { fcmToken: string };
type EmailToAdd = { email: string; password: string };

/**
 * `params` become the query string. Without an access token the client is built with undefined, as
 * for requests made before signing in.
 */
async function get<Result>(path: string, accessToken?: Token, params?: Record<string, unknown>) {
  return (await client({ accessToken }).get<Result>(path, { params })).data;
}

/**
 * The token comes last, so a signed request without a body must pass undefined in the body's
 * place, as `logoff` does.
 */
async function post<Result>(path: string, body?: unknown, accessToken?: Token) {
  return (await client({ accessToken }).post<Result>(path, body)).data;
}

async function put<Result>(path: string, body: unknown, accessToken: Token) {
  return (await client({ accessToken }).put<Result>(path, body)).data;
}

/**
 * Fields are copied by name, so extra ones on the object aren't sent. `email` and `token` are left
 * out of the body altogether when missing or empty, and the time zone is read from the device at
 * the time of the call.
 */
function createPerson({ email, token, ...person }: SignUpFields) {
  return post('/person/create', {
    fname: person.fname,
    sname: person.sname,
    login: person.login,
    password: person.password,
    locale: person.locale,
    timezone: deviceTimeZone(),
    legal_accept: 1,
    ...(email && { email }),
    ...(token && { token }),
  });
}

/** The platform's newer requests, by subject. A refusal fails with a `DomainError`. */
export const RestApi = {
  auth: {
    // Like the other sign-ins, this may resolve without a finished session: the `LoginResult` can
    // ask for a second factor first.
    ldap: (credentials: { login: string; password: string; orgExtId: string }) =>
      post<LoginResult>('/auth/ldap', credentials),
  },
  cyberpassword: {
    getGlobal: () => get<{ cyberPassword: Record<string, unknown> }>('/cyberpassword/global'),
  },
  me: {
    // Takes the bare token, as `notices.get` below does, whereas the neighbouring requests take an
    // object with `accessToken`.
    get: (accessToken: Token) => get<AccountState>('/me', accessToken),
    account: {
      get: ({ accessToken }: Signed) => get<AccountData>('/me/account', accessToken),
      // Awaits the request without returning its body, so callers learn just that it succeeded or
      // failed.
      deleteRequest: async ({ accessToken }: Signed) => {
        await post('/me/account/deletion/ask', undefined, accessToken);
      },
      deleteConfirm: async ({
        accessToken,
        secret,
        reason,
      }: Signed & { secret: string; reason?: string }) => {
        // A missing or empty reason is replaced, so the body has a reason in either case.
        const body = { secret, reason: reason || 'deletion request (mobile)' };
        await post('/me/account/deletion/confirm', body, accessToken);
      },
    },
    emails: {
      post: ({ accessToken, data }: Signed & { data: EmailToAdd }) =>
        post<AccountEmail>(
          '/me/emails',
          { email: data.email, password: data.password },
          accessToken,
        ),
      // `data` is sent as it is given, so its keys must already be the platform's own; `id` goes
      // into the path.
      put: ({ accessToken, id, data }: Signed & { id: string; data: Record<string, unknown> }) =>
        put(apiPath`/me/emails/${id}`, data, accessToken),
      delete: async ({ accessToken, id }: Signed & { id: string }) => {
        await client({ accessToken }).delete(apiPath`/me/emails/${id}`);
      },
    },
    features: { get: ({ accessToken }: Signed) => get('/me/features', accessToken) },
    identity: {
      put: ({ accessToken, data }: Signed & { data: Record<string, unknown> }) =>
        put('/me/identity', data, accessToken),
    },
    notices: { get: (accessToken: Token) => get<NoticesType[]>('/me/notices', accessToken) },
    requests: {
      get: ({ accessToken }: Signed) => get<PendingRequestEntity[]>('/me/requests', accessToken),
    },
  },
  misc: {
    // The messaging slice calls this once it has both tokens; the push token is sent in the body
    // as `token`, apart from the access token that signs the request.
    registerDevice: ({ fcmToken, accessToken }: Device) =>
      post('/misc/pushRegisterDevice', { platform: os, token: fcmToken }, accessToken),
    unregisterDevice: ({ fcmToken, accessToken }: Device) =>
      post('/misc/pushUnregisterDevice', { platform: os, token: fcmToken }, accessToken),
  },
  notice: {
    get: ({ accessToken }: Signed) => get<NoticeEntity[]>('/notice/me', accessToken),
  },
  otptel: {
    // `token` is the one from the `LoginResult` that asked for the code, not an access token; the
    // request is unsigned, and its answer is again a `LoginResult`.
    authenticate: ({ otp, token }: { otp: string; token: string }) =>
      post<LoginResult>('/otptel/authenticate', { otp, token }),
  },
  password: {
    // No access token is passed to the client here: `token` travels in the body beside the
    // passwords.
    update: (renewal: {
      currentPassword: string;
      newPassword: string;
      confirmPassword: string;
      token: string;
    }) =>
      post('/password/update', {
        current_password: renewal.currentPassword,
        password: renewal.newPassword,
        password_confirm: renewal.confirmPassword,
        token: renewal.token,
      }),
  },
  person: {
    create: createPerson,
    login: ({ login, password }: { login: string; password: string }) =>
      post<LoginResult>('/person/login', { 'signin-login': login, 'signin-password': password }),
    logoff: (accessToken: Token) => post('/person/logoff', undefined, accessToken),
    resendEmail: ({ accessToken, email }: Signed & { email: string }) =>
      post('/person/resend_email_pending', { email }, accessToken),
    // The access token goes in the body as `auth_token`, and the client itself gets none.
    statusAuthByToken: async (accessToken: string, login: string) => {
      const body = { auth_token: accessToken, login, renew: true };
      // Decisive, so a 500 fails with a `NetworkError` and a 403 with a `DomainError`. Otherwise
      // both would be a `DomainError`, and an outage would look like the end of the session.
      const platform = client({ isDecisive: true });
      return (await platform.post<AuthStatus>('/person/statusAuthByToken', body)).data;
    },
    flags: {
      get: ({ accessToken }: Signed) =>
        get<{ flags: { type: number; total: number }[] }>('/person/getFlags', accessToken, {
          with_suggestion: true,
          without_accepted: true,
        }),
    },
  },
  purgatory: {
    canPassRootPurgatory: async (accessToken: Token) => {
      // The purgatory slice relies on this: it asks again after a `NetworkError` and, if that
      // fails too, leaves the user where they were. A `DomainError` makes it forget the last
      // admission.
      const platform = client({ accessToken, isDecisive: true });
      return (await platform.get<RootPurgatoryAnswer>('/me/can_pass_root_purgatory')).data;
    },
  },
  sphere: {
    // The logins are sent as one text: ['ana', 'bo'] becomes 'ana,bo'.
    addUserGroup: ({
      accessToken,
      data,
    }: Signed & { data: { sphereId: string; type: SphereGroupType; logins: string[] } }) =>
      post(
        '/sphere/add_user_group',
        { sphere_id: data.sphereId, type: data.type, logins: data.logins.join(',') },
        accessToken,
      ),
    leave: ({ accessToken, sphereId }: Signed & { sphereId: string }) =>
      post('/sphere/leave_shared_sphere', { sphere_id: sphereId }, accessToken),
  },
  totp: {
    authenticate: ({ code, token }: { code: string; token: string }) =>
      post<LoginResult>('/totp/authenticate', { code, token }),
  },
};

/** Whether the platform still knows the session. An answer that doesn't say is neither. */
export const isConnected = (status?: Partial<AuthStatus> | null) => status?.isConnected === true;
export const isAuthStatusConnected = isConnected;
/**
 * Not the opposite of `isConnected`: for null or an answer without the field both give false, so a
 * session should count as ended on this one alone.
 */
export const isAuthStatusNotConnected = (status?: Partial<AuthStatus> | null) =>
  status?.isConnected === false;
