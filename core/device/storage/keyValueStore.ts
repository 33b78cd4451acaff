import { createMMKV } from 'react-native-mmkv';

/** Texts by key, kept on the phone. `set` throws when the phone is full. */
export type KeyValueStore = {
  keys: () => string[];
  get: (key: string) => string | undefined;
  set: (key: string, text: string) => void;
  remove: (key: string) => void;
};

const storage = createMMKV({ id: 'store' });

export const keyValueStore: KeyValueStore = {
  keys: () => storage.getAllKeys(),
  get: (key) => storage.getString(key),
  set: (key, text) => storage.set(key, text),
  remove: (key) => void storage.remove(key),
};
