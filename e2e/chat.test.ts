import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { button, expect, type Platform, pressTwice, setVisibility, test } from './app.ts';
import {
  field,
  heldTexts,
  message,
  openChat,
  openWindow,
  row,
  say,
  send,
  TRIO,
  tab,
  VETERANS,
} from './chats.ts';
import { startWith } from './pushes.ts';
import { start } from './session.ts';
import { goBack, readStacks } from './stacks.ts';
import { attach, pictureFile } from './threads.ts';

test.describe.configure({ timeout: 120_000 });

const FAILED = "L'envoi a échoué";
const SENDING = /Envoi en cours/;

/** Attachments count only at an address with a public-looking name. */
const publicOrigin = ({ origin }: Platform) => origin.replace(/\/\/[^:]+/, '//upload.localhost');

async function videoFile({ origin }: Platform) {
  const answer = await fetch(`${origin}/file/public/Visite.mp4`);
  const buffer = Buffer.from(await answer.arrayBuffer());
  return { name: 'visite.mp4', mimeType: 'video/mp4', buffer };
}

const badge = (page: Page, count: number) =>
  expect(tab(page)).toHaveText(new RegExp(`^\\D*${count || ''}\\D*$`));

test('two people write, with toast and badge, and what is read is read on every phone', async ({
  page,
  browser,
  platform,
}) => {
  await start(page, platform);
  await badge(page, 1);
  const sam = await openWindow(browser, platform, 'sam');
  await openChat(sam, 'Léa Moreau');

  const text = '<b>Voilà</b> & https://exemple.org/?a=1&b=2';
  await field(sam).fill(text);
  await pressTwice(button(sam, 'Envoyer'));
  const toast = page.getByTestId('chat toast');
  await expect(toast).toContainText(text);
  await badge(page, 2);
  await expect(field(sam)).toHaveValue('');
  await expect(sam.getByText(SENDING)).toBeHidden();
  await expect(message(sam, '<b>Voilà</b> &')).toHaveCount(1);

  await expect(toast).toBeHidden();
  await send(sam, 'Tu es là ?');
  await toast.getByRole('button').dispatchEvent('click');
  await expect(message(page, 'exemple.org/?a=1&b=2')).toBeVisible();

  const tablet = await openWindow(browser, platform, 'lea');
  await tab(tablet).click();
  await expect(row(tablet, 'Tu es là ?')).toBeVisible();
  await send(sam, 'Lu en arrivant');
  await expect(message(page, 'Lu en arrivant')).toBeInViewport();
  await expect(toast).toBeHidden();
  await expect(row(tablet, 'Lu en arrivant')).toBeVisible();
  await badge(tablet, 0);

  await test.step('pictures, a video and a GIF', async () => {
    await attach(page, [await pictureFile(platform, 'un.png'), await videoFile(platform)]);
    await button(page, 'GIF').click();
    await button(page, 'GIF 1').click();
    await send(page, 'Pour toi');
    await expect(button(page, 'Supprimer un.png')).toBeHidden();
    await expect(message(page, 'Pour toi')).toBeInViewport();
    await expect(message(sam, 'Pour toi')).toBeInViewport();
    await expect(page.getByText(SENDING)).toHaveCount(0);
    for (const name of [/\.gif$/, 'un.png', 'visite.mp4']) {
      await expect(button(sam, name).locator('img')).not.toHaveJSProperty('naturalWidth', 0);
    }
    await button(sam, 'visite.mp4').click();
    await expect.poll(() => readStacks(sam)).toContain('VideoPreviewerModal');
    await goBack(sam);
    await badge(tablet, 0);
  });

  await test.step('left by the system’s back, it counts as unread again', async () => {
    await goBack(page);
    await send(sam, 'Merci !');
    await badge(page, 1);
    await page.reload();
    await badge(page, 1);
  });
});

