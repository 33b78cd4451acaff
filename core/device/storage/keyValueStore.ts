import { createMMKV } from 'react-native-mmkv';

/** Texts by key, kept on the phone. `set` throws when the phone is full, and so may `remove`. */
export type KeyValueStore = {
  keys: () => string[];
  get: (key: string) => string | undefined;
  set: (key: string, text: string) => void;
  remove: (key: string) => void;
  clear: () => void;
};

// By itself it empties the whole store for one damaged byte.
const storage = createMMKV({ id: 'store', recoveryStrategy: 'recover-on-error' });

/**
 * Each change is written behind the others, a removal too, and a full phone refuses what needs a
 * larger file. `trim` takes out what no longer holds.
 */
function remove(key: string) {
  for (let trims = 0; !storage.remove(key) && storage.contains(key); trims += 1) {
    // The first does nothing right after a removal that took it out itself.
    if (trims === 2) throw new Error('The phone is full');
    storage.trim();
  }
}

export const keyValueStore: KeyValueStore = {
  keys: () => storage.getAllKeys(),
  get: (key) => storage.getString(key),
  set: (key, text) => storage.set(key, text),
  remove,
  clear: () => storage.clearAll(),
};
