import type { Locator } from '@playwright/test';
import { button, expect, requestsTo } from '../app.ts';
import { listens, post } from '../posts.ts';
import { tap } from '../pushes.ts';
import { start } from '../session.ts';
import { attach, comment, pictureFile, SPHERE, writeAs } from '../threads.ts';
import { back, enterTunnel, kill, test } from './day.ts';

const QUESTION = 'Une photo du balcon ?';
const ANSWER = 'Le voici, plein sud.';

const [AVATAR_WIDTH, PHOTO_WIDTH] = [160, 480];

const pictureWidths = (within: Locator) =>
  within
    .locator('img')
    .evaluateAll((all: HTMLImageElement[]) => all.map((one) => one.naturalWidth));

test('a push leads into a thread, and a photo sent from a tunnel leaves all counts right', async ({
  page,
  platform,
  phoneOf,
}) => {
  const truneId = await writeAs(platform, 'lea', 'Notre appartement se libère en juin.');
  const tile = button(page, /^Logement et déménagement/);
  const expectUnread = async (inSphere: number, inAll: number) => {
    await expect(tile).toHaveAccessibleName(new RegExp(`, ${inSphere} `));
    await expect(page.getByRole('tab', { name: `Mes sphères, ${inAll} ` })).toBeVisible();
  };
  await start(page, platform);
  await tile.click();
  await expect(post(page, truneId)).toBeVisible();
  await back(page);
  await expectUnread(5, 11);
  await listens(platform, 'person-lea');

  const nora = await phoneOf('nora');
  await test.step('Nora asks, and the push leads to her question', async () => {
    await button(nora, /^Logement et déménagement/).click();
    await button(post(nora, truneId), 'Commenter').click();
    await nora.getByPlaceholder('Commenter').fill(QUESTION);
    await button(nora, 'Envoyer').click();
    await expectUnread(6, 12);
    const data = { category: 'newcomment', externalId: SPHERE, parentId: String(truneId) };
    await tap(page, { id: 'question', data });
    await expect(comment(page, QUESTION)).toBeInViewport();
  });

  const photo = await pictureFile(platform, 'balcon.png');
  const leaveTunnel = await enterTunnel(page, platform);
  await test.step('the answer waits in the tunnel, where the phone is killed', async () => {
    await attach(page, [photo]);
    await page.getByPlaceholder('Commenter').fill(ANSWER);
    await button(page, 'Envoyer').click();
    await expect(comment(page, ANSWER)).toContainText('En attente du réseau');
    await back(page);
    await expectUnread(5, 11);

    await kill(page);
    await expectUnread(5, 11);
    await tile.click();
    await post(page, truneId).getByText('Notre appartement').click();
    await expect(comment(page, QUESTION)).toBeVisible();
    await expect(comment(page, ANSWER)).toContainText('En attente du réseau');
  });

  await test.step('outside it arrives once, and what was missed is there', async () => {
    await writeAs(platform, 'mina', 'Je suis intéressée aussi.', { parent: truneId });
    await leaveTunnel();
    await expect(comment(nora, ANSWER)).toHaveCount(1, { timeout: 20_000 });
    await expect.poll(() => pictureWidths(comment(nora, ANSWER))).toContain(PHOTO_WIDTH);
    await expect.poll(() => pictureWidths(comment(page, QUESTION))).toContain(AVATAR_WIDTH);
    await expect(comment(page, ANSWER)).toHaveText([/Aujourd/]);
    await expect(comment(page, 'intéressée')).toBeVisible();
    await expect(page.getByTestId(/^comment /)).toHaveCount(3);
    await back(page);
    await expect(post(page, truneId)).toContainText('3 commentaires');
    await back(page);
  });

  await test.step('home and badge say what the platform says', async () => {
    await expect(async () => {
      const { result } = (await platform.control('as/lea/person/howManyNews')) as {
        result: { news: { logement: number }; total: number };
      };
      await expectUnread(result.news.logement, result.total);
    }).toPass();
    expect(await requestsTo(platform, '/upload/attachment')).toHaveLength(1);
  });
});
