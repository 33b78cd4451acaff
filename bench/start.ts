import type { Browser, Page } from '@playwright/test';
import { signInAs } from '../e2e/session.ts';
import type { Platform } from '../local-platform/startPlatform.ts';
import type { Measure } from './measures';
import { median } from './median.ts';

const POSTS = 2000;
const ROUNDS = 25;

/** In milliseconds since the page was asked for, once a block of the home is drawn. */
async function timeToHome(page: Page): Promise<number> {
  const shown = await page.waitForFunction(
    () => document.querySelector('[aria-expanded]') && performance.now(),
  );
  return Number(await shown.jsonValue());
}

type Place = { platform: Platform; app: string; measures: string };

/** Opens the app as somebody who has used it before, with so many posts in its store. */
async function openApp(browser: Browser, { platform, app, measures }: Place, posts: number) {
  const page = await browser.newPage({ locale: 'fr-FR', viewport: { width: 412, height: 915 } });
  await signInAs(page, platform, 'lea');
  await page.goto(app);
  await timeToHome(page);
  await page.waitForLoadState('networkidle');

  const besideApp = `${app}/bench`;
  await page.route(besideApp, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.goto(besideApp);
  await page.addScriptTag({ path: measures });
  await page.evaluate((count) => savePosts(count), posts);
  await page.goto(app);
  return page;
}

async function reload(page: Page): Promise<number> {
  await page.bringToFront();
  await page.reload();
  return timeToHome(page);
}

/** How much longer a start takes with a full store. Reloaded in turns, a busy machine slows both. */
export async function measureStart(browser: Browser, place: Place): Promise<Measure> {
  const full = await openApp(browser, place, POSTS);
  const empty = await openApp(browser, place, 0);
  const ratios: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const expected = await reload(empty);
    ratios.push((await reload(full)) / expected);
  }
  const name = `from reload to the home with ${POSTS} posts in the store, against none`;
  return { name, value: median(ratios), budget: 1.3 };
}
