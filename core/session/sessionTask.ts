import type { StoreTools } from '../api/requestActions';
import type { AuthState } from './auth';
import { currentEpoch } from './sessionEpoch';

export function sessionOf(state: unknown): AuthState {
  return (state as { auth: AuthState }).auth;
}

/** The failure of work whose session is over. Its phase carries `meta.aborted`, which handlers skip. */
export class SessionOver extends Error {
  override name = 'AbortError';
}

/**
 * Binds a section's task to the session it begins in, and hands it that session's access token.
 * Once the session is over the task still ends, but without a result or a failure of its own.
 */
export function withinSession<Argument, Result, Tools extends StoreTools>(
  task: (argument: Argument, accessToken: string | null, tools: Tools) => Promise<Result>,
) {
  return async (argument: Argument, tools: Tools): Promise<Result> => {
    const epoch = currentEpoch();
    const { accessToken } = sessionOf(tools.getState());
    const [outcome] = await Promise.allSettled([task(argument, accessToken, tools)]);
    if (epoch !== currentEpoch()) throw new SessionOver();
    if (outcome.status === 'rejected') throw outcome.reason;
    return outcome.value;
  };
}
