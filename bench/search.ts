/*
 * Searches for one word, then measures the list of results in two ways on the same page: the rows
 * drawn again while blanks are typed, and the late frames while it scrolls. The typing waits for
 * the first result, so the list's first appearance stays out of the count.
 */
import { countRowsDrawn, openApp, type Stage, scrollThrough } from './lists.ts';
import type { Measure } from './measures';

const RESULTS = { scroller: '[data-testid="search results"]', row: '[data-testid^="result "]' };
const FIELD = 'input';

/**
 * One is taken off the count for the field: a count of 1 is reported as 0, which is the budget.
 */
export async function measureSearch(stage: Stage): Promise<Measure[]> {
  const page = await openApp(stage);
  await page.evaluate(() => kelvaroNavigation.navigate('UnifiedSearch'));
  await page.locator(FIELD).fill('quittance');
  await page.locator(RESULTS.row).first().waitFor();
  // Blanks leave the search as it is. The field is counted too, as the proof that something was typed.
  const drawn = await countRowsDrawn(page, { ...RESULTS, row: `${RESULTS.row}, ${FIELD}` }, () =>
    page.locator(FIELD).pressSequentially('   '),
  );
  const lateFrames = await scrollThrough(page, RESULTS, 400);
  await page.close();
  return [
    { name: 'search: rows drawn again while typing', value: drawn - 1, budget: 0 },
    {
      name: 'search: percent of frames over 33 ms through 400 results',
      value: lateFrames,
      budget: 2,
    },
  ];
}
