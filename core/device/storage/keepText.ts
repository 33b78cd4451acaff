import { keyValueStore } from './keyValueStore';

/** For what the app can do without: on a full phone, the older text stays. */
export function keepText(key: string, text: string) {
  try {
    keyValueStore.set(key, text);
  } catch {
    // Nothing of the user's is lost with it.
  }
}