test('a group: a document, favourites, a new name, leaving and deleting', async ({
  page,
  browser,
  platform,
}) => {
  const write = (attachedUrl: string) =>
    platform.control('chat/write', { login: 'sam', discussionId: TRIO, attachedUrl });
  await write(`${publicOrigin(platform)}/file/public/Programme.pdf`);
  await write('file:///data/secret.png');
  await start(page, platform);
  await badge(page, 3);
  const kofi = await openWindow(browser, platform, 'kofi');
  await tab(kofi).click();

  await openChat(page, 'Sam, Mina');
  await expect(message(page, 'file:///data/secret.png')).toBeVisible();
  const download = page.waitForEvent('download');
  await button(page, 'Programme.pdf').click();
  expect((await download).suggestedFilename()).toBe('Programme.pdf');

  await field(page).fill('Tant pis');
  await button(page, 'Informations').click();
  await expect(page.getByText('3 membres')).toBeVisible();
  await button(page, 'Ajouter aux favoris').click();
  await expect(button(page, 'Retirer des favoris')).toBeVisible();
  await button(page, 'Modifier').click();
  const name = page.getByRole('textbox', { name: 'Modifier le nom de la discussion' });
  await name.fill('  ');
  await expect(page.getByText('Ce champ est obligatoire')).toBeVisible();
  await expect(button(page, 'Enregistrer')).toBeDisabled();
  await name.fill('Pique-nique');
  await button(page, 'Enregistrer').click();
  await expect(page.getByRole('heading', { name: 'Pique-nique' })).toBeVisible();
  await button(page, 'Mina Sato').click();
  await expect(page.getByText('@mina')).toBeVisible();
  await goBack(page);

  await button(page, 'Quitter la discussion').click();
  await button(page, 'Oui').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  await expect(row(page, 'Sam Okafor')).toBeVisible();
  await expect(row(page, 'Pique-nique')).toBeHidden();

  await row(kofi, 'Les anciens').click();
  await expect(message(kofi, 'n° 1000')).toBeVisible();
  await row(page, 'Les anciens').click({ delay: 800 });
  await button(page, 'Supprimer la discussion').click();
  await button(page, 'Oui').click();
  await expect(row(page, 'Les anciens')).toBeHidden();
  await expect.poll(() => readStacks(kofi)).toBe('HomeBottomTab');
  await expect(row(kofi, 'Les anciens')).toBeHidden();
});

test('an old discussion pages back, and stands still while it is read', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  await openChat(page, 'Les anciens');
  await expect(message(page, 'n° 1000')).toBeInViewport();
  await expect.poll(async () => (await heldTexts(page, VETERANS)).length).toBe(20);

  const list = page.getByTestId('chat');
  const topOf = async (text: string) => (await message(page, text).boundingBox())?.y;

  let letThrough = () => {};
  const gate = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route('**/bosh', async (route) => {
    if (route.request().postData()?.includes('<before>')) await gate;
    await route.continue();
  });
  await list.evaluate((element) => element.scroll(0, 0));
  await expect(page.getByRole('progressbar').last()).toBeInViewport();
  await expect(message(page, 'n° 982')).toBeInViewport();
  const place = await topOf('n° 982');
  letThrough();
  await expect(message(page, 'n° 980')).toBeAttached();
  await expect.poll(() => topOf('n° 982')).toBe(place);

  const attachedUrl = `${publicOrigin(platform)}/pictures/places/un.png`;
  await platform.control('chat/write', { login: 'sam', discussionId: VETERANS, attachedUrl });
  await say(platform, 'kofi', VETERANS, 'Du nouveau');
  await expect.poll(() => heldTexts(page, VETERANS)).toContain('Du nouveau');
  expect(await topOf('n° 982')).toBe(place);

  await expect(async () => {
    await list.evaluate((element) => element.scroll(0, 0));
    expect((await heldTexts(page, VETERANS)).length).toBeGreaterThan(120);
  }).toPass({ intervals: [100] });
  const numbers = (await heldTexts(page, VETERANS)).flatMap(
    (text) => /n° (\d+)/.exec(text)?.[1] ?? [],
  );
  expect(numbers.map(Number)).toEqual(numbers.map((_, at) => 1001 - numbers.length + at));

  await button(page, 'Aller à la fin').click();
  await expect(message(page, 'Du nouveau')).toBeInViewport();
  await expect(button(page, 'Aller à la fin')).toBeHidden();
  await button(page, 'Retour').click();
  await expect.poll(async () => (await heldTexts(page, VETERANS)).length).toBe(20);
});

test('on a busy phone a chat stays at its end, and asks for no older page', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  // What the list puts off comes only once the page has joined the one message that was held.
  await page.evaluate(() => {
    const later = setTimeout;
    Object.assign(globalThis, {
      setTimeout: (work: () => void, pause = 0) => later(work, pause || 500),
    });
  });
  await openChat(page, 'Les anciens');
  await expect(message(page, 'n° 990')).toBeAttached();
  await sleep(1500);
  await expect(message(page, 'n° 1000')).toBeInViewport();
  expect(await heldTexts(page, VETERANS)).toHaveLength(20);
});

test('a page that is too short to scroll in brings the one before', async ({ page, platform }) => {
  await page.setViewportSize({ width: 800, height: 2400 });
  await start(page, platform);
  await openChat(page, 'Les anciens');
  await expect(message(page, 'n° 978')).toBeInViewport();
  await expect(message(page, 'n° 1000')).toBeInViewport();
});

