import type { Page } from '@playwright/test';
import { button, expect, pressTwice, requestsTo, test } from './app.ts';
import { signInAs } from './session.ts';
import { readStacks } from './stacks.ts';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true }).first();

test.beforeEach(async ({ page, platform }) => {
  await signInAs(page, platform, 'lea');
});

test('what fails to load says why and can be asked again', async ({ page, platform }) => {
  const fail = (path: string) => platform.control('faults', { kind: 'status', path });
  const tryAgain = async () => {
    await expect(shown(page, 'Connexion indisponible')).toBeVisible();
    await button(page, 'Réessayer').click();
  };
  await fail('/person/getSpheres');
  await page.goto('/');
  await expect(tab(page, 'Notifications')).toContainText('2');
  await tryAgain();
  await expect(button(page, 'Nivora, 9 nouveautés')).toBeVisible();

  await fail('/federations/1/organizations');
  await tab(page, 'Communautés').click();
  await tryAgain();
  await expect(button(page, 'COMMUNAUTÉ DE LISBONNE')).toBeVisible();

  await fail('/invitation/list');
  await tab(page, 'Notifications').click();
  await tryAgain();
  await fail('/invitation/accept');
  await pressTwice(button(page, 'Accepter').first());
  await expect(shown(page, 'Connexion indisponible')).toBeVisible();
  expect(await requestsTo(platform, '/invitation/accept')).toHaveLength(1);

  for (let step = 0; step < 15; step += 1) {
    await page.keyboard.press('Tab');
    await expect(page.locator('[aria-hidden=true] :focus')).toHaveCount(0);
  }
});

test('a charter that does not load is asked again, and accepted once', async ({
  page,
  platform,
}) => {
  await platform.control('faults', { kind: 'status', path: '/spheres/1-velo-pour-tous/charters' });
  await page.goto('/');
  await button(page, /vélo pour tous/).click();
  await button(page, 'Réessayer').click();
  for (const box of [0, 1]) await page.getByRole('checkbox').nth(box).click();
  await pressTwice(button(page, 'Valider'));
  await expect.poll(() => readStacks(page)).toContain('SphereBottomTab');
  expect(await requestsTo(platform, '/charter/accept')).toHaveLength(1);
});

test('nothing moves under the finger on a slow first load, nor hides under the strip', async ({
  page,
  platform,
}) => {
  const path = '/organizations/1/articles';
  await platform.control('faults', { kind: 'late', path, delay: 3000 });
  await page.goto('/');
  await expect(button(page, /^Nivora/)).toHaveAttribute('aria-expanded', 'true');
  const heading = page.getByRole('heading', { name: 'Mes sphères' }).first();
  await heading.hover();
  const before = await heading.boundingBox();
  await expect(page.getByRole('heading', { name: 'Articles' }).first()).toBeVisible();
  expect(await heading.boundingBox()).toEqual(before);

  await tab(page, 'Notifications').click();
  await expect(button(page, 'Accepter').first()).toBeVisible();
  const top = async () => (await button(page, 'Accepter').first().boundingBox())?.y ?? 0;
  const online = await top();
  await page.context().setOffline(true);
  await expect.poll(top).toBe(online + 30);
});

test('the blocks of a first load wait for their counts, but not for ever', async ({ page }) => {
  await page.route('**/person/howManyNews', () => {});
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.goto('/');
  const block = button(page, /^Nivora/);
  await expect(block).toBeVisible();
  await page.clock.runFor(900);
  await expect(block).toHaveAttribute('aria-expanded', 'false');
  await page.clock.resume();
  await expect(block).toHaveAttribute('aria-expanded', 'true');
});

test('a missing list is empty, a record that can’t be drawn costs its row, and one that breaks the screens goes', async ({
  page,
}) => {
  await page.route('**/person/getSpheres', async (route) => {
    const json = await (await route.fetch()).json();
    json.result.categories[0].spheres = null;
    await route.fulfill({ json, headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  await page.goto('/');
  await expect(button(page, /^Harbour Makers/)).toBeVisible();
  await page.unrouteAll({ behavior: 'wait' });

  const change = (org: object) =>
    page.evaluate(
      (org) => kelvaroStore.dispatch({ type: 'SET_ORGS', entities: { 1: org }, ids: [1] }),
      org,
    );
  await change({ name: { no: 1 } });
  await expect(page.getByText('Ce contenu ne peut pas être affiché.')).toBeVisible();
  await expect(button(page, /^Harbour Makers/)).toBeVisible();
  await change({ name: 'Nivora' });
  await expect(button(page, 'Nivora')).toBeVisible();
  await change({ spheres: 5 });
  await button(page, 'Réessayer').click();
  await expect(button(page, 'Nivora, 9 nouveautés')).toBeVisible();
});

test('a broker that hangs up is asked again at once, and then only now and then', async ({
  page,
  platform: { control },
}) => {
  let attempts = 0;
  page.on('websocket', () => {
    attempts += 1;
  });
  const listening = () => expect.poll(() => control('live')).toEqual([['person-lea']]);
  await page.goto('/');
  await listening();
  await control('live/drop', {});
  await expect.poll(() => attempts).toBe(2);
  await listening();
  await control('live/drop', {});
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().appli.error?.message))
    .toBe('mqtt-disconnected');
  await tab(page, 'Notifications').click();
  await expect(button(page, 'Accepter').first()).toBeVisible();
  expect(attempts).toBeLessThan(4);
});
