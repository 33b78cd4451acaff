const SESSION_STARTS = ['auth/loginSucceed', 'auth/loginLdapSucceed', 'auth/oauthAuthorized'];

/** True for the action that opens a session: what the sign-out left to the next user ends there. */
export function isSessionStart({ type }: { type: string }): boolean {
  return SESSION_STARTS.includes(type);
}
