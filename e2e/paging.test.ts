import type { Page } from '@playwright/test';
import { expect, type Platform, test } from './app.ts';
import { field, openSearch, results } from './searches.ts';
import { start } from './session.ts';
import { enterSphere } from './stacks.ts';

// A reader who has come to a list's end doesn't scroll again: the next page must come by itself.

const tab = (page: Page, name: string) => page.getByRole('tab', { name }).last();

/** Scrolls the list with that text to its end, in the first frame that shows it. */
const scrollToEndOnce = (page: Page, text: string) =>
  page.evaluate(async (wanted) => {
    const isList = (part: HTMLElement) =>
      getComputedStyle(part).overflowY === 'auto' &&
      part.scrollHeight > part.clientHeight &&
      part.textContent.includes(wanted);
    let list: HTMLElement | undefined;
    while (!list) {
      await new Promise(requestAnimationFrame);
      list = [...document.querySelectorAll('div')].findLast(isList);
    }
    list.scrollTop = list.scrollHeight;
    await new Promise(requestAnimationFrame);
  }, text);

/** The page or the position that was last asked for there: a list that stays near its end goes on. */
async function lastAsked({ control }: Platform, path: string) {
  type Place = { page?: number | string; lastId?: string };
  const requests = (await control('requests')) as { path: string; query: Place; body?: Place }[];
  const last = requests.findLast((request) => request.path === path);
  return Number(last?.body?.page ?? last?.query.page ?? last?.query.lastId ?? 0);
}

/** Scrolls to the end while the request that `reload` sends to that path has no answer yet. */
async function scrollDuring(page: Page, path: string, text: string, reload: () => Promise<void>) {
  const { promise: isScrolled, resolve } = Promise.withResolvers<void>();
  await page.route(`**${path}*`, (route) => isScrolled.then(() => route.continue()));
  await Promise.all([page.waitForRequest(`**${path}*`), reload()]);
  await scrollToEndOnce(page, text);
  resolve();
}

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

test('invitations go on when one page leaves a tablet unfilled', async ({ page, platform }) => {
  await page.setViewportSize({ width: 1024, height: 1366 });
  for (let sent = 0; sent < 24; sent += 1) {
    await platform.control('as/sam/sphere/invite', { guest: 'lea', sphere_id: 'tool-library' });
  }
  await tab(page, 'Notifications').click();
  await expect.poll(() => lastAsked(platform, '/invitation/list')).toBeGreaterThan(0);
  // So many invitations at once have the counts asked for as often.
  await platform.control('loops/take', {});
});

test("an event's answers go on when their end is reached at once", async ({ page, platform }) => {
  await page.getByText('Sorties et projets').click();
  const answers = page.getByRole('button', { name: /participants, 2 absents/ });
  await Promise.all([scrollToEndOnce(page, '@mina'), answers.click()]);
  await expect.poll(() => lastAsked(platform, '/event/answers')).toBeGreaterThan(1);
});

test('members go on when their end is reached during a reload', async ({ page, platform }) => {
  const path = '/spheres/accueil/members';
  await enterSphere(page, 'accueil');
  await tab(page, 'Membres').click();
  await expect(page.getByText('Membres (60)')).toBeVisible();
  await tab(page, 'Outils').click();
  await scrollDuring(page, path, 'Léa MOREAU', () => tab(page, 'Membres').click());
  await expect.poll(() => lastAsked(platform, path)).toBeGreaterThan(1);
});

test('results go on when their end is reached during a reload', async ({ page, platform }) => {
  const path = '/search/all';
  await openSearch(page);
  await field(page).fill('quittance');
  await expect(results(page).first()).toBeVisible();
  await field(page).fill('');
  await expect(results(page)).toHaveCount(0);
  await page.clock.setSystemTime(Date.now() + 61_000);
  await scrollDuring(page, path, 'Quittance', () => field(page).fill('quittance'));
  await expect.poll(() => lastAsked(platform, path)).toBeGreaterThan(1);
});
