import { TurboModuleRegistry } from 'react-native';
import { isPermitted, requestPermission } from './permission';
import type { PushMessage, PushService } from './pushService';

type Firebase = typeof import('@react-native-firebase/messaging');

function toMessage({ messageId = '', data }: { messageId?: string; data?: object }): PushMessage {
  return { id: messageId, data };
}

function throughFirebase(firebase: Firebase): PushService {
  const messaging = firebase.getMessaging();
  return {
    isPermitted,
    requestPermission,
    getToken: () => firebase.getToken(messaging),
    giveUpToken: () => firebase.deleteToken(messaging),
    needsApnsToken: true,
    getApnsToken: () => firebase.getAPNSToken(messaging),
    onTokenRenewed: (listener) => firebase.onTokenRefresh(messaging, listener),
    async getOpeningMessage() {
      const message = await firebase.getInitialNotification(messaging);
      return message && toMessage(message);
    },
    onTapped: (listener) =>
      firebase.onNotificationOpenedApp(messaging, (message) => listener(toMessage(message))),
    onBackgroundMessage: (listener) =>
      firebase.setBackgroundMessageHandler(messaging, async (message) =>
        listener(toMessage(message)),
      ),
  };
}

/** The number on the icon needs the permission too. */
const withoutMessages: PushService = {
  isPermitted,
  requestPermission,
  getToken: async () => '',
  giveUpToken: async () => undefined,
  needsApnsToken: false,
  getApnsToken: async () => null,
  onTokenRenewed: () => () => undefined,
  getOpeningMessage: async () => null,
  onTapped: () => () => undefined,
  onBackgroundMessage: () => undefined,
};

/**
 * An iPhone's push messages. The platform sends through Firebase, which can't address Apple's token.
 * A build without the customer's file has no Firebase, and its library would throw as it is loaded.
 */
export const push = TurboModuleRegistry.get('NativeRNFBTurboMessaging')
  ? throughFirebase(require('@react-native-firebase/messaging'))
  : withoutMessages;
