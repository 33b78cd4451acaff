import type { Page } from '@playwright/test';
import { button, expect, test } from './app.ts';
import { message, openChat, say, send } from './chats.ts';
import { card } from './posts.ts';
import { signInAs } from './session.ts';
import { enterSphere, goBack } from './stacks.ts';

test.beforeEach(async ({ page, platform }) => {
  await signInAs(page, platform, 'lea');
});

const home = (page: Page) => expect(page.getByText('The workshop').first()).toBeAttached();

test('rooms named like the insides of an object are rooms like any other', async ({
  page,
  platform,
}) => {
  const ids = ['__proto__', 'constructor'];
  for (const id of ids) {
    await platform.control('chat/create', { id, name: `Salon ${id}`, logins: ['sam', 'lea'] });
    await say(platform, 'sam', id, 'Bienvenue');
  }
  for (const text of ['Merci', 'Me revoilà']) {
    await page.goto('/');
    for (const id of ids) {
      await openChat(page, `Salon ${id}`);
      await expect(message(page, 'Bienvenue')).toBeVisible();
      await send(page, text);
      await expect(message(page, text)).not.toContainText('Envoi en cours');
      await goBack(page);
    }
  }
});

test('a post can neither draw views nor start players without end', async ({ page, platform }) => {
  const write = (string: string) =>
    platform.control('as/sam/trune/write', { string, sphere_id: 'workshop' });
  const videos = Array.from({ length: 20 }, (_, at) => `https://youtu.be/video${100_000 + at}`);
  await write(`${'|'.repeat(257)}\n${'|-'.repeat(256)}|\n${'x\n'.repeat(255)}**La fin**`);
  await write(`Nos films\n\n${videos.join(' ')}`);
  await page.route(/youtube/, (route) => route.fulfill({ body: '' }));
  await page.setViewportSize({ width: 360, height: 1600 });
  await page.goto('/');
  await home(page);
  await enterSphere(page, 'workshop');
  await expect(card(page, 'La fin')).toBeAttached();
  expect(await card(page, 'La fin').locator('*').count()).toBeLessThan(3500);

  await page.getByText('Nos films').click();
  const waiting = page.getByRole('button', { name: /^Vidéo / });
  await expect(waiting).toHaveCount(17);
  await expect(page.locator('iframe')).toHaveCount(3);
  await waiting.last().click();
  await expect(page.locator('iframe').last()).toHaveAttribute('src', /video100019/);
  await expect(page.locator('iframe')).toHaveCount(4);
});

test('a saved answer that breaks an inner screen goes at its second fall, after a restart too', async ({
  page,
}) => {
  await page.goto('/');
  await home(page);
  await page.evaluate(() => kelvaroStore.dispatch({ type: 'BLOCK_USER', payload: { id: 'tom' } }));
  await page.route('**/flux*', async (route) => {
    const json = await (await route.fetch()).json();
    for (const post of json.result.messages) post.last_active = 7;
    await route.fulfill({ json, headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  const openThread = async () => {
    await enterSphere(page, 'workshop');
    await button(card(page, 'The band saw is back'), 'Commenter').click();
  };
  await page.route('**/v1.1/messages/*', (route) => route.abort());
  await openThread();
  await expect(button(page, 'Réessayer')).toBeVisible();
  await page.unrouteAll({ behavior: 'wait' });

  // A good answer must not be there before the saved one is drawn.
  await page.route(/flux|v1.1.messages/, (route) => route.abort());
  await page.reload();
  await home(page);
  const isSaved = () =>
    page.evaluate(() => JSON.stringify(kelvaroStore.getState()).includes('"last_active":7'));
  expect(await isSaved()).toBe(true);
  await openThread();
  await expect.poll(isSaved).toBe(false);
  await page.unrouteAll({ behavior: 'wait' });
  await home(page);
  await enterSphere(page, 'workshop');
  await expect(card(page, 'The band saw is back')).toBeVisible();
  expect(await page.evaluate(() => kelvaroStore.getState().blocked.users)).toEqual(['tom']);
});
