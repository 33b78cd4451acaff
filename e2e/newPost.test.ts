import { writeFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { button, expect, pressTwice, requestsTo, test } from './app.ts';
import { holdNext } from './holdNext.ts';
import { card } from './posts.ts';
import { start } from './session.ts';
import { enterSphere, goBack, readStacks } from './stacks.ts';
import { attach, open, pictureFile, SPHERE, writeAs } from './threads.ts';

const field = (page: Page) => page.getByPlaceholder('Quoi de neuf');

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

test('a post with a mention, a picture and a GIF is sent once, in private', async ({
  page,
  platform,
}, testInfo) => {
  await open(page, 'NewMessage', {});
  await field(page).fill('  ');
  await expect(button(page, 'Envoyer')).toBeDisabled();
  await expect(button(page, 'Avec les membres')).toBeVisible();

  // The answer to an earlier keyword comes last.
  await platform.control('faults', { kind: 'late', path: '/elasticsearch/get_persons' });
  await field(page).fill('Pour @');
  await expect.poll(() => requestsTo(platform, '/elasticsearch/get_persons')).toHaveLength(1);
  await expect(button(page, 'Joindre un fichier')).toBeHidden();
  await field(page).fill('Pour @@nouv');
  await button(page, '@@Nouveaux arrivants').click();
  await expect(field(page)).toHaveValue('Pour @@Nouveaux arrivants ');
  await expect(button(page, 'En privé')).toBeVisible();

  const picture = await pictureFile(platform, 'un.png');
  // From the disk: a browser of a busy machine takes long to be handed so much.
  const huge = testInfo.outputPath('huge.png');
  await writeFile(huge, Buffer.alloc(20 * 1024 * 1024 + 1));
  const alerts: string[] = [];
  page.on('dialog', (alert) => {
    alerts.push(alert.message());
    alert.accept();
  });
  await attach(page, [huge], 'Prendre une photo');
  await expect.poll(() => alerts).toEqual([expect.stringContaining('Taille maximale dépassée')]);
  await attach(page, [picture, picture]);
  await expect(button(page, 'Supprimer un.png')).toHaveCount(2);
  await button(page, 'Supprimer un.png').first().click();

  await button(page, 'Joindre un fichier').click();
  await button(page, 'Joindre un GIF').click();
  await button(page, 'GIF 1').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    await expect(button(page, 'GIF 30')).toBeVisible({ timeout: 200 });
  }).toPass({ intervals: [50] });
  expect(await requestsTo(platform, '/gif/v1/search')).toHaveLength(3);
  await page.getByPlaceholder('Rechercher sur Tenor').fill('bravo');
  await button(page, 'merci').click();
  await expect(button(page, 'merci à tous')).toBeVisible();
  await expect(button(page, 'GIF 1').locator('img')).toHaveAttribute('src', /gifs\/2\//);
  await button(page, 'GIF 1').click();
  await expect(button(page, 'Supprimer GIF')).toBeVisible();

  await pressTwice(button(page, 'Envoyer'));
  await expect.poll(() => readStacks(page)).toBe(`HomeBottomTab | ${SPHERE}: SphereBottomTab`);
  await expect
    .poll(() => requestsTo(platform, '/trune/write'))
    .toMatchObject([
      { choice_write: 3, attachments: { pictures: [{ filename: 'un.png' }] }, gifs: [{ id: '2' }] },
    ]);
  await expect(page.getByTestId(/^post \d/).filter({ hasText: 'Pour @@Nouveaux' })).toHaveCount(1);
  expect(await requestsTo(platform, '/gif/v1/registershare')).toHaveLength(1);
});

