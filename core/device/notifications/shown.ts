import { dismissAllNotificationsAsync } from 'expo-notifications';

/** Takes the app's notifications off the phone's screen. */
export function dismissNotifications() {
  dismissAllNotificationsAsync().catch(() => undefined);
}
