const USUAL_MS = 10_000;
/** About then the transport repeats a request by itself. */
const LONGEST_MS = 60_000;
const REMEMBERED_MS = 120_000;

// It belongs to the phone's network, and so outlives sessions and clients: a new one that knew
// nothing of it would give up as early as the last.
let learned = { patience: USUAL_MS, at: 0 };

/** How long an answer that is due is waited for. */
export const currentPatience = () =>
  Date.now() - learned.at < REMEMBERED_MS ? learned.patience : USUAL_MS;

/** An answer has taken that long, or longer: for a while the next ones get twice as much. */
export function noteWait(milliseconds: number) {
  const needed = Math.min(2 * milliseconds, LONGEST_MS);
  if (needed <= USUAL_MS) return;
  learned = { patience: Math.max(needed, currentPatience()), at: Date.now() };
}
