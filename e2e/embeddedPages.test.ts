import type { Page } from '@playwright/test';
import { pageAround } from '../core/device/players/framedPage';
import { button, expect, type Platform, test } from './app.ts';
import { start } from './session.ts';
import { enterSphere, goBack, openRoute } from './stacks.ts';
import { openThread, writeAs } from './threads.ts';

const FILM = 'https://films.test/1?a&b=">';

/** As a phone's web view loads it. */
async function openOnPhone(page: Page, film: string, embedder = 'https://platform.test/root') {
  const { html, baseUrl } = pageAround(film, embedder);
  await page.route(baseUrl, (route) => route.fulfill({ contentType: 'text/html', body: html }));
  await page.goto(baseUrl);
}

async function openInPost(page: Page, platform: Platform) {
  const string = `<iframe src="${FILM.replace('"', '&quot;')}">x</iframe>`;
  await platform.control('as/sam/trune/write', { string, sphere_id: 'workshop' });
  await start(page, platform);
  await enterSphere(page, 'workshop');
}

for (const [where, open] of [
  ['a phone', (page: Page) => openOnPhone(page, FILM)],
  ['a browser', openInPost],
] as const) {
  test(`on ${where} an embedded film plays, and can neither ask, film nor lead away`, async ({
    page,
    platform,
  }) => {
    const escapes: string[] = [];
    page.on('dialog', (dialog) => {
      escapes.push(dialog.message());
      dialog.dismiss();
    });
    page.on('download', () => escapes.push('download'));
    await page.route(/films\.test/, (route) =>
      route.fulfill({ contentType: 'text/html', body: '<a href="/file" download>x</a>' }),
    );
    await open(page, platform);
    const address = page.url();
    await expect.poll(() => page.frames().length).toBe(2);
    const film = page.frames()[1];
    await film?.waitForURL(/films/);
    const seen = await film?.evaluate(() => {
      const password = prompt('Your password?');
      document.querySelector('a')?.click();
      try {
        if (top) top.location.href = '/away';
      } catch {}
      const { featurePolicy } = document as unknown as {
        featurePolicy: { allowsFeature: (name: string) => boolean };
      };
      return {
        address: location.href,
        // Without one of its own it would have no storage, and players need theirs.
        origin,
        referrer: document.referrer,
        password,
        features: ['camera', 'microphone', 'geolocation', 'fullscreen'].filter((name) =>
          featurePolicy.allowsFeature(name),
        ),
      };
    });
    expect(seen).toEqual({
      address: new URL(FILM).href,
      origin: 'https://films.test',
      referrer: `${new URL(address).origin}/`,
      password: null,
      features: ['fullscreen'],
    });
    await page.waitForTimeout(300);
    expect(escapes).toEqual([]);
    expect(page.url()).toBe(address);
  });
}

test('an embedded film starts at a press while its page still loads something', async ({
  page,
  platform,
}) => {
  const body = `<button onclick="textContent = 'Playing'">Play</button><img src="/late">`;
  await page.route(/films\.test/, (route) =>
    route.request().url().endsWith('/late')
      ? undefined
      : route.fulfill({ contentType: 'text/html', body }),
  );
  await openInPost(page, platform);
  const film = page.frameLocator('iframe');
  await button(film, 'Play').click();
  await expect(button(film, 'Playing')).toBeVisible();
});

test("a page of the embedder's own host can't take its frame away", async ({ page }) => {
  await page.route(/platform\.test/, (route) => route.fulfill({ body: '' }));
  for (const own of ['platform.test', 'PLATFORM.test:443', 'films.test:1@platform.test']) {
    await openOnPhone(page, `https://${own}/file`);
    expect(await page.frames()[1]?.evaluate(() => origin)).toBe('null');
  }
});

test('of a thread full of embedded pages some load, and the others at a press', async ({
  page,
  platform,
}) => {
  const pages = '<iframe src="https://films.test/1" height="20">x</iframe>'.repeat(5);
  const parent = await writeAs(platform, 'nora', pages);
  for (const _ of [1, 2, 3]) await writeAs(platform, 'nora', pages, { parent });
  await page.route(/films\.test/, (route) => route.fulfill({ body: '' }));
  await start(page, platform);
  await openThread(page, parent);
  const waiting = button(page, /films\.test/);
  await expect(waiting).toHaveCount(12);
  await waiting.first().click();
  const loaded = page.locator('iframe');
  await expect(loaded).toHaveCount(9);
  expect(await loaded.first().evaluate(({ clientHeight }) => clientHeight)).toBe(20);
  await openRoute(page, 'Profile', { login: 'nora' });
  await expect(loaded).toHaveCount(0);
  await page.route(/films\.test/, () => undefined);
  await goBack(page);
  await expect(loaded).toHaveCount(9);
  await expect(page.getByRole('progressbar')).toHaveCount(9);
});
