import type { Page } from '@playwright/test';

type Message = { id: string; data: Record<string, string> };

/** What the push service knows when the app starts. */
export const startWith = (page: Page, service: { token?: string; openingMessage?: Message }) =>
  page.addInitScript((known) => {
    globalThis.kelvaroPush ??= known;
  }, service);

type Twin = { renew: (token: string) => void; tap: (message: Message) => void };

export const renew = (page: Page, token: string) =>
  page.evaluate((next) => (globalThis.kelvaroPush as Twin).renew(next), token);
export const tap = (page: Page, message: Message) =>
  page.evaluate((tapped) => (globalThis.kelvaroPush as Twin).tap(tapped), message);

/** Settles once the app has asked again which message opened it, and has drawn what follows. */
export const askedForOpeningMessage = (page: Page) =>
  page.evaluate(async () => {
    const message = globalThis.kelvaroPush?.openingMessage;
    await new Promise((asked) => {
      Object.defineProperty(globalThis.kelvaroPush, 'openingMessage', {
        get() {
          requestAnimationFrame(asked);
          return message;
        },
      });
    });
  });
