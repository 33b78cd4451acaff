import type { Page } from '@playwright/test';
import { button, expect, type Platform, requestsTo, test } from './app.ts';
import { holdNext } from './holdNext.ts';
import { enterPortal, headerColor, link, openTab, pull, shown, startAs } from './portals.ts';
import { currentRoute, expectRoute, goBack, openRoute, readStacks } from './stacks.ts';

const NIVORA = 'rgb(27, 110, 140)';
const HARBOUR = 'rgb(194, 87, 26)';

const heading = (page: Page, name: string) => page.getByRole('heading', { name });
const followLink = (page: Page, articleId: number) =>
  openRoute(page, 'Article', { articleId, type: 1, routeKey: String(articleId) });

async function pagesAsked({ control }: Platform, orgId: number) {
  const requests = (await control('requests')) as { path: string; query: { page?: string } }[];
  return requests
    .filter(({ path, query }) => path === `/organizations/${orgId}/articles` && query.page)
    .map(({ query }) => query.page)
    .join(' ');
}

test('the tree comes page by page, and keeps its open rows through a pull and another portal', async ({
  page,
  platform,
}) => {
  const { control } = platform;
  await startAs(page, platform);
  await enterPortal(page, 1, 'ArticlesPortal');
  await expect.poll(() => pagesAsked(platform, 1)).toBe('1 2');
  await button(page, 'S’installer à Saint-Louis').click();
  await button(page, 'Les quartiers (Saint-Louis)').click();
  const deepRow = await link(page, 'Les hauteurs').elementHandle();

  await pull(page, 'articles');
  await expect.poll(() => pagesAsked(platform, 1)).toBe('1 2 1 2');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  expect(await deepRow?.evaluate((row) => row.isConnected)).toBe(true);

  await enterPortal(page, 2, 'ArticlesPortal');
  await expect(link(page, 'House rules')).toBeVisible();
  await button(page, 'Retour').click();
  await expect.poll(() => pagesAsked(platform, 1)).toBe('1 2 1 2 1 2');
  await link(page, 'Les hauteurs').click();
  await expect(heading(page, 'Les hauteurs')).toBeVisible();
  await link(page, 'S’installer à Saint-Louis').click();
  await link(page, 'Les quartiers (Saint-Louis)').click();
  await link(page, 'S’installer à Saint-Louis').click();
  await goBack(page);
  await expect(heading(page, 'Les hauteurs')).toBeVisible();
  await button(page, 'Revenir au début').click();
  await expectRoute(page, 'Articles');
  expect(await pagesAsked(platform, 1)).toBe('1 2 1 2 1 2');

  await page.route(
    '**/organizations/11/articles?*page=2&*',
    (route) =>
      route.fulfill({
        json: { error: { message: 'error-no-permission' } },
        headers: { 'Access-Control-Allow-Origin': '*' },
      }),
    { times: 1 },
  );
  await enterPortal(page, 11, 'ArticlesPortal');
  await expect(page.getByText("Vous n'avez pas les droits")).toBeVisible();
  await openTab(page, 'Informations');
  await openTab(page, 'Articles');
  await expect(link(page, 'Fiche n° 1')).toBeVisible();
  expect(await pagesAsked(platform, 11)).toBe('1');
  await button(page, 'Réessayer').click();
  await expect(link(page, 'Fiche n° 297')).toBeAttached({ timeout: 30_000 });

  await control('faults', { kind: 'late', path: '/organizations/12/articles' });
  await enterPortal(page, 12, 'ArticlesPortal');
  await expect(page.getByText("Pas encore d'article")).toBeVisible();
});

/** Opens a tree that is kept from an earlier visit. Its first page waits for the test. */
async function visitAgain(page: Page, platform: Platform) {
  await startAs(page, platform);
  await enterPortal(page, 1, 'ArticlesPortal');
  await expect.poll(() => pagesAsked(platform, 1)).toBe('1 2');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await button(page, 'Retour').click();
  const firstPage = await holdNext(page, '**/organizations/1/articles?*page=1&*');
  await enterPortal(page, 1, 'ArticlesPortal');
  await firstPage.asked;
  return firstPage;
}

