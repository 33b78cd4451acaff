import { randomUUID } from 'node:crypto';
import { DAY, now, seeded } from './world.ts';

type Session = { login: string; refreshToken: string };
type Token = { session: Session; expires: number };

export const sessions = seeded(() => ({
  /** How long an access token lives, in seconds. */
  lifetime: DAY,
  tokens: new Map<string, Token>(),
}));

const issue = (session: Session) => {
  const token = randomUUID();
  const expires = now() + sessions.lifetime;
  sessions.tokens.set(token, { session, expires });
  return { token, expires, refreshToken: session.refreshToken };
};

export const openSession = (login: string) => issue({ login, refreshToken: randomUUID() });

/** Who a token stands for, as long as it hasn't expired. */
export function findLogin(token: string): string | undefined {
  const found = sessions.tokens.get(token);
  return found && found.expires > now() ? found.session.login : undefined;
}

/** An expired token still renews its session; a token of an ended session doesn't. */
export function renewByToken(token: string, login: string) {
  const session = sessions.tokens.get(token)?.session;
  return session?.login === login ? issue(session) : undefined;
}

/** A refresh token works once: the answer brings the next one. */
export function renewByRefreshToken(refreshToken: string) {
  const tokens = [...sessions.tokens.values()];
  const session = tokens.find((each) => each.session.refreshToken === refreshToken)?.session;
  if (!session) return undefined;
  session.refreshToken = randomUUID();
  return issue(session);
}

export function endSession(token: string) {
  const session = sessions.tokens.get(token)?.session;
  for (const [each, { session: itsSession }] of sessions.tokens) {
    if (itsSession === session) sessions.tokens.delete(each);
  }
}

export function endSessionsOf(login: string) {
  for (const [token, { session }] of sessions.tokens) {
    if (session.login === login) sessions.tokens.delete(token);
  }
}

/** The tokens are refused from now on; their sessions can still be renewed. */
export function expireTokens(login: string) {
  for (const token of sessions.tokens.values()) {
    if (token.session.login === login) token.expires = 0;
  }
}
