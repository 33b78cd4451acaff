/*
 * Compares the time from a reload to the home between four pages: the app without its features,
 * the app as new, with 2,000 posts, and after a simulated year. Each page is opened and signed in
 * once, and two of them get their stores filled from a blank page of the same origin. Every round
 * then reloads all four and keeps ratios rather than times, and the medians of these are reported.
 * The stores are checked at the end, since the times mean nothing if the records were dropped.
 */
import type { Browser, Page } from '@playwright/test';
import { signInAs } from '../e2e/session.ts';
import type { Platform } from '../local-platform/startPlatform.ts';
import { freePort } from '../scripts/commands.ts';
import { serve } from '../scripts/serve.ts';
import type { Measure } from './measures';
import { median } from './median.ts';

const POSTS = 2000;
const ROUNDS = 25;

declare global {
  /** In milliseconds since the page was asked for. */
  var homeShownAt: number | undefined;
}

/** Notes the end of the first frame that holds a block of the home. */
function watchForHome() {
  // A frame's callbacks run before it is painted. The message posted from here is handled as a
  // later task, so the time noted includes the drawing of that frame.
  const look = () => {
    if (!document.querySelector('[aria-expanded]')) return void requestAnimationFrame(look);
    const painted = new MessageChannel();
    painted.port1.onmessage = () => Object.assign(globalThis, { homeShownAt: performance.now() });
    painted.port2.postMessage(null);
  };
  requestAnimationFrame(look);
}

/**
 * Waits until the time is noted. Each load starts with a new global object, so the time of an
 * earlier load can't be read here.
 */
async function timeToHome(page: Page): Promise<number> {
  return Number(await (await page.waitForFunction(() => globalThis.homeShownAt)).jsonValue());
}

/** Opens the app as somebody who has used it before. */
async function openApp(browser: Browser, platform: Platform, app: string) {
  const page = await browser.newPage({ locale: 'fr-FR', viewport: { width: 412, height: 915 } });
  // Has to come before `goto`. The script then runs ahead of the page's own scripts, at this load
  // and at each reload.
  await page.addInitScript(watchForHome);
  await signInAs(page, platform, 'lea');
  await page.goto(app);
  await timeToHome(page);
  // The account must have reached the storage before the page is left, or the next load might not
  // start as a signed-in one.
  await page.waitForFunction(() => localStorage.getItem('store:account'));
  return page;
}

/** Runs `save` beside the app, with the code of `measures`. */
async function fillStore(page: Page, measures: string, save: (count: number) => unknown) {
  // The blank page has the app's origin, and so its `localStorage`, while the app itself isn't
  // running there. The browser answers the request itself, so the server needs no such page.
  const app = page.url();
  const besideApp = new URL('/bench', app).href;
  await page.route(besideApp, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.goto(besideApp);
  await page.addScriptTag({ path: measures });
  // `evaluate` waits for a promise that `save` returns, so a whole year is written before the app
  // opens again.
  await page.evaluate(save, POSTS);
  await page.unroute(besideApp);
  await page.goto(app);
}

async function reload(page: Page): Promise<number> {
  // Browsers slow down or halt animation frames in pages that are hidden, and `watchForHome`
  // depends on them.
  await page.bringToFront();
  await page.reload();
  return timeToHome(page);
}

/** A store that has lost its records starts fast, and proves nothing. */
async function checkSaved(page: Page, table: string, expected: number) {
  // The slash that ends the prefix keeps out tables whose names merely begin with the same
  // letters.
  const count = await page.evaluate(
    (prefix) => Object.keys(localStorage).filter((key) => key.startsWith(prefix)).length,
    `store:${table}/`,
  );
  if (count < expected) throw new Error(`Only ${count} of ${expected} ${table} were kept`);
}

/** `bareFolder` holds the app without its features. */
type Builds = { platform: Platform; folder: string; bareFolder: string; measures: string };

/** What the features and a full store cost at a start. Reloaded in turns, a busy machine slows all. */
export async function measureStart(browser: Browser, builds: Builds): Promise<Measure[]> {
  const { platform, folder, bareFolder, measures } = builds;
  const port = await freePort();
  const server = await serve(folder, port);
  const barePort = await freePort();
  const bareServer = await serve(bareFolder, barePort);
  const open = (at: number) => openApp(browser, platform, `http://localhost:${at}`);
  // `browser.newPage` gives each page a context of its own. The three pages on the same port
  // therefore don't share their storage, and can be filled differently.
  const [bare, fresh, full, old] = [
    await open(barePort),
    await open(port),
    await open(port),
    await open(port),
  ];
  await fillStore(full, measures, (count) => savePosts(count));
  await fillStore(old, measures, () => saveAYear());

  const ratios: Record<'features' | 'full' | 'old', number[]> = { features: [], full: [], old: [] };
  // The first day's time is compared with the bare app, and is itself the base for the two filled
  // stores. With 400 ms bare, 460 ms fresh and 575 ms full, the round adds 1.15 to `features` and
  // 1.25 to `full`.
  for (let round = 0; round < ROUNDS; round += 1) {
    const withoutFeatures = await reload(bare);
    const firstDay = await reload(fresh);
    ratios.features.push(firstDay / withoutFeatures);
    ratios.full.push((await reload(full)) / firstDay);
    ratios.old.push((await reload(old)) / firstDay);
  }
  // Checked after the rounds, so records that were lost during the reloads are noticed too.
  await checkSaved(full, 'trunes', POSTS);
  await checkSaved(old, 'trunes', POSTS);
  await checkSaved(old, 'comments', 2 * POSTS);
  await Promise.all([bare, fresh, full, old].map((page) => page.close()));
  server.close();
  bareServer.close();

  return [
    {
      name: 'from reload to the home, against the app without its features',
      value: median(ratios.features),
      budget: 1.2,
    },
    {
      name: 'from reload to the home with 2,000 posts in the store, against none',
      value: median(ratios.full),
      budget: 1.3,
    },
    {
      name: 'from reload to the home after 50,000 posts and comments, against the first day',
      value: median(ratios.old),
      budget: 1.3,
    },
  ];
}
