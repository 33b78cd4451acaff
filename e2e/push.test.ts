/*
 * Checks both sides of push messages: the app reports the phone's token to the platform, and a
 * tapped message opens a screen. The push service is an object that startWith puts into the page
 * as it loads, so startWith has to come before the goto or reload that should see it. After that,
 * renew and tap call into the running app. The outcome is read from the platform's requests, the
 * app's store and its stacks.
 */
import type { Page } from '@playwright/test';
import { expect, type Platform, test } from './app.ts';
import { askedForOpeningMessage, renew, startWith, tap } from './pushes.ts';
import { signInAs } from './session.ts';
import { currentRoute, enterSphere, readStacks } from './stacks.ts';

/** The registrations and unregistrations that the platform was sent, in their order. */
async function sentTokens({ control }: Platform) {
  const requests = (await control('requests')) as { path: string; body: { token: string } }[];
  // Registering 'first' gives '+first' and unregistering it '-first'. Other requests give an empty
  // list, which flatMap drops.
  return requests.flatMap(({ path, body }) => {
    if (path.endsWith('/pushRegisterDevice')) return `+${body.token}`;
    return path.endsWith('/pushUnregisterDevice') ? `-${body.token}` : [];
  });
}

const heldToken = (page: Page) => page.evaluate(() => kelvaroStore.getState().messaging.fcmToken);

/**
 * Gives undefined as long as the navigation has no state, so it can be polled from the start.
 */
const readRootRoute = (page: Page) =>
  page.evaluate(() => kelvaroNavigation.getRootState()?.routes[0]?.name);

test.beforeEach(async ({ page, platform }) => {
  await signInAs(page, platform, 'lea');
});

test('the platform knows the phone of who is signed in, and forgets it at sign-out', async ({
  page,
  platform,
}) => {
  await startWith(page, { token: 'first' });
  await page.goto('/');
  await expect.poll(() => sentTokens(platform)).toEqual(['+first']);
  // The platform sees the request before the app has dealt with the answer, so the store is
  // awaited separately before the token is renewed.
  await expect.poll(() => heldToken(page)).toBe('first');
  await renew(page, 'second');
  await expect.poll(() => sentTokens(platform)).toEqual(['+first', '+second']);
  await expect.poll(() => heldToken(page)).toBe('second');

  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await page.getByText('Se déconnecter').click();
  await expect.poll(() => readRootRoute(page)).toBe('Offline');
  // The phone keeps its token for the next user, and tells nobody.
  await expect.poll(() => heldToken(page)).toBe('second');
  // Only the token held last is unregistered: '-second', and no '-first'.
  expect(await sentTokens(platform)).toEqual(['+first', '+second', '-second']);
});

test('a registration that failed is sent again at the next start', async ({ page, platform }) => {
  await startWith(page, { token: 'first' });
  const path = '/misc/pushRegisterDevice';
  await platform.control('faults', { kind: 'refuse', path });
  await page.goto('/');
  await expect.poll(() => sentTokens(platform)).toEqual(['+first']);
  // The request was sent but refused, so the platform knows no device yet.
  expect(await platform.control('devices')).toEqual([]);
  await page.reload();
  await expect.poll(() => platform.control('devices')).toMatchObject([{ token: 'first' }]);
  // The exact comparison also shows that no error is left beside the token.
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().messaging))
    .toEqual({ loading: 'idle', fcmToken: 'first' });
  // From now on there is nothing to tell.
  await page.reload();
  // Waits until the app stands again, as a third registration could otherwise still be on its way
  // when the requests are counted.
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  expect(await sentTokens(platform)).toEqual(['+first', '+first']);
});

test('so is one that failed at sign-in, with a token that the phone held before', async ({
  page,
  platform,
}) => {
  await startWith(page, { token: 'first' });
  // The saved token equals the phone's, so only the error saved with it tells that the platform
  // still has to hear of it.
  await page.addInitScript(() => {
    const error = { name: 'NetworkError', message: 'Network Error' };
    const messaging = { loading: 'idle', fcmToken: 'first', error };
    localStorage.setItem('store:messaging', JSON.stringify(messaging));
  });
  await page.goto('/');
  await expect.poll(() => platform.control('devices')).toMatchObject([{ token: 'first' }]);
});

test('one tap opens one screen, however many stacks are open', async ({ page }) => {
  // The data given comes after the default, so a message can name another externalId than
  // 'accueil'.
  const message = (id: string, data: Record<string, string>) => ({
    id,
    data: { externalId: 'accueil', ...data },
  });
  // Without an answer, no thread says that its post doesn't exist.
  await page.route('**/v1.1/messages/*', () => {});
  await page.goto('/');
  await expect(page.getByText('Bienvenue à bord')).toBeVisible();

  const comment = { category: 'newcomment', truneId: '12', parentId: '7' };
  // Takes effect only when a page loads, hence the reload.
  await startWith(page, { openingMessage: message('a', comment) });
  await page.reload();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Thread');
  // A comment opens the thread of its parent: from parentId '7' and truneId '12', the route gets
  // the number 7.
  expect((await currentRoute(page)).params).toMatchObject({ truneId: 7 });

  await tap(page, message('b', { category: 'invitation' }));
  await expect.poll(async () => (await currentRoute(page)).name).toBe('Invitations');
  expect(await readStacks(page)).toBe('HomeBottomTab');

  // The new stack asks too which message opened the app.
  await Promise.all([askedForOpeningMessage(page), enterSphere(page, 'accueil')]);
  const sphere = 'HomeBottomTab | accueil: SphereBottomTab';
  // The message that opened the app has already led to its thread. Asked for again by the new
  // stack, it must not open it a second time.
  expect(await readStacks(page)).toBe(sphere);

  await tap(page, message('c', { category: 'newmessage', truneId: '9' }));
  await expect.poll(() => readStacks(page)).toBe(`${sphere} > Thread`);
  expect((await currentRoute(page)).params).toMatchObject({ truneId: 9 });
  await tap(page, message('e', { category: 'newmessage', truneId: '10' }));
  await expect.poll(() => readStacks(page)).toBe(`${sphere} > Thread > Thread`);
  await page.evaluate(() => kelvaroNavigation.goBack());
  await page.evaluate(() => kelvaroNavigation.goBack());
  await expect.poll(() => readStacks(page)).toBe(sphere);

  // Message 'c' was already followed above, so the same id opens nothing now. Neither does 'd',
  // whose externalId is unknown.
  await tap(page, message('c', { category: 'newmessage', truneId: '9' }));
  await tap(page, message('d', { category: 'newmessage', truneId: '9', externalId: 'unknown' }));
  expect(await readStacks(page)).toBe(sphere);
});
