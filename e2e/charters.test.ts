import type { Page } from '@playwright/test';
import { button, expect, type Platform, test } from './app.ts';
import { enterPortal } from './portals.ts';
import { startWith, tap } from './pushes.ts';
import { start } from './session.ts';
import { goBack, openRoute, readStacks } from './stacks.ts';
import { writeAs } from './threads.ts';

const BICYCLES = '1-velo-pour-tous';

const DOORS: Record<string, (page: Page, platform: Platform) => Promise<unknown>> = {
  'a portal, from a link': (page) => enterPortal(page, 2),
  'a portal, from an article of the home': (page) => button(page, 'Find us').click(),
  'a thread': async (page, platform) => {
    const truneId = await writeAs(platform, 'mina', 'Qui a la pompe ?', { sphere_id: BICYCLES });
    await openRoute(page, 'Thread', { externalId: BICYCLES, truneId });
  },
  'a box': (page) => openRoute(page, 'Box', { externalId: BICYCLES }),
  'a calendar': (page) =>
    openRoute(page, 'Calendar', { externalId: BICYCLES, type: 'SPHERE_CALENDAR' }),
};

for (const [door, enter] of Object.entries(DOORS)) {
  test(`${door} lies behind its charter`, async ({ page, platform }) => {
    await start(page, platform);
    await enter(page, platform);
    await button(page, 'Plus tard').click();
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

    await enter(page, platform);
    for (const box of await page.getByRole('checkbox').all()) await box.click();
    await button(page, 'Valider').click();
    await expect.poll(() => readStacks(page)).toMatch(/^HomeBottomTab > [^>]+$/);
    await expect(button(page, 'Plus tard')).toHaveCount(0);
  });
}

test('two threads that pushes open behind one charter ask for it once', async ({
  page,
  platform,
}) => {
  await startWith(page, { token: 'first' });
  await start(page, platform);
  for (const text of ['Qui a la pompe ?', 'Et la chaîne ?']) {
    const truneId = await writeAs(platform, 'mina', text, { sphere_id: BICYCLES });
    const data = { category: 'newmessage', externalId: BICYCLES, truneId: String(truneId) };
    await tap(page, { id: text, data });
    await expect(page.getByText(text).last()).toBeAttached();
    await expect.poll(() => readStacks(page)).toMatch(/Thread > CharterModal$/);
  }
  for (const box of await page.getByRole('checkbox').all()) await box.click();
  await button(page, 'Valider').click();
  await expect.poll(() => readStacks(page)).toMatch(/Thread$/);
  await goBack(page);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Thread');
});