test('a private post waits for the options, and is private still after a failure', async ({
  page,
  platform,
}) => {
  const options = Promise.withResolvers<void>();
  await page.route('**/sphere/getOptions*', (route) =>
    options.promise.then(() => route.continue()),
  );
  await open(page, 'NewMessage', { login: 'mina' });
  await field(page).pressSequentially('entre nous');
  await expect(field(page)).toHaveValue('@mina entre nous');
  await expect(button(page, 'Envoyer')).toBeDisabled();
  options.resolve();

  await attach(page, [await pictureFile(platform, 'un.png')]);
  const film = { name: 'film.mp4', mimeType: 'video/mp4', buffer: Buffer.from('film') };
  await attach(page, [film], 'Filmer une vidéo');
  await expect(button(page, 'Supprimer film.mp4')).toBeVisible();
  await platform.control('faults', { kind: 'refuse', path: '/upload/attachment', times: 4 });
  await button(page, 'Envoyer').click();
  await page.getByText("L'envoi a échoué").click();
  await expect(field(page)).toHaveValue('@mina entre nous');
  await expect(button(page, 'Supprimer un.png')).toBeVisible();
  await button(page, 'Envoyer').click();

  const posts = page.getByTestId(/^post /).filter({ hasText: 'entre nous' });
  await expect(posts).toHaveAttribute('data-testid', /^post \d/);
  const attachments = { documents: [{ filename: 'film.mp4', type: 'camera' }] };
  expect(await requestsTo(platform, '/trune/write')).toMatchObject([
    { choice_write: 3, attachments },
  ]);
});

test('while its picture goes up, the feed shows what others have written', async ({
  page,
  platform,
}) => {
  await enterSphere(page, SPHERE);
  await open(page, 'NewMessage', {});
  await field(page).fill('Vue du toit');
  await attach(page, [await pictureFile(platform, 'un.png')]);
  const upload = await holdNext(page, '**/upload/attachment');
  await button(page, 'Envoyer').click();
  await upload.asked;
  await goBack(page);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  await writeAs(platform, 'nora', 'Pendant l’envoi');
  await enterSphere(page, SPHERE);
  await expect(card(page, 'Pendant l’envoi')).toBeVisible();
  await upload.answer();
  await expect(card(page, 'Vue du toit').getByRole('button', { name: "J'aime" })).toBeVisible();
  await expect(card(page, 'Vue du toit')).toHaveCount(1);
});

test('a failed post that is pressed while another one is being mended is not lost', async ({
  page,
}) => {
  const json = { result: { trune_id: -1 } };
  const headers = { 'Access-Control-Allow-Origin': '*' };
  await page.route('**/trune/write', (route) => route.fulfill({ json, headers }), { times: 2 });
  await enterSphere(page, SPHERE);
  for (const text of ['Premier', 'Second']) {
    await open(page, 'NewMessage', {});
    await field(page).fill(text);
    await button(page, 'Envoyer').click();
    await expect(card(page, text)).toContainText("L'envoi a échoué");
  }
  const press = (text: string) =>
    card(page, text).getByText("L'envoi a échoué").filter({ visible: true }).click();
  await press('Premier');
  await field(page).fill('En mieux');
  await enterSphere(page, SPHERE);
  await press('Second');
  await expect(field(page)).toHaveValue('En mieux');
  await button(page, 'Envoyer').click();
  await expect(card(page, 'En mieux').getByRole('button', { name: "J'aime" })).toBeVisible();
  await expect(card(page, 'Second')).toContainText("L'envoi a échoué");
  await expect(card(page, 'Premier')).toHaveCount(0);
});

test('a text for one sphere is not sent into another', async ({ page }) => {
  const write = () => button(page, 'Nouveau message').filter({ visible: true }).last().click();
  const lastField = field(page).filter({ visible: true }).last();
  // Over a text in a sheet, spheres share one stack.
  await open(page, 'ReportModal', { id: 'sam', reportTarget: 'PROFILE' });
  await page.getByRole('dialog').getByRole('textbox').fill('Du spam');
  await enterSphere(page, 'cafe');
  await write();
  await lastField.fill('Pour le café seulement');
  await enterSphere(page, 'projets');
  await write();
  await expect(lastField).toHaveValue('');
  await goBack(page);
  await enterSphere(page, 'cafe');
  await write();
  await expect(lastField).toHaveValue('Pour le café seulement');
});
