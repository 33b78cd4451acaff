/** How many presses the platform has answered since the app was started. */
let presses = 0;

export function countPress() {
  presses += 1;
}

/**
 * The answer to a question. When the platform has answered a press meanwhile, this answer may be
 * older than what that press changed: the question is asked again.
 */
export async function latestAnswer<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const before = presses;
  const answer = await ask();
  return before === presses ? answer : latestAnswer(ask);
}
