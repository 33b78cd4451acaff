import { addEventListener, getInitialURL } from 'expo-linking';

/** The address that opened the app, if one did. */
export const getOpeningUrl: () => Promise<string | null> = getInitialURL;

/** Addresses opened while the app runs. Returns how to stop listening. */
export function onUrl(listener: (url: string) => void) {
  const subscription = addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
