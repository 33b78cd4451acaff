/*
 * Drives the feeds of spheres as one signed-in reader while other people act through the
 * platform's control calls. A post, reaction, removal or fault is set up on the platform's side,
 * the app learns of it by a live event or by loading again, and then the cards, the store and the
 * recorded requests must agree. Where a test relies on live events it waits with listens first,
 * since an event sent before the app subscribes could be missed. Offline spells and injected
 * faults check what is retried, kept or shown once.
 */
import type { Page, Route } from '@playwright/test';
import { button, expect, type Platform, requestsTo, setVisibility, test } from './app.ts';
import { card, cards, listens, scrollToPost } from './posts.ts';
import { start } from './session.ts';
import { currentRoute, enterSphere } from './stacks.ts';
import { writeAs } from './threads.ts';

const OFFLINE = 'Votre appareil est hors-ligne.';
const FLUX = '/v1.1/spheres/cafe/flux';
/** The posts of the long feed, from its newest. */
const cafe = (place: number) => 109_901 - (place - 1) * 100;

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().account.totalNews))
    .toBeGreaterThan(0);
  await listens(platform, 'person-lea');
});

async function choose(page: Page, text: string, entry: string) {
  await card(page, text).getByRole('button', { name: 'Plus d’options' }).click();
  await button(page, entry).click();
}

/**
 * Reads from the platform's log which post each request for the long feed went on from. A first
 * page carries no last_message_id and counts as 0, so [0, 109101] means the top and then what is
 * older than cafe(9).
 */
async function anchors({ control }: Platform) {
  const requests = (await control('requests')) as {
    path: string;
    query: { last_message_id?: string };
  }[];
  return requests
    .filter(({ path }) => path === FLUX)
    .map(({ query }) => Number(query.last_message_id ?? 0));
}

/**
 * Returns when the app itself has noticed: the banner must appear or go within 20 seconds. Acting
 * sooner would test an app that still believes in its former state.
 */
async function setOffline(page: Page, isOffline: boolean) {
  await page.context().setOffline(isOffline);
  await expect(page.getByText(OFFLINE).last()).toBeVisible({ visible: isOffline, timeout: 20_000 });
}

async function compose(page: Page, text: string) {
  await button(page, 'Nouveau message').click();
  await page.getByRole('textbox').fill(text);
  await button(page, 'Envoyer').click();
}

test('older posts come page by page, past a removal, a refusal and a tunnel', async ({
  page,
  platform,
}) => {
  await enterSphere(page, 'cafe');
  await listens(platform, 'sphere-cafe');
  await expect(page.getByTestId(`post ${cafe(1)}`)).toBeVisible();
  await platform.control('as/nora/trune/delete', { trune_id: cafe(10) });
  // The removal has to reach the store before the scroll. Otherwise cafe(10) = 109001 could still
  // be the oldest post held, and the next page would be asked from it instead of from cafe(9) =
  // 109101.
  await page.waitForFunction((id) => !kelvaroStore.getState().trunes.byId[id], cafe(10));
  await scrollToPost(page, cafe(12));
  expect(await anchors(platform)).toEqual([0, cafe(9)]);

  // The refused page is asked for twice from the same post, cafe(20) = 108001: once in vain, once
  // by the button. The retry neither skips a page nor starts over.
  await platform.control('faults', { kind: 'refuse', path: FLUX, message: 'default' });
  await scrollToPost(page, cafe(20));
  await button(page, 'Réessayer').click();
  await scrollToPost(page, cafe(22));
  expect(await anchors(platform)).toEqual([0, cafe(9), cafe(20), cafe(20)]);

  await setOffline(page, true);
  await scrollToPost(page, cafe(30));
  await expect(button(page, 'Réessayer')).toBeVisible({ timeout: 20_000 });
  await setOffline(page, false);
  await scrollToPost(page, cafe(32));
  // The four earlier requests are cut off. After the tunnel the feed starts again from its top,
  // ten posts a page: without the removed cafe(10) the first page ends at cafe(11), the next ones
  // at cafe(21) and cafe(31).
  expect((await anchors(platform)).slice(4)).toEqual([0, cafe(11), cafe(21), cafe(31)]);

  // Further down, a new post leaves the reader where they are; one's own is shown.
  const placeInList = () =>
    page.getByTestId(`post ${cafe(32)}`).evaluate((post) => {
      const list = post.closest('[data-testid="feed"]') as Element;
      return post.getBoundingClientRect().top - list.getBoundingClientRect().top;
    });
  const place = await placeInList();
  const id = await writeAs(platform, 'kofi', 'Du nouveau', { sphere_id: 'cafe' });
  await page.waitForFunction((id) => kelvaroStore.getState().trunes.byId[id], id);
  await expect.poll(async () => Math.abs((await placeInList()) - place)).toBeLessThan(2);
  await compose(page, 'Me revoici');
  await expect(card(page, 'Me revoici')).toBeInViewport();
});

