import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { start } from './session.ts';
import { openRoute, readStacks } from './stacks.ts';

type Point = [x: number, y: number];

test.use({ hasTouch: true });

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

/** Each finger goes from its first point to its second. */
async function drag(page: Page, ...fingers: [Point, Point][]) {
  const session = await page.context().newCDPSession(page);
  for (let step = 0; step <= 10; step += 1) {
    const touchPoints = fingers.map(([[x, y], [toX, toY]], id) => ({
      id,
      x: x + ((toX - x) * step) / 10,
      y: y + ((toY - y) * step) / 10,
    }));
    await session.send('Input.dispatchTouchEvent', {
      type: step ? 'touchMove' : 'touchStart',
      touchPoints,
    });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('photos page, zoom and pan, and a zoomed one holds the pager still', async ({ page }) => {
  const photos = [1, 2, 3, 4, 5].map((id) => ({ id, url: `/pictures/places/${id}.png` }));
  await openRoute(page, 'PhotoViewerModal', { photos, initialIndex: 3 });
  const photo = page.getByRole('dialog').locator('img[src^="blob:"]').filter({ visible: true });
  /** Left edge and width of the photo in the middle of the screen. */
  const place = () =>
    photo.evaluateAll((images) => {
      const boxes = images.map((image) => image.getBoundingClientRect());
      const widest = boxes
        .filter(({ left, right }) => left < 181 && right > 179)
        .sort((a, b) => b.width - a.width)[0];
      return widest && [Math.round(widest.left) || 0, Math.round(widest.width)];
    });
  const doubleTap = () => page.mouse.dblclick(180, 320);
  await expect(page.getByText('4 / 5')).toBeVisible();
  await expect.poll(place).toEqual([0, 360]);

  await drag(page, [
    [40, 320],
    [330, 320],
  ]);
  await expect(page.getByText('3 / 5')).toBeVisible();
  await expect.poll(place).toEqual([0, 360]);

  await doubleTap();
  await expect.poll(place).toEqual([-180, 720]);
  await drag(page, [
    [330, 320],
    [40, 320],
  ]);
  await expect.poll(async () => (await place())?.[0]).toBeLessThan(-380);
  await expect(page.getByText('3 / 5')).toBeVisible();
  await doubleTap();
  await expect.poll(place).toEqual([0, 360]);

  await drag(
    page,
    [
      [180, 280],
      [180, 120],
    ],
    [
      [180, 360],
      [180, 520],
    ],
  );
  await expect.poll(async () => (await place())?.[1]).toBeGreaterThan(500);
  await drag(
    page,
    [
      [180, 60],
      [180, 310],
    ],
    [
      [180, 580],
      [180, 330],
    ],
  );
  await expect.poll(place).toEqual([0, 360]);
  await drag(page, [
    [330, 320],
    [40, 320],
  ]);
  await expect(page.getByText('4 / 5')).toBeVisible();

  await page.getByRole('button', { name: 'Fermer' }).click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
});

test("another host's video plays in a frame that gets neither the token nor the app", async ({
  page,
  platform,
}) => {
  const otherHost = String(platform.env.BASIC_URL).replace('localhost', 'videos.localhost');
  const x = '"><h1>in</h1>';
  await openRoute(page, 'VideoPreviewerModal', {
    uri: `${otherHost}/file/public/outside.mp4?x=${x}`,
  });
  const video = page.frameLocator('iframe').locator('video');
  await expect
    .poll(() => video.evaluate((it: HTMLVideoElement) => it.currentTime))
    .toBeGreaterThan(0);
  expect(await video.evaluate(() => origin)).toBe('null');
  const requests = (await platform.control('requests')) as { path: string }[];
  const asked = requests.find(({ path }) => path.endsWith('/outside.mp4'));
  expect(asked).toEqual(expect.objectContaining({ query: { x }, login: null }));
});
