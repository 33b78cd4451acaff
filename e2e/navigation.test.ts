import type { Page } from '@playwright/test';
import { button, expect, test } from './app.ts';
import { start } from './session.ts';
import { currentRoute, feed, readStacks } from './stacks.ts';
import { attach, pictureFile, SPHERE, writeAs } from './threads.ts';

type Step = { name: string; params?: object } | 'back';

async function walk(page: Page, steps: [Step, string][]) {
  for (const [step, expected] of steps) {
    await page.evaluate((order) => {
      if (order === 'back') kelvaroNavigation.goBack();
      else kelvaroNavigation.navigate(order.name, order.params);
    }, step);
    await expect.poll(() => readStacks(page), JSON.stringify(step)).toBe(expected);
  }
}

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
});

const calendar = (externalId: string) => ({
  screen: 'Calendar',
  params: { externalId, type: 'SPHERE_CALENDAR' },
});
const online = (params?: object, routeKey?: string): Step => ({
  name: 'Online',
  params: routeKey ? { ...params, routeKey } : params,
});

test('each sphere has one signed-in stack of its own', async ({ page }) => {
  const accueil = 'HomeBottomTab | accueil: SphereBottomTab';
  await walk(page, [
    [online(feed('accueil'), 'accueil'), accueil],
    // Without a key it stays in the stack that is shown, which keeps its own.
    [online(), accueil],
    [online(calendar('accueil')), `${accueil} > Calendar`],
    [online(feed('accueil'), 'accueil'), accueil],
    // The first route of a new stack is the one that was asked for.
    [online(calendar('logement'), 'logement'), `${accueil} | logement: Calendar`],
    [
      online(feed('workshop'), 'workshop'),
      `${accueil} | logement: Calendar | workshop: SphereBottomTab`,
    ],
    [online(calendar('accueil'), 'accueil'), `${accueil} > Calendar`],
    ['back', accueil],
    ['back', 'HomeBottomTab'],
  ]);
});

test('within a stack, a route that is open is shown again with what it is now given', async ({
  page,
}) => {
  // Without an answer, no thread says that its post doesn't exist.
  await page.route('**/v1.1/messages/*', () => {});
  const thread = (truneId: number, routeKey?: string): Step => ({
    name: 'Thread',
    params: { externalId: 'accueil', truneId, routeKey },
  });
  await walk(page, [
    [thread(1, '1'), 'HomeBottomTab > Thread'],
    [thread(2, '2'), 'HomeBottomTab > Thread > Thread'],
    [thread(3), 'HomeBottomTab > Thread > Thread'],
    [thread(1, '1'), 'HomeBottomTab > Thread'],
    [thread(4), 'HomeBottomTab > Thread'],
    [{ name: 'Box', params: { externalId: 'accueil' } }, 'HomeBottomTab > Thread > Box'],
    [thread(5), 'HomeBottomTab > Thread'],
  ]);
  expect((await currentRoute(page)).params).toMatchObject({ truneId: 5 });
});

test('a dialog or a sheet is shown again where it is in front, and else closes nothing', async ({
  page,
}) => {
  await page.route('**/v1.1/messages/*', () => {});
  const photo = (url: string): Step => ({
    name: 'PhotoViewerModal',
    params: { photos: [{ url }], initialIndex: 0 },
  });
  const thread = 'HomeBottomTab > PhotoViewerModal > Thread';
  await walk(page, [
    [photo('/1.png'), 'HomeBottomTab > PhotoViewerModal'],
    [photo('/2.png'), 'HomeBottomTab > PhotoViewerModal'],
    [{ name: 'Thread', params: { externalId: 'accueil', truneId: 1, routeKey: '1' } }, thread],
    [photo('/3.png'), `${thread} > PhotoViewerModal`],
    ['back', thread],
  ]);
});

test('a record that an opener keeps leads to its screen every time', async ({ page }) => {
  for (const _ of ['once', 'again']) {
    await page.evaluate(() => {
      const kept = globalThis as unknown as { invitations?: object };
      kept.invitations ??= { screen: 'HomeBottomTab', params: { screen: 'Invitations' } };
      kelvaroNavigation.navigate('Online', kept.invitations);
    });
    await expect.poll(async () => (await currentRoute(page)).name).toBe('Invitations');
    await page.evaluate(() => kelvaroNavigation.goBack());
    await expect.poll(async () => (await currentRoute(page)).name).toBe('SummaryScreen');
  }
});

test('only their own way back closes the screen where somebody has typed', async ({ page }) => {
  const home = online({ screen: 'HomeBottomTab' });
  const accueil = 'HomeBottomTab | accueil: SphereBottomTab';
  const post = `${accueil} > NewMessage`;
  await walk(page, [
    [online(feed('accueil'), 'accueil'), accueil],
    [{ name: 'NewMessage', params: { externalId: 'accueil' } }, post],
  ]);
  await page.getByPlaceholder('Quoi de neuf').fill('Le compte rendu');
  await walk(page, [
    [home, post],
    [{ name: 'Box', params: { externalId: 'accueil' } }, `${post} > Box`],
    [home, post],
    // What would have closed it opens anew above it.
    [online(feed('accueil'), 'accueil'), `${post} > SphereBottomTab`],
    [online(feed('logement'), 'logement'), `${post} > SphereBottomTab | logement: SphereBottomTab`],
    [home, post],
    ['back', accueil],
    [home, 'HomeBottomTab'],
    [
      { name: 'ReportModal', params: { id: 'sam', reportTarget: 'PROFILE' } },
      'HomeBottomTab > ReportModal',
    ],
  ]);
  await page.getByRole('dialog').getByRole('textbox').fill('Du spam');
  await walk(page, [
    [online(feed('accueil'), 'accueil'), 'HomeBottomTab > ReportModal > SphereBottomTab'],
    [online(feed('accueil'), 'accueil'), 'HomeBottomTab > ReportModal > SphereBottomTab'],
    [
      online(feed('logement'), 'logement'),
      'HomeBottomTab > ReportModal > SphereBottomTab > SphereBottomTab',
    ],
    ['back', 'HomeBottomTab > ReportModal > SphereBottomTab'],
    ['back', 'HomeBottomTab > ReportModal'],
    ['back', 'HomeBottomTab'],
  ]);
});

test('so it is with a picture that waits to be sent', async ({ page, platform }) => {
  const home = online({ screen: 'HomeBottomTab' });
  const truneId = await writeAs(platform, 'nora', 'Qui a des cartons ?');
  for (const name of ['NewMessage', 'Thread']) {
    const screen = `HomeBottomTab > ${name}`;
    await walk(page, [[{ name, params: { externalId: SPHERE, truneId } }, screen]]);
    await attach(page, [await pictureFile(platform, 'un.png')]);
    await expect(button(page, 'Supprimer un.png')).toBeVisible();
    await walk(page, [[home, screen]]);
    await button(page, 'Supprimer un.png').click();
    await walk(page, [[home, 'HomeBottomTab']]);
  }
});
