import { countRowsDrawn, openApp, type Stage, scrollThrough, settle } from './lists.ts';
import type { Measure } from './measures';

const BOX = { scroller: '[data-testid="box"]', row: '[data-testid^="entry "]' };

export async function measureBox(stage: Stage): Promise<Measure[]> {
  const page = await openApp(stage);
  await page.evaluate(() => kelvaroNavigation.navigate('Box', { externalId: 'logement' }));
  await page.getByTestId('entry Archives').click();
  const rows = await countRowsDrawn(page, BOX, () =>
    Promise.all([page.waitForEvent('download'), page.getByTestId('entry Quittance 1.pdf').click()]),
  );
  await settle(page);
  const lateFrames = await scrollThrough(page, BOX, 2000);
  await page.close();
  return [
    { name: 'box: rows drawn again during a download', value: rows, budget: 1 },
    { name: 'box: percent of frames over 33 ms through 2,000 files', value: lateFrames, budget: 2 },
  ];
}
