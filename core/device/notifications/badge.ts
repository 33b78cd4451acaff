import { setBadgeCountAsync } from 'expo-notifications';

/** The number on the app's icon. Absent where the system has no badge. */
export const updateBadge: ((count: number) => void) | undefined = (count) => {
  setBadgeCountAsync(count).catch(() => undefined);
};
