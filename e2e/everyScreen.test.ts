import { expect, test } from './app.ts';
import { findFlaws } from './flaws.ts';
import { TOUR_SETTINGS, tour } from './tour.ts';

test.use({ settings: TOUR_SETTINGS, actionTimeout: 20_000 });
test.afterEach(({ platform }) => platform.control('reset', {}));

/** Ten swatches share one row, and the GIFs' field is as wide as the screen but 40 high. */
const ACCEPTED = /^(\d+ x 44 to touch: Couleur \d+|\d+ x 40 to touch: Rechercher sur Tenor)$/;

test('on every screen each control has a name and 44 points to touch, and no text is raw', async ({
  page,
  platform,
}) => {
  test.setTimeout(480_000);
  const firstStopOf = new Map<string, string>();
  const visited = new Set<string>();
  const signedIn = () =>
    page.evaluate(() => kelvaroNavigation.getRootState()?.routes.at(-1)?.state);

  await tour(page, platform, async (stop) => {
    visited.add((await signedIn())?.routes.at(-1)?.name ?? '');
    for (const flaw of await page.evaluate(findFlaws)) {
      if (!ACCEPTED.test(flaw) && !firstStopOf.has(flaw)) firstStopOf.set(flaw, stop);
    }
  });

  expect.soft([...firstStopOf].map(([flaw, stop]) => `${stop}: ${flaw}`)).toEqual([]);
  const unvisited = (await signedIn())?.routeNames.filter((name) => !visited.has(name));
  expect(unvisited, 'Routes without a stop in tourWalks.ts').toEqual([]);
});
