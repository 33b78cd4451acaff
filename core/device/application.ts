import {
  getAndroidId,
  getIosIdForVendorAsync,
  nativeApplicationVersion,
  nativeBuildVersion,
} from 'expo-application';
import { randomUUID } from 'expo-crypto';
import { Platform } from 'react-native';

export const os: 'android' | 'ios' = Platform.OS === 'ios' ? 'ios' : 'android';
export const appVersion = nativeApplicationVersion ?? '';
export const buildNumber = nativeBuildVersion ?? '';

/** What tells this phone from the user's others. */
export async function deviceId(): Promise<string> {
  if (os === 'android') return getAndroidId();
  return (await getIosIdForVendorAsync()) ?? randomUUID();
}

/** What tells this running app from the user's others: a phone runs only one. */
export const instanceId = deviceId;

export function userAgentHeader(product: string): Record<string, string> {
  return { 'User-Agent': `${product}/${os}/${appVersion} (${buildNumber})` };
}
