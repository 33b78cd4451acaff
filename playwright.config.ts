import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.ts';

/** The tests drive the app built by `npm test`, each worker with a small platform of its own. */
export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  fullyParallel: true,
  workers: 4,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: [['list']],
  use: {
    baseURL: 'http://localhost:8090',
    viewport: { width: 360, height: 640 },
    locale: 'fr-FR',
    timezoneId: 'Europe/Paris',
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
  },
  webServer: {
    command: 'node scripts/serve.ts dist/test 8090',
    url: 'http://localhost:8090',
    reuseExistingServer: !process.env.CI,
  },
});
