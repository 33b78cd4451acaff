import { test as base, type Locator, type Page } from '@playwright/test';
import type { TestSettings } from '../core/config/testSettings';
import type { AppStore } from '../core/store/store';
import { expectNoLoops, type Platform, startPlatform } from '../local-platform/startPlatform.ts';

declare global {
  /** The app's store, in a test build. */
  var kelvaroStore: AppStore;
}

type Fixtures = { settings: TestSettings; world: undefined };

/** Each worker has a platform of its own, and each test finds its world as it was seeded. */
export const test = base.extend<Fixtures, { platform: Platform }>({
  platform: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const { platform, stop } = await startPlatform();
      await use(platform);
      stop();
    },
    { scope: 'worker' },
  ],
  world: [
    async ({ platform }, use) => {
      await platform.control('reset', {});
      await use(undefined);
      await expectNoLoops(platform);
    },
    { auto: true },
  ],
  settings: [{}, { option: true }],
  page: async ({ browser, page, platform, settings }, use) => {
    await page.addInitScript(
      (build) => {
        globalThis.kelvaroTest = build;
      },
      { ...settings, env: platform.env },
    );
    await use(page);
    // The windows that a test has opened beside its own would stay in the next one's world.
    const others = browser.contexts().filter((context) => context !== page.context());
    await Promise.all(others.map((context) => context.close()));
  },
});

/** What the platform was sent at that path, in its order. */
export async function requestsTo({ control }: Platform, path: string) {
  const requests = (await control('requests')) as { path: string; body: object }[];
  return requests.filter((request) => request.path === path).map(({ body }) => body);
}

/** By its whole name, or a part of it as an expression. */
export const button = (within: Pick<Page, 'getByRole'>, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Two presses that a slow phone hands over at once, before it draws anything. */
export const pressTwice = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });

/** Sends the app to the background, or brings it back. */
export const setVisibility = (page: Page, value: DocumentVisibilityState) =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, value);

export async function returnToApp(page: Page) {
  await setVisibility(page, 'hidden');
  await setVisibility(page, 'visible');
}

export { expect } from '@playwright/test';
export type { Platform } from '../local-platform/startPlatform.ts';
