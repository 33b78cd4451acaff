/*
 * Keeps texts in `localStorage`, or in memory where that can't be reached; the choice is made
 * once, at import. The prefix keeps listing and clearing away from other entries of the same
 * origin.
 */
import type { KeyValueStore } from './keyValueStore';
import { createMemoryStore } from './memoryStore';

const PREFIX = 'store:';

const keys = () =>
  Object.keys(localStorage)
    .filter((key) => key.startsWith(PREFIX))
    .map((key) => key.slice(PREFIX.length));

const browserStore: KeyValueStore = {
  keys,
  get: (key) => localStorage.getItem(PREFIX + key) ?? undefined,
  set: (key, text) => localStorage.setItem(PREFIX + key, text),
  remove: (key) => localStorage.removeItem(PREFIX + key),
  clear: () => {
    // `keys()` is a finished array, so removing entries during the loop skips none.
    for (const key of keys()) localStorage.removeItem(PREFIX + key);
  },
};

/** A browser may refuse its storage altogether: the app then starts empty each time. */
function isAvailable(): boolean {
  try {
    return typeof localStorage === 'object' && localStorage !== null;
  } catch {
    return false;
  }
}

export const keyValueStore = isAvailable() ? browserStore : createMemoryStore();
