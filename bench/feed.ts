import type { Page } from '@playwright/test';
import { feed } from '../e2e/stacks.ts';
import {
  compareOpening,
  countRowsDrawn,
  fill,
  openApp,
  type Stage,
  scrollThrough,
  settle,
} from './lists.ts';
import type { Measure } from './measures';

const FEED = { scroller: '[data-testid="feed"]', row: '[data-testid^="post "]' };
const CAFE: [string, object] = ['Online', { ...feed('cafe'), routeKey: 'cafe' }];
const NEWEST = 109_901;

async function openCafe(page: Page) {
  await page.evaluate((route) => kelvaroNavigation.navigate(...route), CAFE);
  await page.locator(FEED.row).first().waitFor();
  await settle(page);
}

const goBack = (page: Page) => page.evaluate(() => kelvaroNavigation.goBack());

const countConversions = (page: Page) =>
  page.evaluate(() => Number(Reflect.get(globalThis, 'kelvaroTextConversions')));

export async function measureFeed(stage: Stage): Promise<Measure[]> {
  const long = await openApp(stage);
  await openCafe(long);
  const lateFrames = await scrollThrough(long, FEED, 300);

  await settle(long);
  const before = await countConversions(long);
  await scrollThrough(long, FEED, 50, -60);
  const conversions = (await countConversions(long)) - before;

  await fill(
    long,
    FEED,
    () => Number(kelvaroStore.getState().spheres.byId.cafe?.trunes.length) >= 1000,
  );
  await goBack(long);
  await openCafe(long);
  const rows = await countRowsDrawn(long, FEED, () =>
    stage.platform.control(`as/paul/messages/${NEWEST}/reactions`, { type: 'DISLIKE' }),
  );
  await goBack(long);

  const short = await openApp(stage);
  await openCafe(short);
  await fill(
    short,
    FEED,
    () => Number(kelvaroStore.getState().spheres.byId.cafe?.trunes.length) >= 20,
  );
  await goBack(short);
  const opening = await compareOpening(FEED, [long, CAFE], [short, CAFE]);
  await Promise.all([long.close(), short.close()]);

  return [
    { name: 'feed: rows drawn again when one post changes', value: rows, budget: 1 },
    { name: 'feed: opening with 1,000 stored posts, against 20', value: opening, budget: 1.3 },
    { name: 'feed: percent of frames over 33 ms through 300 posts', value: lateFrames, budget: 2 },
    { name: 'feed: texts converted for posts that come back', value: conversions, budget: 0 },
  ];
}
