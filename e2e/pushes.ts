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
