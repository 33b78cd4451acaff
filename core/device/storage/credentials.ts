import * as SecureStore from 'expo-secure-store';

/** One text, kept where the phone keeps passwords. An empty one clears it. */
export type CredentialStore = { get: () => string; set: (text: string) => void };

const KEY = 'session';
// A push message may start the app while the phone is locked.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const credentialStore: CredentialStore = {
  get: () => SecureStore.getItem(KEY, options) ?? '',
  set: (text) => SecureStore.setItem(KEY, text, options),
};
