/*
 * Keeps the splash screen up from import until `hideSplash`, ignoring failures.
 */
import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

preventAutoHideAsync().catch(() => undefined);

export function hideSplash() {
  hideAsync().catch(() => undefined);
}
