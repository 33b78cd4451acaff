import Constants from 'expo-constants';
import { randomUUID } from 'expo-crypto';

/** The platform knows two kinds of phone; a browser goes as the first. */
export const os: 'android' | 'ios' = 'android';
export const appVersion = Constants.expoConfig?.version ?? '';
export const buildNumber = '1';

const DEVICE_KEY = 'device-id';

export async function deviceId(): Promise<string> {
  const known = localStorage.getItem(DEVICE_KEY);
  if (known) return known;
  const id = randomUUID();
  localStorage.setItem(DEVICE_KEY, id);
  return id;
}

let windowId: string | undefined;

/** Each window is an app of its own. */
export async function instanceId(): Promise<string> {
  windowId ??= randomUUID().slice(0, 8);
  return `${await deviceId()}-${windowId}`;
}

/** A page may not name its own user agent. */
export function userAgentHeader(_product: string): Record<string, string> {
  return {};
}
