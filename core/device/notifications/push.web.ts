/*
 * Provides a `PushService` without any real messages behind it: its state is a token, an opening
 * message and two sets of listeners. Calling `renew` or `tap` on the twin reaches whoever
 * subscribed through `service`.
 */
import type { PushMessage, PushService } from './pushService';

/** A page gets no push messages; a test build's page lets a test play the service. */
class PushTwin {
  token = '';
  openingMessage: PushMessage | null = null;
  #renewals = new Set<(token: string) => void>();
  #taps = new Set<(message: PushMessage) => void>();

  renew(token: string) {
    this.token = token;
    for (const listener of this.#renewals) listener(token);
  }

  tap(message: PushMessage) {
    for (const listener of this.#taps) listener(message);
  }

  service: PushService = {
    isPermitted: async () => true,
    requestPermission: async () => undefined,
    getToken: async () => this.token,
    // With the token `a`, the new one is `a, renewed`, and the renewal listeners hear of it before
    // the promise resolves.
    giveUpToken: async () => this.renew(`${this.token}, renewed`),
    needsApnsToken: false,
    getApnsToken: async () => null,
    onTokenRenewed: (listener) => listen(this.#renewals, listener),
    getOpeningMessage: async () => this.openingMessage,
    onTapped: (listener) => listen(this.#taps, listener),
    onBackgroundMessage: () => undefined,
  };
}

function listen<Listener>(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

const twin = new PushTwin();

declare global {
  var kelvaroPush: PushTwin | Partial<Pick<PushTwin, 'token' | 'openingMessage'>> | undefined;
}

if (process.env.EXPO_PUBLIC_TEST_BUILD === '1') {
  // What a test put on the global beforehand is copied onto the twin, which then takes its place
  // and offers `renew` and `tap`.
  globalThis.kelvaroPush = Object.assign(twin, globalThis.kelvaroPush);
}

export const push = twin.service;
