/*
 * Plays a phone's push service, with permission always granted. `notifications` changes the token
 * and the last tapped message and announces it, while `notificationModules` lets the app read
 * both. Announcements go through `enqueue`, so listeners hear them in a later turn.
 */
import { PUSH_TOKENS, type PushMessage } from '../../protocol.ts';
import { enqueue, isIos, noteCall, phone } from '../driver.ts';
import { resolving } from '../standIn.ts';

const granted = resolving({ granted: true, status: 'granted' });

let token = isIos ? PUSH_TOKENS.apple : PUSH_TOKENS.firebase;
/**
 * A tap that came with the phone's description is there before the app can listen, so the app has
 * to ask for it.
 */
let lastTapped = phone.tap;

const toResponse = ({ id, data }: PushMessage) => ({
  notification: { request: { identifier: id, content: { data }, trigger: { type: 'push' } } },
});

const announceToken = () =>
  enqueue('announce', 'ExpoPushTokenManager', 'onDevicePushToken', { devicePushToken: token });

export const notifications = {
  renewToken(next: string) {
    token = next;
    announceToken();
  },
  tap(message: PushMessage) {
    lastTapped = message;
    const response = toResponse(message);
    enqueue('announce', 'ExpoNotificationsEmitter', 'onDidReceiveNotificationResponse', response);
  },
};

export const notificationModules = {
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: granted,
    requestPermissionsAsync: granted,
  },
  ExpoPushTokenManager: {
    async getDevicePushTokenAsync() {
      if (!isIos && phone.lacksFirebase) throw new Error('Default FirebaseApp is not initialized');
      // The app gets the token twice: as this call's result and as an event.
      announceToken();
      return token;
    },
    async unregisterForNotificationsAsync() {
      // The old token is void: after `abc`, the next request gives `abc:next`. Nothing is
      // announced until then.
      token = `${token}:next`;
    },
  },
  ExpoNotificationPresenter: {
    async dismissAllNotificationsAsync() {
      noteCall('dismissAllNotifications');
    },
  },
  ExpoNotificationsEmitter: {
    getLastNotificationResponse: () => (lastTapped ? toResponse(lastTapped) : null),
  },
  ExpoBadgeModule: {
    async setBadgeCountAsync(count: number) {
      // As the library does on Android.
      if (!isIos && count === 0) noteCall('removeAllNotifications');
      else noteCall('badge', count);
    },
  },
  ExpoTaskManager: { EVENT_NAME: 'TaskManager.executeTask' },
};
