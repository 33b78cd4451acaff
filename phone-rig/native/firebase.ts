// Firebase's library, which an iPhone has when its build was given the customer's file.
import { PUSH_TOKENS, type PushMessage } from '../protocol.ts';
import { enqueue, isIos, phone } from './driver.ts';
import { nothing, resolving, withConstants } from './standIn.ts';

const listened = new Set<string>();
const waiting: [name: string, body: object][] = [];
let token = PUSH_TOKENS.firebase;
let lastTapped: object | null = null;

/** An event waits for its first listener. */
function send(name: string, body: object) {
  if (listened.has(name)) enqueue('emit', `rnfb_${name}`, body);
  else waiting.push([name, body]);
}

export const firebase = {
  renewToken(next: string) {
    token = next;
    send('messaging_token_refresh', { token });
  },
  /** Every tap is told twice: as an event, and as the message that opened the app. */
  tap({ id, data }: PushMessage) {
    lastTapped = { messageId: id, data };
    send('messaging_notification_opened', lastTapped);
  },
};

const app = { appConfig: { name: '[DEFAULT]' }, options: { messagingSenderId: '1' } };

const modules = {
  NativeRNFBTurboApp: withConstants(
    { NATIVE_FIREBASE_APPS: [app], FIREBASE_RAW_JSON: '{}' },
    {
      eventsAddListener(name: string) {
        listened.add(name);
        for (const event of waiting.splice(0)) send(...event);
      },
    },
  ),
  NativeRNFBTurboMessaging: withConstants(
    { isAutoInitEnabled: true, isInstallationIdEnabled: false },
    {
      getAPNSToken: resolving(PUSH_TOKENS.apple),
      getToken: async () => token,
      async deleteToken() {
        token = `${token}:next`;
      },
      async getInitialNotification() {
        const message = lastTapped;
        lastTapped = null;
        return message;
      },
      signalBackgroundMessageHandlerSet: nothing,
    },
  ),
};

export const firebaseModules = isIos && !phone.lacksFirebase ? modules : {};

// Firebase announces its token at every start.
firebase.renewToken(token);
if (phone.tap) firebase.tap(phone.tap);
