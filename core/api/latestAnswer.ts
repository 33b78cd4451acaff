import { isCancel } from 'axios';
import { NetworkError } from './errors';
import { tellGapEnd } from './gaps';
import { testPlatform } from './networkManager';

/** How many presses have reached the platform, or may have, since the app was started. */
let presses = 0;

/** No answer at all, neither a refusal nor a server's excuse. */
export const isLost = (failure: unknown) =>
  failure instanceof NetworkError && failure.status === undefined && !isCancel(failure.cause);

/** A gateway speaks for a platform that it couldn't wait for, and that may have done what was asked. */
const isExcuse = (failure: unknown) =>
  failure instanceof NetworkError && [502, 504].includes(failure.status ?? 0);

/**
 * The answer to a question. One that gets lost is asked for once more, if the platform can be
 * reached. When a press has arrived there meanwhile, this answer may be older than what that press
 * changed: the question is asked again.
 */
export async function latestAnswer<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const before = presses;
  const answer = await ask().catch(async (failure) => {
    if (isLost(failure) && (await testPlatform())) return ask();
    throw failure;
  });
  return before === presses ? answer : latestAnswer(ask);
}

/** The answer to a press. Without one nobody knows what it has changed: what is open catches up. */
export async function pressAnswer<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  try {
    return await send();
  } catch (failure) {
    if (isLost(failure) || isExcuse(failure)) {
      testPlatform().then((canBeReached) => canBeReached && tellGapEnd('press'));
    }
    throw failure;
  } finally {
    presses += 1;
  }
}
