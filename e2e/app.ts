import { type ChildProcess, spawn } from 'node:child_process';
import { test as base } from '@playwright/test';
import type { TestSettings } from '../core/config/testSettings';
import { freePort } from '../scripts/commands.ts';

/** The worker's own platform: where it is, and how a test gives it orders. */
export type Platform = {
  origin: string;
  /** Settings that send the app to this platform. */
  env: Record<string, string>;
  control: (path: string, body?: unknown) => Promise<unknown>;
};

async function startPlatform(): Promise<{ platform: Platform; process: ChildProcess }> {
  const [port, pushPort] = [await freePort(), await freePort()];
  const origin = `http://localhost:${port}`;
  const process_ = spawn('node', ['local-platform/main.ts'], {
    env: { ...process.env, PLATFORM_PORT: String(port), PLATFORM_PUSH_PORT: String(pushPort) },
    stdio: 'ignore',
  });
  const isUp = () =>
    fetch(`${origin}/reachability`).then(
      () => true,
      () => false,
    );
  for (let tries = 0; !(await isUp()); tries += 1) {
    if (tries === 100) throw new Error('The local platform did not start.');
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  const env = {
    API_BASIC_URL: `${origin}/api`,
    BASIC_URL: origin,
    REACHABILITY_URL: `${origin}/reachability`,
    PUSH_PORT: String(pushPort),
    OAUTH2_TOKEN: `${origin}/oauth/token`,
    OAUTH2_REVOKE: `${origin}/oauth/revoke`,
    OAUTH2_AUTHORIZE: `${origin}/oauth/authorize`,
    SENTRY_DSN: `http://local@localhost:${port}/1`,
  };
  const control = async (path: string, body?: unknown) => {
    const answer = await fetch(`${origin}/control/${path}`, {
      method: body === undefined ? 'GET' : 'POST',
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return answer.json();
  };
  return { platform: { origin, env, control }, process: process_ };
}

type Fixtures = { settings: TestSettings; reset: undefined };

export const test = base.extend<Fixtures, { platform: Platform }>({
  platform: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const { platform, process: server } = await startPlatform();
      await use(platform);
      server.kill();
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
