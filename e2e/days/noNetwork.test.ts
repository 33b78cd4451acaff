import type { Page } from '@playwright/test';
import { button, expect, requestsTo } from '../app.ts';
import { field, message, openChat, row, send } from '../chats.ts';
import { openTab } from '../portals.ts';
import { card, post, scrollToPost } from '../posts.ts';
import { start } from '../session.ts';
import { attach, comment, pictureFile, writeAs } from '../threads.ts';
import { back, enterTunnel, kill, test, visit } from './day.ts';

const PICNIC = 522;
const WAITING = 'En attente du réseau';

async function answer(phone: Page, text: string) {
  await phone.getByPlaceholder('Commenter').fill(text);
  await button(phone, 'Envoyer').click();
}

test('a whole day without network: what was seen is read, what is written arrives once', async ({
  page: lea,
  platform,
  phoneOf,
}) => {
  const parent = await writeAs(platform, 'nora', 'Qui a des cartons ?');
  await writeAs(platform, 'mina', 'Moi, une dizaine.', { parent });
  const openThread = (phone: Page) =>
    post(phone, parent)
      .getByRole('button', { name: /omment/ })
      .first()
      .click();

  async function readEverything() {
    await visit(lea, 'Logement et déménagement');
    await openThread(lea);
    await expect(comment(lea, 'Moi, une dizaine.')).toBeVisible();
    await back(lea);
    await back(lea);
    await visit(lea, 'Sorties et projets');
    await expect(post(lea, PICNIC)).toContainText('Parc Eduardo VII');
    await back(lea);
    await button(lea, /^Accéder au portail/)
      .first()
      .click();
    await expect(lea.getByRole('tab', { name: 'Articles' })).toBeVisible();
    await openTab(lea, 'Articles');
    await lea.getByRole('link', { name: 'S’installer à Saint-Louis' }).click();
    await expect(lea.getByRole('heading', { name: 'S’installer à Saint-Louis' })).toBeVisible();
    await back(lea);
    await back(lea);
    await openTab(lea, 'Mon compte');
    await expect(lea.getByRole('heading', { name: 'Léa Moreau' })).toBeVisible();
    await openTab(lea, 'Mes sphères');
  }

  await start(lea, platform);
  await test.step('the evening before', readEverything);
  await openChat(lea, 'Sam, Mina');
  await expect(message(lea, 'Midi au parc')).toBeVisible();
  const leaveTunnel = await enterTunnel(lea, platform);
  await test.step('an open chat stays readable, and keeps in its field what it can’t send', async () => {
    await send(lea, 'Midi, parfait.');
    await expect(lea.getByText('Erreur de connexion au serveur').last()).toBeVisible();
    await expect(field(lea)).toHaveValue('Midi, parfait.');
    await expect(message(lea, 'Midi au parc')).toBeVisible();
  });
  await kill(lea);
  await test.step('the morning, without network', readEverything);

  await test.step('a post with a picture, a comment, and one that is taken back', async () => {
    await visit(lea, 'Logement et déménagement');
    await button(lea, 'Nouveau message').click();
    await lea.getByPlaceholder('Quoi de neuf').fill('Vue du train');
    await attach(lea, [await pictureFile(platform, 'un.png')]);
    await button(lea, 'Envoyer').click();
    await expect(card(lea, 'Vue du train')).toContainText(WAITING);
    await scrollToPost(lea, parent);
    await openThread(lea);
    await answer(lea, 'Je passe les prendre.');
    await answer(lea, 'Ou peut-être pas.');
    await comment(lea, 'Ou peut-être pas.').click({ delay: 700, position: { x: 20, y: 8 } });
    await button(lea, 'Supprimer').click();
    await expect(comment(lea, 'Ou peut-être pas.')).toHaveCount(0);
  });

  await test.step('all of it outlives the phone', async () => {
    await kill(lea);
    await visit(lea, 'Logement et déménagement');
    await expect(card(lea, 'Vue du train')).toContainText(WAITING);
    await scrollToPost(lea, parent);
    await openThread(lea);
    await expect(comment(lea, 'Je passe les prendre.')).toContainText(WAITING);
    await back(lea);
    await back(lea);
    await openTab(lea, 'Discussions');
    await expect(lea.getByText('Discussions indisponibles')).toBeVisible({ timeout: 20_000 });
  });

  // Her answer to the onboarding, which would cover her home.
  await platform.control('as/mina/profile/set_item', { key: '2', value: 'W' });
  const mina = await phoneOf('mina');
  await test.step('the others went on meanwhile', async () => {
    await openChat(mina, 'Sam, Léa');
    await send(mina, 'Léa, tu es là ?');
    await writeAs(platform, 'nora', 'Il en manque encore trois.', { parent });
  });

  await test.step('in the evening both phones show the same', async () => {
    await leaveTunnel();
    await row(lea, 'Léa, tu es là ?').click({ timeout: 30_000 });
    await send(lea, 'Midi, parfait.');
    for (const phone of [lea, mina]) {
      await expect(message(phone, 'Midi, parfait.')).toHaveCount(1);
      await back(phone);
      await openTab(phone, 'Mes sphères');
      await visit(phone, 'Logement et déménagement');
      await expect(card(phone, 'Vue du train')).toHaveCount(1);
      await expect(phone.getByText(WAITING)).toHaveCount(0);
      await scrollToPost(phone, parent);
      await openThread(phone);
      await expect(phone.getByTestId(/^comment /)).toHaveText([
        /Je passe/,
        /encore trois/,
        /une dizaine/,
      ]);
    }
    // The comment doesn't wait for the picture.
    const written = (await requestsTo(platform, '/trune/write')) as { string: string }[];
    expect(
      written.flatMap(({ string }) => string.match(/Vue du|Je passe|peut-être/) ?? []).sort(),
    ).toEqual(['Je passe', 'Vue du']);
    expect(await requestsTo(platform, '/upload/attachment')).toHaveLength(1);
  });
});
