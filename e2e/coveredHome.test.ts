import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { start } from './session.ts';
import { enterSphere, goBack } from './stacks.ts';
import { open, writeAs } from './threads.ts';

const count = (page: Page) => page.evaluate(() => kelvaroStore.getState().account.totalNews);

const homeTab = (page: Page) =>
  page.getByRole('tab', { name: 'Mes sphères', includeHidden: true }).first();

test('the home follows the news beneath a dialog, and has them all when it shows again', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  const before = await count(page);
  const expectNews = async (more: number) => {
    await expect.poll(() => count(page)).toBe(before + more);
    await expect(homeTab(page)).toHaveAttribute(
      'aria-label',
      `Mes sphères, ${before + more} nouveautés`,
    );
    await expect(homeTab(page)).toHaveText(new RegExp(`^\\D*${before + more}\\D*$`));
  };
  await expectNews(0);

  await open(page, 'SphereResumeModal', {});
  await writeAs(platform, 'nora', 'Qui a des cartons ?');
  await expectNews(1);
  await goBack(page);

  await enterSphere(page, 'cafe');
  await expect(page.getByTestId('feed')).toBeVisible();
  await writeAs(platform, 'nora', 'Et un diable ?');
  await expect.poll(() => count(page)).toBe(before + 2);
  // What the home says in the first frame without the sphere.
  const shown = await page.evaluate(async () => {
    kelvaroNavigation.goBack();
    while (document.querySelector('[data-testid="feed"]')) await new Promise(requestAnimationFrame);
    return document.querySelector('[role="tab"]')?.getAttribute('aria-label');
  });
  expect(shown).toBe(`Mes sphères, ${before + 2} nouveautés`);
});
