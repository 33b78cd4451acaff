import type { KeyValueStore } from './keyValueStore';

/** A key-value store that lasts as long as the app runs. */
export function createMemoryStore(texts = new Map<string, string>()): KeyValueStore {
  return {
    keys: () => [...texts.keys()],
    get: (key) => texts.get(key),
    set: (key, text) => void texts.set(key, text),
    remove: (key) => void texts.delete(key),
    clear: () => texts.clear(),
  };
}
