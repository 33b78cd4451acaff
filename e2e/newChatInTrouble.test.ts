import type { Page } from '@playwright/test';
import { button, expect } from './app.ts';
import type { BadNetwork } from './badNetwork.ts';
import { test } from './chatRig.ts';
import { choose, field, heldTexts, openWindow, row, send, tab } from './chats.ts';
import { currentRoute, goBack } from './stacks.ts';

const isOnline = (page: Page) => page.evaluate(() => kelvaroStore.getState().offline.online);
const rows = (page: Page) => page.getByTestId(/^discussion /);

async function create(page: Page, logins: string[]) {
  await button(page, 'Nouvelle discussion').click();
  await choose(page, logins);
  await button(page, 'Créer').click();
}

/** What keeps a new room from being set up. Each tells whether it has happened. */
const cuts: Record<string, (network: BadNetwork) => () => boolean> = {
  'by one lost answer': (network) => {
    network.loseAnswerWith("code='201'");
    return () => network.hasAnswered("code='201'");
  },
  'by a tunnel': (network) => {
    let last = 0;
    network.treat = (passage) => {
      if (passage.body.includes('muc#roomconfig')) last ||= passage.session;
      passage.isRefused = passage.session <= last;
    };
    return () => last > 0;
  },
};

for (const [how, cut] of Object.entries(cuts)) {
  for (const logins of [['kofi'], ['kofi', 'nora']]) {
    const what = logins.length > 1 ? 'a group' : 'a discussion of two';
    test(`${what} whose creation was cut off ${how} reaches the others later`, async ({
      page,
      browser,
      platform,
      server,
      network,
      sam,
      startInAtelier,
    }) => {
      const atelier = await startInAtelier();
      const kofi = await openWindow(browser, platform, 'kofi', { XMPP_BOSH_URL: server });
      await tab(kofi).click();
      const isCut = cut(network);
      await create(page, logins);
      await expect.poll(isCut).toBe(true);
      for (const isInTunnel of [true, false]) {
        await page.context().setOffline(isInTunnel);
        await expect.poll(() => isOnline(page)).toBe(!isInTunnel);
      }

      await sam.say(atelier, 'Te revoilà');
      await expect.poll(() => heldTexts(page, atelier)).toContain('Te revoilà');
      // What has waited for the old session comes before the new one has entered any room.
      await expect(row(kofi, 'Léa')).toBeVisible();

      // The chat may have opened by itself. Else she takes what the list shows of it, or starts again.
      const begun = rows(page).filter({ hasNotText: 'Atelier' });
      await expect(async () => {
        if (await field(page).isVisible()) return;
        if ((await currentRoute(page)).name === 'SelectContacts') await goBack(page);
        if (await begun.first().isVisible()) await begun.first().click({ timeout: 1000 });
        else await create(page, logins);
        await expect(field(page)).toBeVisible({ timeout: 3000 });
      }).toPass();
      await send(page, 'Salut Kofi');
      await expect(row(kofi, 'Salut Kofi')).toBeVisible();
    });
  }
}

test('a group whose creation was cut off by the end of the app begins with its next start', async ({
  page,
  browser,
  platform,
  server,
  network,
  startInAtelier,
}) => {
  await startInAtelier();
  const kofi = await openWindow(browser, platform, 'kofi', { XMPP_BOSH_URL: server });
  await tab(kofi).click();
  const isCut = cuts['by a tunnel']?.(network);
  await create(page, ['kofi', 'nora']);
  await expect.poll(() => isCut?.()).toBe(true);
  await page.reload();
  await expect(row(kofi, 'Nora, Léa')).toBeVisible();
  await tab(page).click();
  await expect(row(page, 'Kofi, Nora')).toBeVisible();
});
