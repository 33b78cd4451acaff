import { test as base } from '@playwright/test';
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

export { expect } from '@playwright/test';
export type { Platform } from './platform.ts';
