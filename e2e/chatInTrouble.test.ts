import { setTimeout as pause } from 'node:timers/promises';
import { expect } from './app.ts';
import { test } from './chatRig.ts';
import { row, tab } from './chats.ts';
import { start } from './session.ts';

test('with answers after five seconds the list shows, all in one session', async ({
  page,
  platform,
  network,
  sam,
}) => {
  await sam.create('Atelier', ['lea', 'mina']);
  network.treat = (passage) => {
    passage.before = pause(5000);
  };
  await page.addInitScript((env) => Object.assign(globalThis, { kelvaroTest: { env } }), {
    ...platform.env,
    XMPP_BOSH_URL: network.url,
  });
  await start(page, platform);
  await tab(page).click();
  const isListed = () => row(page, 'Atelier').isVisible();
  await expect
    .poll(async () => (await isListed()) || network.countSessions() > 1, { timeout: 60_000 })
    .toBe(true);
  expect(network.countSessions()).toBe(1);
});
