import type { Locator, Page } from '@playwright/test';
import { button, expect, test } from './app';

test.use({ locale: 'de-DE' });

/** A spring stands still at its turns too, but not for ten frames. */
const comesToRest = (part: Locator) =>
  part.evaluate(async (element) => {
    for (let still = 0; still < 10; ) {
      const { top } = element.getBoundingClientRect();
      await new Promise(requestAnimationFrame);
      still = element.getBoundingClientRect().top === top ? still + 1 : 0;
    }
  });

async function openSheet(page: Page, name: string) {
  await button(page, name).click();
  const sheet = page.getByRole('dialog');
  await expect(sheet).toHaveCount(1);
  await expect(sheet.getByRole('button').last()).toBeInViewport();
  await comesToRest(sheet.getByRole('button').last());
  return sheet;
}

/** Pulls the sheet by its grab line and lets go once it rests, so that only the distance counts. */
async function pull(page: Page, distance: number) {
  const entry = page.getByText('Nachricht bearbeiten');
  await comesToRest(entry);
  const box = await entry.boundingBox();
  const start = (box?.y ?? 0) - 30;
  await page.mouse.move(180, start);
  await page.mouse.down();
  await page.mouse.move(180, start + distance, { steps: 10 });
  await comesToRest(entry);
  const pulled = await entry.boundingBox();
  // In a browser the speed at the release is that of the last move, however long ago that was.
  await page.mouse.move(181, start + distance);
  await page.mouse.up();
  return { from: box?.y ?? 0, to: pulled?.y ?? 0 };
}

test.beforeEach(async ({ page }) => {
  await page.goto('/?gallery');
  await expect(button(page, 'Aktionsmenü')).toBeVisible();
});

test('a sheet closes by Escape, its cross and a press beside it', async ({ page }) => {
  const ways: [string, () => Promise<void>][] = [
    ['Aktionsmenü', () => page.keyboard.press('Escape')],
    ['Aktionsmenü', () => page.mouse.click(180, 20)],
    ['Schwebendes Blatt', () => button(page, 'Schließen').last().click()],
  ];
  for (const [name, close] of ways) {
    const sheet = await openSheet(page, name);
    await close();
    await expect(sheet).toHaveCount(0);
  }
});

test('a sheet follows the finger down, never up, and closes when pulled far', async ({ page }) => {
  const sheet = await openSheet(page, 'Aktionsmenü');
  const up = await pull(page, -100);
  expect(up.to).toBe(up.from);
  const down = await pull(page, 60);
  expect(down.to).toBeGreaterThan(down.from + 30);
  const { from } = await pull(page, 250);
  expect(from).toBe(down.from);
  await expect(sheet).toHaveCount(0);
});

test('a sheet rises with its content', async ({ page }) => {
  await openSheet(page, 'Schwebendes Blatt');
  const title = page.getByText('Schwebend', { exact: true });
  const before = await title.boundingBox();
  await page.getByRole('checkbox', { name: 'Mehr Inhalt' }).click();
  await expect.poll(async () => (await title.boundingBox())?.y).toBeLessThan((before?.y ?? 0) - 50);
});

test('an accordion opens by a press, or once by itself', async ({ page }) => {
  const closed = button(page, 'Weitere Angaben zur Organisation und ihren Sphären');
  await expect(closed).toHaveAttribute('aria-expanded', 'false');
  await closed.click();
  await expect(closed).toHaveAttribute('aria-expanded', 'true');

  const late = page.getByRole('button', { name: 'Öffnet sich von selbst' });
  await expect(late).toHaveAttribute('aria-expanded', 'true');
  await page.clock.install();
  await late.click();
  await page.clock.fastForward(900);
  await expect(late).toHaveAttribute('aria-expanded', 'false');
});

test('the Tab key passes by what a closed accordion hides', async ({ page }) => {
  const node = button(page, 'Ein Ordner mit Artikeln und einem langen Namen');
  const article = page.getByRole('link', { name: 'Ein Artikel' });
  const tabFromNode = async () => {
    await node.focus();
    // The node's label leads to the node itself.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Tab');
  };
  await tabFromNode();
  await expect(article).toBeFocused();
  await node.click();
  await tabFromNode();
  await expect(button(page, 'Lädt')).toBeFocused();
});

test('a tab shows its scene', async ({ page }) => {
  const leftOf = async (name: string) => (await page.getByText(name).first().boundingBox())?.x;
  const tab = page.getByRole('tab', { name: 'Abgesagt' }).first();
  const left = await leftOf('Anna Schröder');
  await tab.click();
  await expect(tab).toHaveAttribute('aria-selected', 'true');
  await expect.poll(() => leftOf('Ben Yilmaz')).toBe(left);
});

test('headers tell once when the platform is lost, and when it is back', async ({ page }) => {
  const lost = page.getByText('Ihr Gerät ist offline.').first();
  const back = page.getByText('Ihr Gerät ist online.').first();
  await expect(lost).toBeHidden();
  await page.route('**/reachability', (route) => route.abort());
  await page.reload();
  await expect(lost).toBeVisible();
  await page.unroute('**/reachability');
  await expect(back).toBeVisible();
  await expect(lost).toBeHidden();
  await expect(back).toBeHidden();
});