test('the newest posts come after a lost first page, and after an absence under a dialog', async ({
  page,
  platform,
}) => {
  const write = (string: string) => writeAs(platform, 'nora', string, { sphere_id: 'potager' });
  await write('Les radis sortent');
  await enterSphere(page, 'potager');
  await expect(card(page, 'radis')).toBeVisible();
  await page.evaluate(() => kelvaroNavigation.goBack());
  await expect(cards(page)).toHaveCount(0);

  await write('Les fraises aussi');
  // The fault outlasts repeated attempts, up to 99, so the button stays until faults/clear.
  // Pressing it must then bring the post written while the feed was closed.
  await platform.control('faults', {
    kind: 'status',
    path: '/v1.1/spheres/potager/flux',
    times: 99,
  });
  await enterSphere(page, 'potager');
  await expect(button(page, 'Réessayer')).toBeVisible();
  await platform.control('faults/clear', {});
  await button(page, 'Réessayer').click();
  await expect(card(page, 'fraises')).toBeVisible();

  await card(page, 'fraises').getByRole('button', { name: 'Plus d’options' }).click();
  // The post written while the page is hidden can't be fetched by itself, so the feed has to bring
  // it, even though a menu was open when the page came back.
  await page.route('**/v1.1/messages/*', (route) => route.abort());
  await setVisibility(page, 'hidden');
  await write('Et les tomates');
  await setVisibility(page, 'visible');
  await page.keyboard.press('Escape');
  await expect(card(page, 'tomates')).toBeVisible();
});

test('a post that a newer one pushes off the screen is not read', async ({ page, platform }) => {
  const write = (string: string) => writeAs(platform, 'nora', string, { sphere_id: 'potager' });
  await enterSphere(page, 'potager');
  await listens(platform, 'sphere-potager');
  // In a hidden page a post stays unread although it is fully on the screen. The long post then
  // pushes it out, so on return that one alone is reported.
  await setVisibility(page, 'hidden');
  await write('Les radis sortent');
  await expect(card(page, 'radis')).toBeInViewport({ ratio: 1 });
  const long = await write('Un rang de plus\n'.repeat(20));
  await expect(card(page, 'radis')).not.toBeInViewport();
  await setVisibility(page, 'visible');
  await expect.poll(() => requestsTo(platform, '/trune/read')).not.toEqual([]);
  // The first request may be followed by another. Once the outbox is empty, a wrongly read first
  // post would show in the comparison below.
  await page.waitForFunction(() => kelvaroStore.getState().offline.outbox.length === 0);
  expect(await requestsTo(platform, '/trune/read')).toEqual([
    { sphere_id: 'potager', trune_id: long },
  ]);
});

test('what others post, comment, like and delete shows at once', async ({ page, platform }) => {
  await enterSphere(page, 'potager');
  await expect(page.getByText('Début du fil de discussion')).toBeVisible();
  await listens(platform, 'sphere-potager');
  const first = await writeAs(platform, 'nora', 'Les radis sortent', { sphere_id: 'potager' });
  const radishes = card(page, 'Les radis sortent');
  await expect(radishes).toBeInViewport();
  await listens(platform, `talk-${first}`);

  const comment = await writeAs(platform, 'paul', 'Déjà !', {
    sphere_id: 'potager',
    parent: first,
  });
  await expect(radishes.getByText('1 commentaire')).toBeVisible();
  await platform.control(`as/paul/messages/${first}/reactions`, { type: 'DISLIKE' });
  await expect(button(page, 'Réactions : 1')).toBeVisible();
  await platform.control('as/paul/trune/delete', { trune_id: comment });
  await expect(radishes.getByText('1 commentaire')).toBeHidden();
  await writeAs(platform, 'lea', 'Bravo', { sphere_id: 'potager', parent: first });
  await expect(radishes.getByText('1 commentaire')).toBeVisible();
  await expect(radishes.getByRole('img', { name: 'Non lu' })).toHaveCount(0);

  await radishes.getByRole('button', { name: "J'aime" }).click();
  // What was done through the control is not in this list: Paul's DISLIKE is missing, and the one
  // entry is the reader's own press.
  await expect
    .poll(() => requestsTo(platform, `/messages/${first}/reactions`))
    .toEqual([{ type: 'LIKE' }]);
  // With the list of reactions refused, the sheet offers a retry. The 2 on the button is Paul's
  // dislike plus the reader's like, so both names must be listed afterwards.
  await platform.control('faults', {
    kind: 'refuse',
    path: `/messages/${first}/reactions`,
    message: 'default',
    times: 3,
  });
  await button(page, 'Réactions : 2').click();
  await button(page, 'Réessayer').first().click();
  await expect(page.getByText('@paul').first()).toBeVisible();
  await expect(page.getByText('@lea').first()).toBeVisible();
  await page.keyboard.press('Escape');

  await radishes.getByRole('button', { name: 'Commenter' }).click();
  expect(await currentRoute(page)).toMatchObject({
    name: 'Thread',
    params: { truneId: first, autoFocus: true },
  });
  await page.evaluate(() => kelvaroNavigation.goBack());

  await writeAs(platform, 'paul', 'Qui arrose ce soir ?', { sphere_id: 'potager' });
  await expect(card(page, 'Qui arrose')).toBeInViewport({ ratio: 1 });
  await platform.control('as/nora/trune/delete', { trune_id: first });
  await expect(radishes).toHaveCount(0);
});

