import type { Browser, Page } from '@playwright/test';
import { signInAs } from '../e2e/session.ts';
import type { Platform } from '../local-platform/startPlatform.ts';
import { median } from './median.ts';

/** A test build of the app, and the platform that it speaks with. */
export type Stage = { browser: Browser; platform: Platform; app: string };

/** The CSS selectors of a list's scrolling element and of its rows, each of which has its own `testID`. */
export type List = { scroller: string; row: string };

type Fiber = {
  flags: number;
  stateNode: unknown;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
};

declare global {
  /** While it is set, the first element of each component that React runs is added to it. */
  var drawnElements: Set<Element> | undefined;
  /** How many components have run meanwhile. */
  var componentsRun: number;
}

/** Listens where React's developer tools do, so that no screen has to count for the bench. */
function watchReact() {
  const HAS_RUN = 1;
  const elementOf = (fiber: Fiber | null): Element | null =>
    fiber && (fiber.stateNode instanceof Element ? fiber.stateNode : elementOf(fiber.child));
  const visit = (fiber: Fiber) => {
    const element = fiber.flags & HAS_RUN && elementOf(fiber);
    if (element) {
      globalThis.drawnElements?.add(element);
      globalThis.componentsRun += 1;
    }
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  };
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_: number, root: { current: Fiber }) =>
        globalThis.drawnElements && visit(root.current),
    },
  });
}

/** The app at phone size, on that person's home. */
export async function openApp({ browser, platform, app }: Stage, login = 'lea'): Promise<Page> {
  const page = await browser.newPage({ locale: 'fr-FR', viewport: { width: 412, height: 915 } });
  await page.addInitScript(
    (env) => Object.assign(globalThis, { kelvaroTest: { env } }),
    platform.env,
  );
  await page.addInitScript(watchReact);
  await signInAs(page, platform, login);
  await page.goto(app);
  await page.locator('[aria-expanded]').first().waitFor();
  return page;
}

/** Waits until nothing has been drawn for a while. */
export async function settle(page: Page) {
  await page.evaluate(async () => {
    const counted = globalThis.drawnElements;
    for (let round = 0; round < 30; round += 1) {
      const drawn = new Set<Element>();
      globalThis.drawnElements = drawn;
      await new Promise((resolve) => setTimeout(resolve, 400));
      for (const element of drawn) counted?.add(element);
      if (drawn.size === 0) break;
    }
    globalThis.drawnElements = counted;
  });
}

/** Has React's work counted from the action on, until nothing more is drawn. */
async function countFrom(page: Page, action: () => Promise<unknown>) {
  // A row that has just come into view is still to be marked as read.
  await page.waitForTimeout(1200);
  await settle(page);
  await page.evaluate(() => {
    globalThis.drawnElements = new Set();
    globalThis.componentsRun = 0;
  });
  await action();
  await settle(page);
}

/**
 * In how many rows anything is drawn again after the action. Those that it brings into the list are new.
 * An action that draws none proves nothing: `expectsNone` is for a list whose rows another measure has
 * just seen drawn.
 */
export async function countRowsDrawn(
  page: Page,
  { row }: List,
  action: () => Promise<unknown>,
  { expectsNone = false } = {},
) {
  let held: (string | null)[] = [];
  await countFrom(page, async () => {
    held = await page
      .locator(row)
      .evaluateAll((rows) => rows.map((each) => each.getAttribute('data-testid')));
    await action();
  });
  const drawn = await page.evaluate((selector) => {
    const rows = [...(globalThis.drawnElements ?? [])].flatMap(
      (each) => each.closest(selector) ?? [],
    );
    globalThis.drawnElements = undefined;
    return [...new Set(rows)].map((each) => each.getAttribute('data-testid'));
  }, row);
  const count = drawn.filter((id) => held.includes(id)).length;
  if (count === 0 && !expectsNone) throw new Error(`The action drew no ${row}`);
  return count;
}

/** How many components of the whole app run because of the action. */
export async function countComponentsRun(page: Page, action: () => Promise<unknown>) {
  await countFrom(page, action);
  return page.evaluate(() => {
    globalThis.drawnElements = undefined;
    return globalThis.componentsRun;
  });
}

const LATE = 33;

/** Scrolls by `step` points a frame until so many rows have passed. Gives the late frames, in percent. */
export async function scrollThrough(page: Page, list: List, rows: number, step = 60) {
  await page.bringToFront();
  const frames = await page.evaluate(
    async ({ scroller, row, rows, step }) => {
      const seen = new Set<string | null>();
      const durations: number[] = [];
      const element = document.querySelector(scroller) as Element;
      let before = await new Promise(requestAnimationFrame);
      let lastNew = before;
      while (seen.size < rows) {
        element.scrollTop += step;
        const now = await new Promise(requestAnimationFrame);
        durations.push(now - before);
        before = now;
        const count = seen.size;
        for (const each of element.querySelectorAll(row))
          seen.add(each.getAttribute('data-testid'));
        if (seen.size > count) lastNew = now;
        if (now - lastNew > 10_000) throw new Error(`The list ends after ${seen.size} rows`);
      }
      return durations;
    },
    { ...list, rows, step },
  );
  return (100 * frames.filter((duration) => duration > LATE).length) / frames.length;
}

/** Jumps to the list's end again and again, until the store holds enough. `isFull` runs in the page. */
export async function fill(page: Page, { scroller }: List, isFull: () => boolean) {
  const deadline = Date.now() + 180_000;
  await page.bringToFront();
  while (!(await page.evaluate(isFull))) {
    if (Date.now() > deadline) throw new Error(`${scroller} does not fill`);
    await page.locator(scroller).evaluate(async (element) => {
      element.scrollTop = element.scrollHeight;
      await new Promise(requestAnimationFrame);
    });
  }
}

type Route = [name: string, params: object];

/** From the order to open a route until its first row is on the screen; it is closed again. */
async function timeOpening(page: Page, { row }: List, route: Route) {
  await page.bringToFront();
  const time = await page.evaluate(
    async ([selector, [name, params]]) => {
      const began = performance.now();
      kelvaroNavigation.navigate(name, params);
      const isShown = (each: Element) => each.checkVisibility({ opacityProperty: true });
      while (![...document.querySelectorAll(selector)].some(isShown))
        await new Promise(requestAnimationFrame);
      await new Promise((resolve) => setTimeout(resolve));
      return performance.now() - began;
    },
    [row, route] as const,
  );
  await settle(page);
  await page.evaluate(() => kelvaroNavigation.goBack());
  await settle(page);
  return time;
}

const ROUNDS = 11;

/** How much longer the first takes to open than the second. Opened in turns, a busy machine slows both. */
export async function compareOpening(list: List, long: [Page, Route], short: [Page, Route]) {
  const ratios: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const expected = await timeOpening(short[0], list, short[1]);
    ratios.push((await timeOpening(long[0], list, long[1])) / expected);
  }
  return median(ratios);
}
