import { useSyncExternalStore } from 'react';
import { type StoredError, toStoredError } from '../api/errors';
import { currentEpoch } from '../session/sessionEpoch';

const running = new Set<string>();
const watchers = new Set<() => void>();

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

function mark(name: string, isRunning: boolean) {
  if (isRunning) running.add(name);
  else running.delete(name);
  for (const watcher of watchers) watcher();
}

/**
 * Does what a press asks for, unless the same still runs. The name says what it acts on:
 * "invitation 12". What the work throws shows in the banner: a screen that has a place of its own
 * for a failure catches it.
 */
export async function press(name: string, work: () => unknown) {
  if (running.has(name)) return;
  const epoch = currentEpoch();
  mark(name, true);
  try {
    await work();
  } catch (failure) {
    if (epoch === currentEpoch()) tellFailure(toStoredError(failure));
  } finally {
    mark(name, false);
  }
}

export const useIsPressed = (name: string) => useSyncExternalStore(watch, () => running.has(name));

const listeners = new Set<(failure: StoredError) => void>();

/** The one banner listens here: what a press started tells its failure by itself. */
export function onPressFailed(listener: (failure: StoredError) => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function tellFailure(failure: StoredError) {
  for (const listener of listeners) listener(failure);
}
