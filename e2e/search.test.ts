/*
 * Checks the search screen end to end: what is typed and set, the results shown, and the requests
 * that reach the platform. Each test starts a session, opens search and stays on one page, so the
 * order of its steps matters: answers found early are remembered later, and the request log grows
 * until it is cleared. After a detour, the helpers return with goBack, so the next step finds the
 * field in front again.
 */
import type { Page } from '@playwright/test';
import { button, expect, requestsTo, test } from './app.ts';
import { field, openSearch, result, results } from './searches.ts';
import { start } from './session.ts';
import { currentRoute, enterSphere, goBack } from './stacks.ts';
import { writeAs } from './threads.ts';

const START = 'Saisissez un mot pour lancer la recherche';
const NOTHING = /^Aucun résultat/;

const radio = (page: Page, name: string) => page.getByRole('radio', { name });
/**
 * Starts and ends on the search screen, and leaves the typed text alone, so a test can change one
 * setting after another for the same words.
 */
async function choose(page: Page, choice: string) {
  await button(page, 'Paramètres de recherche').click();
  await radio(page, choice).click();
  await goBack(page);
}

/**
 * The route is polled because the screen changes some time after the click. The params are matched
 * in part: a route may hold more than those listed.
 */
async function expectOpens(page: Page, key: string, name: string, params: object) {
  await result(page, key).click();
  await expect.poll(() => currentRoute(page)).toMatchObject({ name, params });
  await goBack(page);
}

const scrollToEnd = (page: Page) =>
  page.getByTestId('search results').evaluate((list) => {
    // The browser cuts this down to the furthest position it can scroll to, which is the end of
    // the list.
    list.scrollTop = list.scrollHeight;
  });

test('one field finds each kind, and each result opens its screen', async ({ page, platform }) => {
  await start(page, platform);
  await openSearch(page);
  await expect(page.getByText(START)).toBeVisible();

  // The blanks around the name are deliberate: the logged query below has lost them.
  await field(page).fill('  Inès Caron ');
  const profile = { login: 'ines', type: 'ORG_PROFILE', entityId: '1', enableDiscussion: false };
  await expectOpens(page, 'PERSON-ines', 'Profile', profile);
  expect(await requestsTo(platform, '/search/all')).toEqual([
    { query: 'Inès Caron', page: 1, limit: 20, sort: 'score', modes: ['NO_CONCAT'] },
  ]);

  await field(page).fill('préparer son départ');
  await expect(result(page, 'ARTICLE-302')).toContainText(/\d\d\/\d\d\/\d{4} +• +lea.*Nivora/);
  await expectOpens(page, 'ARTICLE-302', 'Article', { articleId: 302, orgId: 1, type: 1 });

  await field(page).fill('bail type');
  // The wait is set up before the click, or a quick download could be over before anyone listens.
  const download = page.waitForEvent('download');
  await result(page, 'BOXRESOURCE-7001').click();
  expect((await download).suggestedFilename()).toBe('Bail type à Lisbonne.pdf');
  await goBack(page);

  // The bold marks and the empty line vanish in the result, which reads "Topinambours à donner".
  // With the comment that follows, this word has exactly two results.
  const truneId = await writeAs(platform, 'nora', '**Topinambours**\n\nà donner');
  const comment = await writeAs(platform, 'nora', 'Des topinambours !', { parent: truneId });
  await field(page).fill('topinambour');
  await expect(page.getByText('2 résultats')).toBeVisible();
  await expect(result(page, `MESSAGE-${truneId}`)).toContainText('Topinambours à donner');
  // A comment opens the thread of its parent, so both keys expect the same truneId.
  for (const key of [`MESSAGE-${truneId}`, `COMMENT-${comment}`]) {
    await expectOpens(page, key, 'Thread', { externalId: 'logement', truneId });
  }

  // Dispatched to the store inside the page, so the results must change without a new search. The
  // type is handed over as an argument because the page cannot see the variables of the test.
  const blockNora = (type: string) =>
    page.evaluate((type) => kelvaroStore.dispatch({ type, payload: { id: 'nora' } }), type);
  await blockNora('BLOCK_USER');
  await expect(result(page, `COMMENT-${comment}`)).toContainText('Vous avez bloqué');
  await expect(page.getByText('Des topinambours !')).toHaveCount(0);
  await blockNora('UNBLOCK_USER');
  await expect(result(page, `COMMENT-${comment}`)).toContainText('Des topinambours !');

  await field(page).fill('[[ ');
  await expect(results(page)).toHaveCount(4);
  await expect(results(page).filter({ hasText: '[[' })).toHaveCount(0);

  await field(page).fill('zzzz');
  await expect(page.getByText(NOTHING)).toBeVisible();
  await button(page, 'Effacer').click();
  await expect(page.getByText(START)).toBeVisible();

  // Neither blanks, nor two letters, nor what was found a moment ago is asked for.
  await platform.control('requests/clear', {});
  // Search is left and opened anew, so that the remembered answers have to outlive the screen that
  // fetched them.
  await goBack(page);
  await openSearch(page);
  // From here the page's timers move only with runFor. The ten seconds keep the target ahead of
  // the page's own clock, which cannot be set back.
  await page.clock.pauseAt(Date.now() + 10_000);
  for (const text of ['    ', 'zz']) {
    await field(page).fill(text);
    await page.clock.runFor(400);
    await expect(page.getByText(START)).toBeVisible();
  }
  await field(page).fill('topinambour');
  await page.clock.runFor(400);
  await expect(results(page)).toHaveCount(2);
  // Until the typing delay has run, the two results of the previous text stay; after 400 ms "zzzz"
  // replaces them with the message that nothing was found.
  await field(page).fill('zzzz');
  await expect(results(page)).toHaveCount(2);
  await page.clock.runFor(400);
  await expect(page.getByText(NOTHING)).toBeVisible();
  expect(await requestsTo(platform, '/search/all')).toEqual([]);
});

