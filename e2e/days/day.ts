import type { Page } from '@playwright/test';
import { test as base, button, expect, type Platform } from '../app.ts';
import { openWindow } from '../chats.ts';
import { watchSecrets } from '../secrets.ts';

const LENGTH_OF_A_DAY = 180_000;

type Fixtures = {
  /** Somebody else's phone, beside the day's own page. */
  phoneOf: (login: string) => Promise<Page>;
  morning: undefined;
};

/**
 * A day crosses several features, by presses alone, in a world that is as it was seeded. At its end
 * no secret may have left the credential store.
 */
export const test = base.extend<Fixtures>({
  morning: [
    async ({ page, platform }, use, day) => {
      day.setTimeout(LENGTH_OF_A_DAY);
      const expectNoLeak = await watchSecrets(page, platform);
      await use(undefined);
      if (day.status === 'passed') await expectNoLeak();
    },
    { auto: true },
  ],
  phoneOf: async ({ browser, platform }, use) => {
    const phones: Page[] = [];
    await use(async (login) => {
      const phone = await openWindow(browser, platform, login);
      phones.push(phone);
      return phone;
    });
    for (const phone of phones) await phone.context().close();
  },
});

/** The system ends the app without a word, and its owner starts it again from its icon. */
export const kill = (page: Page) => page.goto('/');

/** From the home, by its tile. */
export const visit = (page: Page, sphere: string) => button(page, new RegExp(`^${sphere}`)).click();

/** The arrow in the header of the screen in front; a survey has one of that name too. */
export const back = (page: Page) =>
  button(page, 'Retour').and(page.locator(':not([data-testid^="post "] *)')).last().click();

/**
 * Cuts the phone off from the platform, also across a `kill`, which a browser without any network
 * would not start from. Answers with the way out.
 */
export async function enterTunnel(page: Page, { origin, control }: Platform) {
  const everything = `${origin}/**`;
  let isInside = true;
  await page.route(everything, (route) => route.abort());
  await page.routeWebSocket(/./, (live) => (isInside ? live.close() : live.connectToServer()));
  await page.context().setOffline(true);
  await control('live/drop', {});
  await expect(
    page.getByText('Votre appareil est hors-ligne.').filter({ visible: true }).last(),
  ).toBeVisible();
  await page.context().setOffline(false);
  return () => {
    isInside = false;
    return page.unroute(everything);
  };
}
