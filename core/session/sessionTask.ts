import type { StoreTools } from '../api/requestActions';
import { sendInSession } from './sendWithToken';
import { currentEpoch, SessionOver } from './sessionEpoch';
import { isSessionOpen } from './sessionRecord';

/**
 * Binds a section's task to the session it begins in, and hands it that session's access token; it
 * runs again when the platform refuses that one. Once the session is over the task still ends, but
 * without a result or a failure of its own.
 */
export function withinSession<Argument, Result, Tools extends StoreTools>(
  task: (argument: Argument, accessToken: string | null, tools: Tools) => Promise<Result>,
) {
  return async (argument: Argument, tools: Tools): Promise<Result> => {
    const epoch = currentEpoch();
    const run = (accessToken: string | null) => task(argument, accessToken, tools);
    const [outcome] = await Promise.allSettled([
      isSessionOpen(tools.getState()) ? sendInSession(tools, '', run) : run(null),
    ]);
    if (epoch !== currentEpoch()) throw new SessionOver();
    if (outcome.status === 'rejected') throw outcome.reason;
    return outcome.value;
  };
}
