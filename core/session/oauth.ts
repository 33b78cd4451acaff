/*
 * Gets, renews and revokes a session's tokens at the OAuth endpoints named in the app's
 * configuration. Signing in asks for permission in the browser and exchanges the resulting code
 * for tokens; renewing sends the refresh token to the same endpoint. Both read the answer through
 * one function, which separates a refusal (`DomainError`) from an answer that settles nothing
 * (`NetworkError`), so that callers can tell a finished session from a passing trouble.
 */
import { DomainError, NetworkError } from '../api/errors';
import { exchange } from '../api/exchange';
import { NativeConfig } from '../config/nativeConfig';
import { askPermission } from '../device/addresses/oauthBrowser';
import { utilLog } from '../device/logging';

/** Who vouches for the user of an OAuth session. */
export const Provider = {
  GOOGLE: 'GOOGLE',
  APPLE: 'APPLE',
  NIVORA: 'NIVORA',
  CUSTOM: 'CUSTOM',
} as const;
export type Provider = (typeof Provider)[keyof typeof Provider];

export type OAuthClientConfig = {
  clientId: string;
  redirectUrl: string;
  serviceConfiguration: {
    authorizationEndpoint: string;
    tokenEndpoint: string;
    revocationEndpoint: string;
  };
  additionalParameters: Record<string, string>;
  issuer: string;
  scopes: string[];
};

/** The tokens of a session, and when the first expires, in seconds since the epoch. */
export type AuthorizeResult = {
  accessToken: string;
  refreshToken: string | null;
  /**
   * Null when the endpoint named no usable expiry.
   */
  expirationTimestamp: number | null;
};

type TokenAnswer = {
  access_token?: string;
  refresh_token?: string;
  /**
   * May come as text or as a number; `askTokens` turns both into a number.
   */
  expire?: string | number;
  error?: string;
};

/** The endpoint's words for "ask later". */
const LATER = ['invalid_client', 'server_error', 'slow_down', 'temporarily_unavailable'];

const log = utilLog('oauth');

/**
 * Just NIVORA takes its client id and authorization page from the configuration.
 */
const registered = (provider: Provider, setting: string) =>
  provider === Provider.NIVORA ? setting : '';

export function getClientID(provider: Provider, env: NativeConfig): string {
  return registered(provider, env.OAUTH2_CLIENT_ID);
}

export function getAuthorizationUrl(provider: Provider, env: NativeConfig): string {
  return registered(provider, env.OAUTH2_AUTHORIZE);
}

/**
 * Takes `env` as an argument, so a caller can use a configuration other than the running build's.
 */
export function oauthConfig(provider: Provider, env: NativeConfig): OAuthClientConfig {
  return {
    clientId: getClientID(provider, env),
    redirectUrl: env.OAUTH2_REDIRECT_URI,
    serviceConfiguration: {
      authorizationEndpoint: getAuthorizationUrl(provider, env),
      tokenEndpoint: env.OAUTH2_TOKEN,
      revocationEndpoint: env.OAUTH2_REVOKE,
    },
    additionalParameters: { mode: 'mobile' },
    issuer: env.BASIC_URL,
    scopes: [],
  };
}

/**
 * Sends the form URL-encoded and sets no rule on the status, because `askTokens` has to read the
 * body of a failed answer too.
 */
function post<Body>(url: string, form: Record<string, string>) {
  return exchange<Body>({
    url,
    method: 'POST',
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    data: new URLSearchParams(form).toString(),
    validateStatus: null,
  });
}

/** Only the endpoint's own word is a refusal; a server in trouble has decided nothing. */
async function askTokens(tokenEndpoint: string, form: Record<string, string>) {
  const { data, status } = await post<TokenAnswer | null>(tokenEndpoint, form);
  // Trouble is judged before the error's word is believed: 400 with 'invalid_grant' is a refusal,
  // while 503 with 'server_error', or 401 with 'invalid_client', becomes a `NetworkError`.
  const isInTrouble = status > 499 || status === 429 || LATER.includes(data?.error ?? '');
  if (!isInTrouble && typeof data?.error === 'string') {
    throw new DomainError({ code: status, message: data.error });
  }
  // Also catches a 200 that isn't from the endpoint, such as a network's sign-in page: its text
  // has no `access_token`.
  if (status > 299 || !data?.access_token) {
    throw new NetworkError(new Error(`No token, status ${status}`), tokenEndpoint, status);
  }
  // '1900000000' becomes 1900000000; a missing `expire` turns into the text 'undefined', which
  // parses to NaN and is returned as null.
  const expire = Number.parseInt(String(data.expire), 10);
  return {
    accessToken: data.access_token,
    refreshToken: data.refresh_token ?? null,
    expirationTimestamp: Number.isNaN(expire) ? null : expire,
  };
}

async function authorize(provider: Provider, env = NativeConfig): Promise<AuthorizeResult> {
  const { serviceConfiguration, ...client } = oauthConfig(provider, env);
  const { authorizationEndpoint, tokenEndpoint } = serviceConfiguration;
  // The build is registered with no such provider: there is no page to open.
  if (!authorizationEndpoint) throw new DomainError({ code: 0, message: 'unavailable-service' });
  // The browser step gets the client's settings and the authorization page, but not the token and
  // revocation endpoints. It returns either a refusal, whose word becomes the error's message, or
  // the code with the verifier and redirect address that the exchange must repeat.
  const permission = await askPermission({ ...client, authorizationEndpoint });
  if ('refusal' in permission) throw new DomainError({ code: 0, message: permission.refusal });
  return askTokens(tokenEndpoint, {
    grant_type: 'authorization_code',
    client_id: client.clientId,
    code: permission.code,
    code_verifier: permission.codeVerifier,
    redirect_uri: permission.redirectUri,
  });
}

type Renewal = { refreshToken: string; provider: Provider; envConfig?: NativeConfig };

/**
 * A refusal or trouble is thrown by `askTokens` before the log line, so the caller's old tokens
 * aren't replaced.
 */
async function refreshAccessToken({ refreshToken, provider, envConfig = NativeConfig }: Renewal) {
  const { clientId, serviceConfiguration } = oauthConfig(provider, envConfig);
  const tokens = await askTokens(serviceConfiguration.tokenEndpoint, {
    grant_type: 'refresh_token',
    client_id: clientId,
    refresh_token: refreshToken,
  });
  log.info('refreshAccessToken', 'refresh');
  // An answer without a new refresh token leaves the old one in use, and a missing expiry becomes
  // 0, so the result has no nulls.
  return {
    accessToken: tokens.accessToken,
    expirationTimestamp: tokens.expirationTimestamp ?? 0,
    refreshToken: tokens.refreshToken ?? refreshToken,
  };
}

/**
 * The token to revoke travels in the form beside the client id. Nothing is returned to the caller.
 */
async function revokeAccessToken(provider: Provider, token: string, env = NativeConfig) {
  const { clientId, serviceConfiguration } = oauthConfig(provider, env);
  await post(serviceConfiguration.revocationEndpoint, { token, client_id: clientId });
}

export const oauth = { authorize, refreshAccessToken, revokeAccessToken };
