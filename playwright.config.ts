import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.ts';

/** Another build of the app can be tested: where it lies, and the port to serve it on. */
const { E2E_APP = 'dist/test', E2E_PORT = '8090' } = process.env;
const baseURL = `http://localhost:${E2E_PORT}`;

/** The tests drive the app built by `npm test`, each worker with a small platform of its own. */
export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  globalSetup: './e2e/expectOwnApp.ts',
  fullyParallel: true,
  workers: 4,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  // A busy machine may cost a test its time once; the report names it as flaky.
  retries: process.env.CI ? 1 : 0,
  reporter: [['list']],
  use: {
    baseURL,
    actionTimeout: 20_000,
    viewport: { width: 360, height: 640 },
    locale: 'fr-FR',
    timezoneId: 'Europe/Paris',
    launchOptions: {
      executablePath: findChromium(),
      // With a process of its own, another site's frame takes the press that follows a scroll at once.
      args: ['--disable-site-isolation-trials'],
    },
    screenshot: 'only-on-failure',
    // Every first try is recorded, so without a film of the screen: the page at each step is enough.
    trace: { mode: 'retain-on-first-failure', screenshots: false },
  },
  webServer: {
    command: `node scripts/serve.ts ${E2E_APP} ${E2E_PORT}`,
    url: baseURL,
    reuseExistingServer: !process.env.CI,
  },
});
