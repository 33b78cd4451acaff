let epoch = 0;

/** How many sessions have ended. Work that began under another number belongs to somebody else. */
export function currentEpoch(): number {
  return epoch;
}

/** Called by the sign-out, just before it empties the store. */
export function sessionEnded() {
  epoch += 1;
}

/** The failure of work whose session is over. Its phase carries `meta.aborted`, which handlers skip. */
export class SessionOver extends Error {
  override name = 'AbortError';
}
