export const USUAL_MS = 10_000;
/** About then the transport repeats a request by itself. */
const LONGEST_MS = 60_000;
const REMEMBERED_MS = 120_000;
/** Whoever waits looks at the clock several times a second, unless the phone sleeps. */
const LONGEST_LOOK_AWAY_MS = 2000;

// It belongs to the phone's network, and so outlives sessions and clients: a new one that knew
// nothing of it would give up as early as the last.
let learned = { patience: USUAL_MS, at: 0 };
let awake = { time: 0, seenAt: 0 };

/** In milliseconds. It stands still while the phone sleeps: then nobody hears an answer. */
export function awakeTime() {
  const now = Date.now();
  const passed = Math.max(0, Math.min(now - awake.seenAt, LONGEST_LOOK_AWAY_MS));
  awake = { time: awake.time + passed, seenAt: now };
  return awake.time;
}

/** How long an answer that is due is waited for. */
export const currentPatience = () =>
  Date.now() - learned.at < REMEMBERED_MS ? learned.patience : USUAL_MS;

/** An answer has taken the time since then, or longer: for a while the next ones get twice as much. */
export function noteWait(since: number) {
  const needed = Math.min(2 * (awakeTime() - since), LONGEST_MS);
  if (needed <= USUAL_MS) return;
  learned = { patience: Math.max(needed, currentPatience()), at: Date.now() };
}
