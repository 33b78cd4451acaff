/*
 * Acts in the app while the network is cut, stops it twice on the way, and compares what then
 * reaches the platform with what was done. The platform's request log is the evidence: it is
 * emptied inside the tunnel and read after leaving it.
 */
import type { Page } from '@playwright/test';
import { button, expect, requestsTo, test } from './app.ts';
import { enterTunnel, kill } from './days/day.ts';
import { card, post } from './posts.ts';
import { start } from './session.ts';
import { enterSphere } from './stacks.ts';
import { comment, openThread, SPHERE, writeAs } from './threads.ts';

type Request = { method: string; path: string; body: Record<string, unknown> };

const send = async (page: Page, field: string, text: string) => {
  await page.getByPlaceholder(field).fill(text);
  // Screens lying underneath may hold an 'Envoyer' button too, and Playwright refuses to click
  // when several match.
  await button(page, 'Envoyer').filter({ visible: true }).click();
};

test('what is done without network arrives once, in its order, a restart in between', async ({
  page,
  platform,
}) => {
  const own = await writeAs(platform, 'lea', 'Plus besoin de cartons');
  const parent = await writeAs(platform, 'nora', 'Qui a des cartons ?');
  await start(page, platform);
  await enterSphere(page, SPHERE);
  // This read report must be in before the log is emptied: arriving later, it would match /trune/
  // and spoil the exact list below.
  await expect.poll(() => requestsTo(platform, '/trune/read')).toHaveLength(1);
  const leaveTunnel = await enterTunnel(page, platform);
  await platform.control('requests/clear', {});

  await button(post(page, parent), "J'aime").click();
  await button(page, 'Nouveau message').click();
  await send(page, 'Quoi de neuf', 'Écrit dans un tunnel');
  await expect(card(page, 'Écrit dans un tunnel')).toBeVisible();
  await kill(page);
  await enterSphere(page, SPHERE);
  await expect(card(page, 'Écrit dans un tunnel')).toContainText('En attente du réseau');
  await button(post(page, own), 'Plus d’options').click();
  await button(page, 'Supprimer').click();
  await openThread(page, parent);
  await send(page, 'Commenter', 'J’en ai deux');
  await expect(comment(page, 'J’en ai deux')).toBeVisible();
  await kill(page);

  await leaveTunnel();
  // Labels a request with the first of these body fields it has: the like shows its type, the
  // deletion the message's id.
  const readArrived = async () =>
    ((await platform.control('requests')) as Request[])
      .filter(({ method, path }) => method !== 'GET' && /trune|talk|reactions/.test(path))
      .map(({ path, body }) => [path, body.string ?? body.trune_id ?? body.truneId ?? body.type]);
  // The whole list is compared, so a request sent twice or out of turn fails. Opening the thread
  // accounts for '/talk/read'.
  await expect.poll(readArrived, { timeout: 20_000 }).toEqual([
    [`/messages/${parent}/reactions`, 'LIKE'],
    ['/trune/write', 'Écrit dans un tunnel'],
    ['/trune/delete', own],
    ['/talk/read', parent],
    ['/trune/write', 'J’en ai deux'],
  ]);
  await enterSphere(page, SPHERE);
  await expect(card(page, 'Écrit dans un tunnel')).toHaveCount(1);
  await expect(post(page, own)).toHaveCount(0);
});
