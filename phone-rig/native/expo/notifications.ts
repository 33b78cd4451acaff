import { isIos, noteCall, phone } from '../driver.ts';
import { resolving } from '../standIn.ts';

const granted = resolving({ granted: true, status: 'granted' });

export const notificationModules = {
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: granted,
    requestPermissionsAsync: granted,
  },
  ExpoPushTokenManager: {
    getDevicePushTokenAsync: resolving(isIos ? 'ab12'.repeat(16) : 'firebase:token'),
  },
  ExpoNotificationsEmitter: { getLastNotificationResponse: () => phone.tap ?? null },
  ExpoBadgeModule: {
    async setBadgeCountAsync(count: number) {
      noteCall('badge', count);
      // As the library does on Android.
      if (!isIos && count === 0) noteCall('removeAllNotifications');
    },
  },
  ExpoTaskManager: { EVENT_NAME: 'TaskManager.executeTask' },
};
