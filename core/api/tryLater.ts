/** Before each further try, and up to twice as long: every phone has missed the same. */
const PAUSES_MS = [5_000, 15_000, 60_000];

/** Has something done again after a while, unless it was tried often enough. */
export function tryLater(tries: number, again: () => void) {
  const pause = PAUSES_MS[tries];
  return pause && setTimeout(again, pause * (1 + Math.random()));
}
