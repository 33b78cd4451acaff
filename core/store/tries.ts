import { DomainError, NetworkError } from '../api/errors';
import { utilLog } from '../device/logging';
import type { OfflineAction } from './outbox';

/** Before each new try of what was refused. */
const REFUSED_MS = [1000, 1000, 1000];
/** The same for what nobody has decided: a platform that restarts is away for half a minute. */
const UNDECIDED_MS = [1000, 5000, 30_000];

const log = utilLog('OFFLINE');

/** How often the platform itself has failed at an entry. The network's return doesn't change that. */
const failures = new WeakMap<OfflineAction, number>();

export const refusalIn = (failure: unknown) =>
  failure instanceof NetworkError && failure.cause instanceof DomainError ? failure.cause : null;

/** Whether to give a write up at once: another try can only mend a failed exchange. */
export function discard(failure: unknown, { type }: OfflineAction, retries: number): boolean {
  log.warn('discard', type, failure, retries);
  return !(failure instanceof NetworkError);
}

/** How long to wait before the next try; null after the last. */
export function retry({ type }: OfflineAction, retries: number, isRefused: boolean): number | null {
  log.info('retry', type, retries);
  return (isRefused ? REFUSED_MS : UNDECIDED_MS)[retries] ?? null;
}

/**
 * Counts an entry's tries, as long as the network lasts. What it returns is told of each failure, and
 * answers how long to wait before the next try, or null after the last. A try counts only while the
 * platform can be reached.
 */
export function startTrying(entry: OfflineAction) {
  let retries = failures.get(entry) ?? 0;
  return (failure: unknown, isReachable: boolean): number | null => {
    if (discard(failure, entry, retries)) return null;
    const pause = retry(entry, isReachable ? retries : 0, !!refusalIn(failure));
    retries += Number(isReachable);
    // Not before the pause is over: a platform that restarts gets its time.
    if (pause !== null && (failure as NetworkError).status) {
      setTimeout(() => failures.set(entry, retries), pause);
    }
    return pause;
  };
}
