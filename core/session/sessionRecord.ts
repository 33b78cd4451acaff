import type { AuthState } from './auth';

export function sessionOf(state: unknown): AuthState {
  return (state as { auth: AuthState }).auth;
}

export function isSessionOpen(state: unknown): boolean {
  const { isConnected, accessToken } = sessionOf(state);
  return isConnected || Boolean(accessToken);
}

/** Whether the session has what its way of signing in needs to be renewed. */
export function hasValidConnectionInfos(state: { auth: AuthState }): boolean {
  const { accessToken, refreshToken, login, type } = state.auth;
  return Boolean(accessToken && (type ? refreshToken : login));
}
