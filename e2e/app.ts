import { test as base, type Locator } from '@playwright/test';
import type { TestSettings } from '../core/config/testSettings';
import { type Platform, startPlatform } from './platform.ts';

type Fixtures = { settings: TestSettings };

/** Each worker has a platform of its own. */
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
  settings: [{}, { option: true }],
  page: async ({ page, platform, settings }, use) => {
    await page.addInitScript(
      (build) => {
        globalThis.kelvaroTest = build;
      },
      { ...settings, env: platform.env },
    );
    await use(page);
  },
});

/** Two presses that a slow phone hands over at once, before it draws anything. */
export const pressTwice = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });

export { expect } from '@playwright/test';
export type { Platform } from './platform.ts';