test('a kept tree that is left and found again before its first page goes on to its last', async ({
  page,
  platform,
}) => {
  const firstPage = await visitAgain(page, platform);
  await platform.control('requests/clear', {});
  await openTab(page, 'Informations');
  await openTab(page, 'Articles');
  await firstPage.answer();
  await expect.poll(() => pagesAsked(platform, 1)).toContain('2');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  // A row that opens asks for its children: they must be there without.
  await holdNext(page, '**/children');
  await button(page, 'S’installer à Saint-Louis').click();
  await expect(link(page, 'Sortir (Saint-Louis)')).toBeVisible();
});

test('an article that is read when the first page comes has its children after it', async ({
  page,
  platform,
}) => {
  const firstPage = await visitAgain(page, platform);
  await link(page, 'S’installer à Saint-Louis').click();
  await expect(link(page, 'Sortir (Saint-Louis)')).toBeVisible();
  await firstPage.answer();
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().loads['article tree 1']))
    .toBe('done');
  await expect(link(page, 'Sortir (Saint-Louis)')).toBeVisible();
});

test('another organization’s article has its own colour inside a portal too', async ({
  page,
  platform,
}) => {
  await startAs(page, platform);
  await enterPortal(page, 2, 'ArticlesPortal');
  await link(page, 'Find us').click();
  await expect.poll(() => headerColor(page)).toBe(HARBOUR);
  await page.getByText('about moving').click();
  await expect(heading(page, 'Préparer son départ')).toBeVisible();
  expect(await readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  await expect.poll(() => headerColor(page)).toBe(NIVORA);
  await button(page, 'Retour').click();
  await expect.poll(() => headerColor(page)).toBe(HARBOUR);
});

test('a portal that opens on an article leads through its FAQ and to its tree', async ({
  page,
  platform,
}) => {
  await startAs(page, platform);
  const openFaq = () => button(page, 'Questions fréquentes').click();
  await openFaq();
  await expect(shown(page, 'À jour')).toBeVisible();
  await expect(button(page, 'Plan des quartiers.pdf')).toBeVisible();
  await expect(link(page, 'Numéros utiles')).toBeVisible();
  await button(page, 'Léa Moreau').click();
  await expect.poll(() => currentRoute(page)).toMatchObject({ params: { login: 'lea', orgId: 1 } });
  await goBack(page);
  await page.getByRole('link', { name: /Arriver\s*3 questions/ }).click();
  await link(page, 'Qui vient me chercher à l’aéroport ?').click();
  await expect(page.getByText('Un membre de votre communauté')).toBeVisible();
  await link(page, 'Questions fréquentes').click();
  await button(page, 'Retour').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

  await openFaq();
  await page.getByRole('link', { name: /Arriver/ }).click();
  await button(page, 'Revenir au début').click();
  await expect(link(page, 'Prendre sa retraite')).toBeVisible();
  await button(page, 'Retour').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

  await openFaq();
  await expect(heading(page, 'Questions fréquentes')).toBeVisible();
  await openTab(page, 'Articles');
  await expectRoute(page, 'Articles');
});

test('a page has its organization’s colour, and hears only its own refusal', async ({
  page,
  platform,
}) => {
  await startAs(page, platform, 'kofi');
  await followLink(page, 306);
  await expect(heading(page, 'Find us')).toBeVisible();
  await expect.poll(() => headerColor(page)).toBe(HARBOUR);
  await followLink(page, 303);
  await expect.poll(() => headerColor(page)).toBe(NIVORA);
  await page.getByText('horaires du consulat').click();
  await expectRoute(page, 'ExternalLink');
  await expect.poll(() => headerColor(page)).toBe(NIVORA);
  await goBack(page);

  for (const _ of ['first', 'again']) {
    await followLink(page, 307);
    await expect(page.getByRole('alert')).toContainText("Vous n'avez pas accès à cet article.");
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Article > Article');
    // Else this banner would pass for the next, or still be sliding away beside it.
    await page.getByRole('alert').click();
    await expect(page.getByRole('alert')).toHaveCount(0);
  }
  await followLink(page, 999);
  await expect(page.getByTestId('article').getByText("L'article est introuvable.")).toBeVisible();
  await goBack(page);

  // The tree's first page takes this one, of the fourth level, out of the table.
  await followLink(page, 305);
  await expect(page.getByText('Un membre de votre communauté')).toBeVisible();
  await enterPortal(page, 1, 'ArticlesPortal');
  await expect(link(page, 'Prendre sa retraite')).toBeVisible();
  await button(page, 'Retour').click();
  await expect(page.getByText('Un membre de votre communauté')).toBeVisible();
  expect(await requestsTo(platform, '/articles/305')).toHaveLength(2);
});
