import { createAction } from '@reduxjs/toolkit';
import type { AuthorizeResult, Provider } from './oauth';
import type { AuthStatus, LoginResult } from './restApi';

type Directory = { providerLogin: string; providerExtra: string };
type RenewedTokens = {
  accessToken: string | null;
  refreshToken: string | null;
  expirationTimestamp: number | null;
};

/** What signing in and renewing tell the session's record. */
export const sessionActions = {
  errorCleared: createAction('auth/errorCleared'),
  loginSucceed: createAction<LoginResult>('auth/loginSucceed'),
  loginLdapSucceed: createAction<LoginResult & Directory>('auth/loginLdapSucceed'),
  oauthAuthorized: createAction<{ authResult: AuthorizeResult; type: Provider }>(
    'auth/oauthAuthorized',
  ),
  /** The platform's word on a token; the phone's clock may say something else. */
  tokenRefused: createAction<string | null>('auth/tokenRefused'),
  connected: createAction('auth/connected'),
  checkConnectionStarted: createAction('auth/checkConnectionStarted'),
  checkConnectionEnded: createAction('auth/checkConnectionEnded'),
  authStatusUpdated: createAction<AuthStatus>('auth/authStatusUpdated'),
  oauthStatusUpdated: createAction<RenewedTokens>('auth/oauthStatusUpdated'),
};