test('who reacted is listed afresh, whatever came after the sheet was closed', async ({
  page,
  platform,
}) => {
  const id = await writeAs(platform, 'nora', 'Des radis', { sphere_id: 'potager' });
  const path = `/messages/${id}/reactions`;
  await platform.control(`as/paul${path}`, { type: 'LIKE' });
  await enterSphere(page, 'potager');
  // The requests stay unanswered until the sheet is closed, so their answer arrives when nobody
  // looks at it any more.
  const held: Route[] = [];
  await page.route(`**${path}?*`, (route) => void held.push(route));
  await button(page, 'Réactions : 1').click();
  await expect.poll(() => held.length).toBeGreaterThan(0);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  for (const route of held) await route.continue();
  await page.unroute(`**${path}?*`);
  // The late answer must be stored before the reactions change; otherwise no outdated list would
  // be there when the sheet reopens, and the test would prove nothing.
  await page.waitForFunction((id) => kelvaroStore.getState().reactions[id], id);

  // PUT changes Paul's reaction instead of adding one, so with Nora's the button shows 2, and
  // nothing of the earlier LIKE may be left.
  await platform.control(`as/paul${path}`, { type: 'DISLIKE' }, 'PUT');
  await platform.control(`as/nora${path}`, { type: 'DISLIKE' });
  await button(page, 'Réactions : 2').click();
  await expect(page.getByRole('dialog').getByText('@nora').first()).toBeVisible();
  const listed = await page.evaluate((id) => kelvaroStore.getState().reactions[id]?.data, id);
  expect(listed?.map(({ type }) => type)).toEqual(['DISLIKE', 'DISLIKE']);
});

test('reading, marking as unread and a removal move every count together', async ({
  page,
  platform,
}) => {
  const counts = () =>
    page.evaluate(() => {
      const { spheres, account } = kelvaroStore.getState();
      return { news: spheres.byId.logement?.news ?? 0, total: account.totalNews };
    });
  const start = await counts();
  // Here count is how many fewer are unread than at the start of the test, not since the last
  // call. Sphere and account must fall by the same number.
  const expectRead = async (count: number) => {
    const news = start.news - count;
    await expect.poll(counts).toEqual({ news, total: start.total - count });
    // The number may stand only among non-digits: with 2 left the pattern rejects 12. With 0 left
    // it holds no number, so no digit may remain on the tab.
    await expect(page.getByRole('tab', { name: /Messages/ })).toHaveText(
      new RegExp(`^\\D*${news || ''}\\D*$`),
    );
  };
  const dot = (text: string) => card(page, text).getByRole('img', { name: 'Non lu' });

  await enterSphere(page, 'logement');
  await expectRead(1);
  await expect(dot('Deux pièces')).toHaveCount(0);
  await choose(page, 'Deux pièces', 'Marquer comme non lu');
  await expectRead(0);
  // A second trip through the menu leaves the post in view, yet it must stay unread: what was
  // marked by hand is not read again just by being seen.
  await choose(page, 'Deux pièces', 'Copier dans le presse-papiers');
  await expect(dot('Deux pièces')).toBeVisible();

  const { result } = (await platform.control('as/lea/v1.1/spheres/logement/flux')) as {
    result: { messages: { id: number }[] };
  };
  const [flat, plumber] = result.messages.map(({ id }) => id);
  await setOffline(page, true);
  const read = await scrollToPost(page, plumber ?? 0);
  await read.evaluate((post) => post.scrollIntoView({ block: 'center' }));
  // Offline the counts fall at once while the request waits. Back online the log holds two: the
  // read of the first visit and this one.
  await expectRead(1);
  await setOffline(page, false);
  await expect.poll(async () => (await requestsTo(platform, '/trune/read')).length).toBe(2);
  await listens(platform, 'sphere-logement');
  await page.getByRole('tab', { name: /Messages/ }).click();
  await expect(button(page, /Écrire un message/)).toBeInViewport();
  // Removing an unread post lowers the counts just as reading does, which makes two with the one
  // read offline.
  await platform.control('as/kofi/trune/delete', { trune_id: flat });
  await expectRead(2);

  await page.getByRole('heading', { name: 'Logement et déménagement' }).last().click();
  await button(page, 'Tout marquer comme lu').click();
  await expectRead(start.news);
  await expect(page.getByRole('img', { name: 'Non lu' })).toHaveCount(0);
  await expect
    .poll(() => requestsTo(platform, '/person/read_messages'))
    .toEqual([{ sphere_id: 'logement' }]);
});

