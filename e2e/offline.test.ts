import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { start } from './session.ts';

const SPHERE = 'workshop';
const texts = ['Written in a tunnel', 'Written before the restart', 'With a picture'];

type Request = { method: string; path: string; body: { string?: string; trune_id?: number } };
type Message = { id: number; string_original: string; not_read: boolean };

/** Shows a post and queues its request, as the composer does. */
const write = (page: Page, text: string, key: number) =>
  page.evaluate(
    ([text, key, sphere]) => {
      const meta = { idTmp: key, sphereExtId: sphere };
      const files = [{ filename: 'boat.txt', base64: btoa('boat') }];
      const uploads = { url: '/upload/attachment', target: { externalId: sphere }, files };
      const trune = { id: key, string_original: text, isTmp: true, tmpStatus: 1, comments: [] };
      kelvaroStore.dispatch({ type: 'TRUNE_CREATE', id: key, trune });
      kelvaroStore.dispatch({
        type: 'TRUNE_WRITE',
        meta: {
          offline: {
            queue: { method: 'CREATE', key },
            effect: {
              url: '/trune/write',
              method: 'POST',
              params: { string: text, sphere_id: sphere },
              uploads: text.includes('picture') ? uploads : undefined,
            },
            commit: { type: 'TRUNE_COMMIT', meta },
            rollback: { type: 'TRUNE_ROLLBACK', meta },
          },
        },
      });
    },
    [text, key, SPHERE] as const,
  );

const markRead = (page: Page, id: number) =>
  page.evaluate(
    ([id, sphere]) => {
      const meta = { truneId: id, sphereExtId: sphere, nb: 1 };
      const params = { sphere_id: sphere, trune_id: id };
      kelvaroStore.dispatch({
        type: 'TRUNE_READ',
        meta: {
          offline: {
            effect: { url: '/trune/read', method: 'POST', params },
            commit: { type: 'TRUNE_READ_COMMIT', meta },
            rollback: { type: 'TRUNE_READ_ROLLBACK', meta },
          },
        },
      });
    },
    [id, SPHERE] as const,
  );

const waiting = (page: Page) =>
  page.evaluate(() => kelvaroStore.getState().offline.outbox.map(({ type }) => type));
const isOnline = (page: Page) => page.evaluate(() => kelvaroStore.getState().offline.online);
const shownPosts = (page: Page) =>
  page.evaluate(() => {
    const { allIds, byId } = kelvaroStore.getState().trunes;
    return allIds.map((id) => [byId[id]?.string_original, byId[id]?.isTmp]);
  });

test('what is done without network arrives once it is back, a restart in between', async ({
  page,
  platform,
}) => {
  const { control, origin } = platform;
  const readFeed = async () =>
    ((await control(`as/lea/v1.1/spheres/${SPHERE}/flux`)) as { result: { messages: Message[] } })
      .result.messages;
  const unread = (await readFeed()).find(({ not_read }) => not_read);
  if (!unread) throw new Error('The seeded world has no unread post.');

  await start(page, platform);
  await expect.poll(() => isOnline(page)).toBe(true);

  await page.route(`${origin}/**`, (route) => route.abort());
  await page.context().setOffline(true);
  await expect.poll(() => isOnline(page)).toBe(false);
  // The page itself must be there for the reload.
  await page.context().setOffline(false);
  await control('requests/clear', {});
  await write(page, texts[0] ?? '', -1);
  await markRead(page, unread.id);
  await write(page, texts[1] ?? '', -2);
  await page.reload();
  await write(page, texts[2] ?? '', -3);
  const all = ['TRUNE_WRITE', 'TRUNE_READ', 'TRUNE_WRITE', 'TRUNE_WRITE'];
  expect(await waiting(page)).toEqual(all);
  expect(await shownPosts(page)).toEqual(texts.map((text) => [text, true]));

  await page.unroute(`${origin}/**`);
  await expect.poll(() => waiting(page), { timeout: 20_000 }).toEqual([]);
  expect(await shownPosts(page)).toEqual(texts.map((text) => [text, false]));
  const requests = (await control('requests')) as Request[];
  const sent = requests.filter(({ path }) => path.startsWith('/trune/'));
  expect(sent.map(({ path, body }) => [path, body.string ?? body.trune_id])).toEqual([
    ['/trune/write', texts[0]],
    ['/trune/read', unread.id],
    ['/trune/write', texts[1]],
    ['/trune/write', texts[2]],
  ]);
  expect(requests.filter(({ path }) => path === '/upload/attachment')).toHaveLength(1);
  const feed = await readFeed();
  expect(feed.slice(0, 3).map(({ string_original }) => string_original)).toEqual(
    texts.toReversed(),
  );
  expect(feed.find(({ id }) => id === unread.id)?.not_read).toBe(false);
});