test('through a tunnel nothing is lost or doubled, and the chat comes back by itself', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  await openChat(page, 'Sam, Mina');
  await expect(message(page, 'Midi au parc')).toBeVisible();

  await test.step('a file that fails is taken back, and stays until it is sent', async () => {
    await page.route('**/chat-files/**', (route) => route.abort());
    await attach(page, [await pictureFile(platform, 'un.png')]);
    await send(page, 'La photo');
    await button(page, `${FAILED}: un.png`).click();
    await goBack(page);
    await openChat(page, 'Sam, Mina');
    await button(page, `${FAILED}: un.png`).click();
    await page.unroute('**/chat-files/**');
    await button(page, 'Envoyer').click();
    await expect(page.getByText(FAILED)).toBeHidden();
    await expect.poll(async () => (await heldTexts(page, TRIO)).at(-1)).toMatch(/^http.*un\.png$/);
  });

  await page.route('**/bosh', (route) => route.abort());
  await send(page, 'Dans le tunnel');
  await expect(page.getByText(SENDING)).toBeVisible();
  await page.context().setOffline(true);
  await expect(page.getByRole('alert').getByText('Votre appareil est hors-ligne.')).toBeVisible();
  await send(page, 'Sans réseau');
  await expect(page.getByRole('alert').getByText('Erreur de connexion au serveur')).toBeVisible();
  await expect(field(page)).toHaveValue('Sans réseau');

  await platform.control('chat/sessions/end', { login: 'lea' });
  const missed = Array.from({ length: 30 }, (_, at) => `Manqué ${at + 1}.`);
  for (const text of missed) await say(platform, 'mina', TRIO, text);
  await page.unroute('**/bosh');
  await page.context().setOffline(false);

  // The room never got it: it goes out once more by itself, behind what others have said.
  await expect
    .poll(async () => (await heldTexts(page, TRIO)).slice(-31))
    .toEqual([...missed, 'Dans le tunnel']);
  await expect(message(page, 'Dans le tunnel')).toBeInViewport();
  await expect(field(page)).toHaveValue('Sans réseau');
  await button(page, 'Envoyer').click();
  await expect(message(page, 'Sans réseau')).toBeInViewport();
  await expect(page.getByText(SENDING)).toBeHidden();

  await test.step('the server forgets the session', async () => {
    await platform.control('chat/sessions/end', { login: 'lea' });
    await say(platform, 'sam', TRIO, 'Après la coupure');
    await expect(message(page, 'Après la coupure')).toHaveCount(1, { timeout: 20_000 });
  });

  await test.step('the phone sleeps until its token must be renewed', async () => {
    const session = () => page.evaluate(() => kelvaroStore.getState().auth);
    const before = await session();
    await setVisibility(page, 'hidden');
    await page.route('**/bosh', (route) => route.abort());
    await platform.control('chat/sessions/end', { login: 'lea' });
    await say(platform, 'sam', TRIO, 'Pendant la nuit');
    await page.clock.setSystemTime((Number(before.expirationTimestamp) - 3600) * 1000);
    await page.unroute('**/bosh');
    await setVisibility(page, 'visible');
    await expect(message(page, 'Pendant la nuit')).toBeInViewport();
    expect((await session()).accessToken).not.toBe(before.accessToken);
  });
});

test('without its server the tab says so, and "reconnect" brings it back', async ({
  page,
  platform,
}) => {
  await page.route('**/discussions/sessions', (route) => route.abort());
  await start(page, platform);
  await tab(page).click();
  await expect(page.getByText('Discussions indisponibles')).toBeVisible({ timeout: 20_000 });
  await button(page, 'Se reconnecter').click();
  await expect(page.getByText('Chargement…')).toBeVisible();
  await page.unroute('**/discussions/sessions');
  await expect(row(page, 'Sam Okafor')).toBeVisible({ timeout: 20_000 });
});

test('somebody without a name chats under the login, and a sign-out ends the chat’s push', async ({
  page,
  platform,
}) => {
  await page.route('**/me', async (route) => {
    const response = await route.fetch();
    const { result } = await response.json();
    const nameless = { ...result, complete_name: '', sname: '', fname: '' };
    await route.fulfill({ response, json: { result: nameless } });
  });
  const atServer = () => platform.control('chat/people/lea');
  await startWith(page, { token: 'phone' });
  await start(page, platform);
  await expect.poll(atServer).toMatchObject({ pushTokens: ['phone'] });
  await openChat(page, 'Sam, Mina');
  await send(page, 'Sans nom');
  await expect
    .poll(() => page.evaluate(() => Object.values(kelvaroStore.getState().dialogs.entities)))
    .toContainEqual(
      expect.objectContaining({
        author: { id: 'person-lea', nickName: 'lea' },
        copyId: expect.any(String),
      }),
    );
  await goBack(page);

  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await button(page, 'Se déconnecter').click();
  await expect.poll(atServer).toMatchObject({ devices: [], pushTokens: [] });
});
