import type { Page } from '@playwright/test';
import { hasEjabberd, startEjabberd } from '../local-platform/chat/ejabberd/startEjabberd.ts';
import { test as base, expect, type Platform } from './app.ts';
import { type BadNetwork, startBadNetwork } from './badNetwork.ts';
import { connectPeer, type Peer } from './chatPeer.ts';
import { row, tab } from './chats.ts';
import { signInAs } from './session.ts';

const LENGTH_OF_A_WALK = 180_000;

type Fixtures = {
  /** The address of an ejabberd without discussions, at which the platform opens its sessions. */
  server: string;
  network: BadNetwork;
  sam: Peer;
  /** Starts Léa's app behind `network`, in a discussion where Sam has said "Bonjour". Gives its id. */
  startInAtelier: () => Promise<string>;
};

/** The whole app on a real chat server, with a network between them that the test commands. */
export const test = base.extend<Fixtures>({
  actionTimeout: 30_000,
  server: async ({ platform }, use, walk) => {
    walk.skip(!hasEjabberd, 'ejabberd is not installed');
    walk.setTimeout(LENGTH_OF_A_WALK);
    const { url, stop } = await startEjabberd();
    await platform.control('chat/server', { url });
    await use(url);
    await platform.control('reset', {});
    await stop();
  },
  network: async ({ server }, use) => {
    const network = await startBadNetwork(server);
    await use(network);
    network.stop();
  },
  sam: async ({ server }, use) => {
    const sam = await connectPeer(server, 'sam', 'Sam Okafor');
    await use(sam);
    sam.stop();
  },
  startInAtelier: ({ page, platform, network, sam }, use) =>
    use(async () => {
      const id = await sam.create('Atelier', ['lea', 'mina']);
      await sam.say(id, 'Bonjour');
      await startBehind(page, platform, network);
      await tab(page).click();
      await expect(row(page, 'Bonjour')).toBeVisible({ timeout: 30_000 });
      return id;
    }),
});

async function startBehind(page: Page, platform: Platform, { url }: BadNetwork) {
  await page.addInitScript((env) => Object.assign(globalThis, { kelvaroTest: { env } }), {
    ...platform.env,
    XMPP_BOSH_URL: url,
  });
  await signInAs(page, platform, 'lea');
  await page.goto('/');
}
