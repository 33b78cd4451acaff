import * as Notifications from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { Platform } from 'react-native';
import type { PushMessage, PushService } from './pushService';

const BACKGROUND_TASK = 'push-message';

function toMessage({ request }: Notifications.Notification): PushMessage {
  const { identifier: id, content, trigger } = request;
  // On iOS a sender's own fields stand beside the system's, and the content has none of them.
  const payload = trigger && 'payload' in trigger ? trigger.payload : undefined;
  return { id, data: (content.data ?? payload) as PushMessage['data'] };
}

let givenToken = '';

async function deviceToken() {
  const { data } = await Notifications.getDevicePushTokenAsync();
  givenToken = String(data ?? '');
  return givenToken;
}

/** The phone's push messages. */
export const push: PushService = {
  async isPermitted() {
    const { granted, ios } = await Notifications.getPermissionsAsync();
    return granted || ios?.status === Notifications.IosAuthorizationStatus.PROVISIONAL;
  },
  async requestPermission() {
    await Notifications.requestPermissionsAsync();
  },
  getToken: deviceToken,
  getApnsToken: deviceToken,
  needsApnsToken: Platform.OS === 'ios',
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
      if (!('actionIdentifier' in data))
        listener({ id: '', data: data.data as PushMessage['data'] });
      return Notifications.BackgroundNotificationTaskResult.NoData;
    });
    Notifications.registerTaskAsync(BACKGROUND_TASK).catch(() => undefined);
  },
};
