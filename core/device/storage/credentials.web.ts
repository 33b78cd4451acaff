import type { CredentialStore } from './credentials';

const KEY = 'session';

/** Kept for as long as the browser's tab is open. */
export const credentialStore: CredentialStore = {
  get: () => globalThis.sessionStorage?.getItem(KEY) ?? '',
  set: (text) => {
    if (text) globalThis.sessionStorage?.setItem(KEY, text);
    else globalThis.sessionStorage?.removeItem(KEY);
  },
};