test('one’s own post waits, arrives once or says that it failed', async ({ page, platform }) => {
  await enterSphere(page, 'potager');
  await expect(page.getByText('Début du fil de discussion')).toBeVisible();
  await setOffline(page, true);
  await compose(page, 'Écrit dans le tunnel');
  await expect(card(page, 'tunnel').getByText(/En attente du réseau/)).toBeVisible();
  // A pending post has no menu yet. The like button is the sign, here and below, that the platform
  // has taken it.
  await expect(button(page, 'Plus d’options')).toHaveCount(0);
  await setOffline(page, false);
  await expect(card(page, 'tunnel').getByRole('button', { name: "J'aime" })).toBeVisible();

  await listens(platform, 'sphere-potager');
  await platform.control('faults', { kind: 'late', path: '/trune/write', delay: 3000 });
  await compose(page, 'Réponse tardive');
  await expect.poll(async () => (await requestsTo(platform, '/trune/write')).length).toBe(2);
  await writeAs(platform, 'paul', 'Juste après', { sphere_id: 'potager' });
  await expect(card(page, 'Juste après')).toBeVisible();
  // Counted once without waiting, since a retrying check would let a duplicate pass that
  // disappears a moment later.
  expect(await card(page, 'Réponse tardive').count()).toBe(1);
  await expect(card(page, 'Réponse tardive').getByRole('button', { name: "J'aime" })).toBeVisible();

  // The platform has it, and says only that: no live event brings it either.
  await page.route(
    '**/trune/write',
    async (route) => {
      // The post really reaches the platform; just the answer is swapped for an error.
      await route.fetch();
      await route.fulfill({
        json: { error: { code: 1, message: 'TRANSACTION_ALREADY_DONE' } },
        headers: { 'Access-Control-Allow-Origin': '*' },
      });
    },
    { times: 1 },
  );
  await page.route('**/v1.1/messages/*', (route) => route.abort());
  await compose(page, 'Réponse perdue');
  await expect(card(page, 'Réponse perdue').getByRole('button', { name: "J'aime" })).toBeVisible();
  await expect(card(page, 'Réponse perdue')).toHaveCount(1);

  await page.route('**/trune/write', (route) =>
    route.fulfill({
      json: { result: { trune_id: -1 } },
      headers: { 'Access-Control-Allow-Origin': '*' },
    }),
  );
  await compose(page, 'Refusé');
  await expect(card(page, 'Refusé').getByText("L'envoi a échoué")).toBeVisible();
  // A failed post outlives the closing of the feed and a fresh load. Pressing it gives its text
  // back to the composer.
  await page.evaluate(() => kelvaroNavigation.goBack());
  await writeAs(platform, 'nora', 'Pendant ce temps', { sphere_id: 'potager' });
  await enterSphere(page, 'potager');
  await expect(card(page, 'Pendant ce temps')).toBeVisible();
  await page.getByText('Refusé').click();
  await expect(page.getByRole('textbox')).toHaveValue('Refusé');
  await page.evaluate(() => kelvaroNavigation.goBack());
  await choose(page, 'Refusé', 'Supprimer');
  await expect(card(page, 'Refusé')).toHaveCount(0);
});

test('a post deleted far down leaves the reader where they are', async ({ page, platform }) => {
  const write = (login: string, string: string) =>
    writeAs(platform, login, string, { sphere_id: 'cafe' });
  const own = await write('lea', 'Le mien');
  // Eight posts of over 600 characters each lie above the reader's own. Number 0, the oldest of
  // them, is its direct neighbour and must be in view after the removal.
  for (let count = 0; count < 8; count += 1)
    await write('nora', `Au-dessus ${count} ${'bla '.repeat(150)}`);
  await enterSphere(page, 'cafe');
  await scrollToPost(page, own);
  await choose(page, 'Le mien', 'Supprimer');
  await expect(card(page, 'Le mien')).toHaveCount(0);
  // The next check passes at its first success, so the pause gives a late jump time to happen
  // before it.
  await page.waitForTimeout(500);
  await expect(card(page, 'Au-dessus 0')).toBeInViewport();
});
