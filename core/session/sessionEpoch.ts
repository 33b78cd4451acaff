let epoch = 0;

/** How many sessions have ended. Work that began under another number belongs to somebody else. */
export function currentEpoch(): number {
  return epoch;
}

/** Called by the sign-out, just before it empties the store. */
export function sessionEnded() {
  epoch += 1;
}