test('the settings change the search beneath, and say what is ruled out', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  await enterSphere(page, 'logement');
  await openSearch(page);
  await expect(button(page, 'Messages')).toBeVisible();
  await field(page).fill('lisbonne');

  // The choices add up, so the rows depend on their order. A key carries its kind only among all
  // categories: file 7001 is "BOXRESOURCE-7001" there and "7001" under "Fichiers". "Nivora"
  // likewise gives "PERSON-lea" at first, but "lea" once "Personnes" is set.
  const found: [choice: string, key: string][] = [
    ['Fichiers', '7001'],
    ['Toutes les catégories', 'BOXRESOURCE-7001'],
    ['Nivora', 'PERSON-lea'],
    ['Fichiers', '7001'],
    ['Messages', 'MESSAGE-'],
    ['Mes réseaux', 'MESSAGE-'],
    ['Fichiers', '7001'],
    ['Personnes', 'lea'],
    ['Nivora', 'lea'],
    ['Logement et déménagement', 'lea'],
  ];
  for (const [choice, key] of found) {
    await choose(page, choice);
    await expect(page.getByTestId(new RegExp(`^result ${key}`)).first()).toBeVisible();
  }
  await expectOpens(page, 'lea', 'Profile', { type: 'SPHERE_PROFILE', entityId: 'logement' });

  await button(page, 'Personnes').click();
  await expect(radio(page, 'Tout Nivora')).toHaveCount(0);
  // The exclusion works both ways: articles are ruled out while a sphere is searched, and the
  // sphere is ruled out once articles are chosen.
  await expect(radio(page, 'Articles')).toBeDisabled();
  await expect(button(page, 'Retour').locator('*').last()).toHaveCSS('color', 'rgb(129, 121, 151)');
  await radio(page, 'Nivora').click();
  await radio(page, 'Articles').click();
  await expect(radio(page, 'Articles')).toBeChecked();
  await expect(radio(page, 'Logement et déménagement')).toBeDisabled();
  await expect(page.getByText(/articles n.est pas disponible dans une sphère/)).toBeVisible();
  await goBack(page);
  await field(page).fill('aéroport');
  await expect(result(page, '305')).toBeVisible();
  await choose(page, 'Mes réseaux');
  await expect(result(page, '305')).toBeVisible();
});

test('pages come one at a time, and a failure says why', async ({ page, platform }) => {
  const path = '/search/all';
  const pagesAsked = async () =>
    ((await requestsTo(platform, path)) as { page: number }[]).map((body) => body.page);
  await start(page, platform);
  await openSearch(page);

  // The fault meets one request only, so the retry goes through.
  await platform.control('faults', { kind: 'refuse', path, message: 'error-no-permission' });
  await field(page).fill('quittance');
  await expect(button(page, 'Réessayer')).toBeVisible();
  await expect(page.getByText(NOTHING)).toHaveCount(0);
  await button(page, 'Réessayer').click();
  await expect(page.getByText(/^2.?000 résultats/)).toBeVisible();

  await platform.control('faults', { kind: 'refuse', path });
  await scrollToEnd(page);
  await button(page, 'Réessayer').click();
  await expect(button(page, 'Réessayer')).toHaveCount(0);
  // Each page was asked for twice, once refused and once retried. A third page would show here as
  // a request too many.
  await expect.poll(pagesAsked).toEqual([1, 1, 2, 2]);

  // These words are new to this test, so no remembered answer can stand in for the network. Once
  // back online, the result comes without a press on the retry button.
  await page.context().setOffline(true);
  await field(page).fill('bail type');
  await expect(button(page, 'Réessayer')).toBeVisible();
  await expect(page.getByText(NOTHING)).toHaveCount(0);
  await page.context().setOffline(false);
  await expect(result(page, 'BOXRESOURCE-7001')).toBeVisible();
});

test('a public platform is searched as a whole too, without another request', async ({
  page,
  platform,
}) => {
  // Has to be registered before start opens the page, as the script runs ahead of the app's own
  // code. It changes the existing env object in place.
  await page.addInitScript(() => {
    const env = globalThis.kelvaroTest?.env ?? {};
    Object.assign(env, { PUBLIC_API_URLS: env.API_BASIC_URL });
  });
  await start(page, platform);
  await openSearch(page);
  await field(page).fill('Inès Caron');
  await expect(result(page, 'PERSON-ines')).toBeVisible();
  await choose(page, 'Tout Nivora');
  await expect(button(page, 'Tout Nivora')).toBeVisible();
  await expectOpens(page, 'PERSON-ines', 'Profile', { login: 'ines', type: 'PUBLIC_PROFILE' });
  // The wider choice reuses the results already there: only the type of the profile they open
  // differs.
  expect(await requestsTo(platform, '/search/all')).toHaveLength(1);
});
