import { setBadgeCountAsync } from 'expo-notifications';
import { Platform } from 'react-native';

/** The number on the app's icon. Absent where the system has no badge. */
export const updateBadge: ((count: number) => void) | undefined = (count) => {
  // All that the library does there with a 0 is to remove every notification, read or not.
  if (count === 0 && Platform.OS === 'android') return;
  setBadgeCountAsync(count).catch(() => undefined);
};
