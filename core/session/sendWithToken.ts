import { type ApiEnvelope, NetworkError, SESSION_OVER } from '../api/errors';
import type { StoreTools } from '../api/requestActions';
import { hasUsableToken } from './hasUsableToken';
import { sessionActions } from './sessionActions';
import { currentEpoch, SessionOver } from './sessionEpoch';
import { sessionOf } from './sessionRecord';
import { loggedOutAsync } from './signOut';

/** A new token can't have expired sooner, and a slow network brings both it and an answer within that time. */
const FRESH_MS = 60_000;

type Send<Answer> = (accessToken: string | null) => Promise<Answer>;

/** Some requests answer with the refusal, others fail with it. */
function isTokenRefused(outcome: PromiseSettledResult<unknown>): boolean {
  const refusal =
    outcome.status === 'rejected' ? outcome.reason : (outcome.value as ApiEnvelope | null)?.error;
  return refusal?.code === SESSION_OVER;
}

/**
 * Sends a request with the session's token. When the platform refuses that token, whatever the
 * phone's clock says of it, it is renewed and the request sent once more. Refused again soon, the
 * session is over; a slow file may have outlasted its new token, too.
 */
export async function sendWithToken<Answer>(
  tools: StoreTools,
  path: string,
  send: Send<Answer>,
): Promise<Answer> {
  const { dispatch, getState } = tools;
  const epoch = currentEpoch();
  const { accessToken } = sessionOf(getState());
  const isRefused = (outcome: PromiseSettledResult<Answer>) =>
    isTokenRefused(outcome) && accessToken !== null && epoch === currentEpoch();

  let [outcome] = await Promise.allSettled([send(accessToken)]);
  if (isRefused(outcome)) {
    dispatch(sessionActions.tokenRefused(accessToken));
    const refusedAt = Date.now();
    [outcome] = await Promise.allSettled([sendInTime(tools, path, send)]);
    if (isRefused(outcome) && Date.now() - refusedAt < FRESH_MS) {
      await dispatch(loggedOutAsync({ byPlatform: true }));
    }
  }
  if (outcome.status === 'rejected') throw outcome.reason;
  return outcome.value;
}

/** Renews a token that is about to expire before it sends anything. */
export const sendInSession = <Answer>(tools: StoreTools, path: string, send: Send<Answer>) =>
  sendInTime(tools, path, () => sendWithToken(tools, path, send));

async function sendInTime<Answer>(tools: StoreTools, path: string, send: Send<Answer>) {
  const epoch = currentEpoch();
  const isUsable = await hasUsableToken(tools, path);
  if (epoch !== currentEpoch()) throw new SessionOver();
  if (!isUsable) throw new NetworkError(new Error('no-connexion'), path);
  return send(sessionOf(tools.getState()).accessToken);
}
