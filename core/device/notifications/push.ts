/*
 * Fits expo-notifications to `PushService`, using the device's own push token. Notifications are
 * cut down to an id and their data, whether they come from a tap or opened the app. `getToken`
 * leaves its result in `givenToken`, and the renewal listener compares each announced token with
 * it.
 */
import * as Notifications from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { isPermitted, requestPermission } from './permission';
import type { PushMessage, PushService } from './pushService';

const BACKGROUND_TASK = 'push-message';

function toMessage({ request }: Notifications.Notification): PushMessage {
  return { id: request.identifier, data: request.content.data as PushMessage['data'] };
}

let givenToken = '';

async function deviceToken() {
  const { data } = await Notifications.getDevicePushTokenAsync();
  givenToken = String(data ?? '');
  return givenToken;
}

/** An Android phone's push messages. */
export const push: PushService = {
  isPermitted,
  requestPermission,
  getToken: deviceToken,
  giveUpToken: Notifications.unregisterForNotificationsAsync,
  needsApnsToken: false,
  getApnsToken: async () => null,
  onTokenRenewed(listener) {
    const subscription = Notifications.addPushTokenListener(({ data }) => {
      // Asking for the token also announces it.
      if (data !== givenToken) listener(String(data));
    });
    return () => subscription.remove();
  },
  async getOpeningMessage() {
    const response = await Notifications.getLastNotificationResponseAsync();
    return response && toMessage(response.notification);
  },
  onTapped(listener) {
    const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
      listener(toMessage(response.notification)),
    );
    return () => subscription.remove();
  },
  onBackgroundMessage(listener) {
    defineTask<Notifications.NotificationTaskPayload>(BACKGROUND_TASK, async ({ data }) => {
      // A response to a notification runs this task too and carries `actionIdentifier`; it is
      // passed over here. Other payloads go on with an empty id, as none is read from them.
      if (!('actionIdentifier' in data))
        listener({ id: '', data: data.data as PushMessage['data'] });
      return Notifications.BackgroundNotificationTaskResult.NoData;
    });
    // The task has to be defined before it is registered. A failed registration goes unreported.
    Notifications.registerTaskAsync(BACKGROUND_TASK).catch(() => undefined);
  },
};
