import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expect, pressTwice, requestsTo, test } from './app.ts';
import { holdNext } from './holdNext.ts';
import { start } from './session.ts';
import { currentRoute, goBack, openRoute, readStacks } from './stacks.ts';

const ROOT = '/spheres/logement/boxresources';

const row = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const openBox = (page: Page, params: object = {}) =>
  openRoute(page, 'Box', { externalId: 'logement', routeKey: JSON.stringify(params), ...params });

/** The file that the browser saves because of this. */
async function saved(page: Page, act: () => Promise<unknown>) {
  const [download] = await Promise.all([page.waitForEvent('download'), act()]);
  return { name: download.suggestedFilename(), bytes: await readFile(await download.path()) };
}

test('documents come whole or in parts, once, and failures say so', async ({ page, platform }) => {
  await start(page, platform);
  await openBox(page);

  const guide = await saved(page, () => pressTwice(row(page, 'Guide du déménagement.pdf')));
  expect(guide.name).toBe('Guide du déménagement.pdf');
  expect(guide.bytes.toString('latin1')).toContain('(Guide du déménagement.pdf)');
  await saved(page, () => row(page, 'Guide du déménagement.pdf').click());
  const path = `${platform.env.BASIC_URL}/file/whole/${encodeURIComponent(guide.name)}`;
  expect(await requestsTo(platform, path)).toHaveLength(1);

  const title = 'Inventaire des cartons, pièce par pièce, avec leur poids.XLSX';
  await platform.control('faults', {
    kind: 'cut',
    path: `/file/parts/${encodeURIComponent(title)}`,
  });
  await row(page, title).click();
  await expect(page.getByText(/connexion/i)).toBeVisible();
  const inventory = await saved(page, () => row(page, title).click());
  expect(inventory.bytes.equals(Buffer.alloc(250_000, `parts/${title}\n`))).toBe(true);

  await row(page, 'Ancien règlement.pdf').click();
  await expect(page.getByText('Ce fichier n’a pas pu être téléchargé.')).toBeVisible();

  // Another screen ends a download, without a word.
  const plans = row(page, 'Plans des quartiers.pdf');
  await plans.click();
  await expect(plans).toContainText(/[1-9]\d?%/);
  const ended = page.waitForEvent('requestfailed', (request) => request.url().includes('/slow/'));
  await row(page, 'Visite du port.mp4').click();
  await ended;
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0);
  await row(page, 'Fermer').click();
  await expect(plans).toBeEnabled();
  await expect(plans).not.toContainText('%');
});

test('a download stays with its document in a folder of 2,000', async ({ page, platform }) => {
  await start(page, platform);
  await openBox(page);
  await row(page, 'Archives, 2000 fichiers').click();
  const download = page.waitForEvent('download', { timeout: 40_000 });
  await row(page, 'Quittance 2.pdf').click();
  await expect(page.getByText(/^\d+%$/)).toBeVisible();
  await page.mouse.wheel(0, 200_000);
  await expect(row(page, 'Quittance 2000.pdf')).toBeInViewport();
  expect(await page.getByText(/^\d+%$/).count()).toBe(0);
  expect(await row(page, /Quittance/).count()).toBeLessThan(50);
  expect((await download).suggestedFilename()).toBe('Quittance 2.pdf');
});

test('folders and links lead where they say', async ({ page, platform }) => {
  await start(page, platform, 'ines');
  await platform.control('faults', { kind: 'refuse', path: ROOT, message: 'no-permission' });
  await openBox(page);
  await expect(row(page, 'Réessayer')).toBeVisible();
  await expect(page.getByText('La box est vide')).toBeHidden();
  await row(page, 'Réessayer').click();

  // Of two folders, the one pressed last counts, whichever answers last.
  const late = await holdNext(page, '**/children');
  await row(page, 'Archives').click();
  await late.asked;
  await row(page, 'Baux et contrats').click();
  await expect(row(page, 'Brouillons')).toBeVisible();
  await late.answer();
  await row(page, 'Brouillons').click();
  await expect(page.getByText('Ce dossier est vide')).toBeVisible();
  await row(page, 'Quitter le dossier Brouillons').click();
  await row(page, 'Quitter le dossier Baux et contrats').click();

  await platform.control('faults', { kind: 'refuse', path: '/boxresources/7001' });
  await row(page, 'Le bail type.pdf').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await goBack(page);
  const lease = await saved(page, () => row(page, 'Le bail type.pdf').click());
  expect(lease.bytes.toString('latin1')).toContain('Bail type à Lisbonne');

  const article = { screen: 'Article', params: { articleId: 302, orgId: 1 } };
  for (const [link, name, params] of [
    ['Un dossier d’une autre box', 'AlertModal', { message: expect.stringContaining('dossiers') }],
    ['Le mot d’accueil', 'Thread', { externalId: 'accueil', truneId: expect.any(Number) }],
    ['Lisbonne en un jour', 'ExternalLink', { uri: 'https://example.org/lisbonne' }],
  ] as const) {
    await row(page, link).click();
    await expect.poll(() => currentRoute(page)).toMatchObject({ name, params });
    await goBack(page);
  }
  await row(page, 'Préparer son départ').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Box > PortalBottomTab');
  const portal = await page.evaluate(() =>
    kelvaroNavigation.getRootState()?.routes[0]?.state?.routes.at(-1),
  );
  expect(portal?.params).toMatchObject({ routeKey: '1', params: article });
  await row(page, 'Retour').click();

  await row(page, 'Conseil des habitants').click();
  await expect(page.getByText(/pas les droits/)).toBeVisible();
  await expect(row(page, 'Archives')).toBeVisible();
});

test('each upload ends by itself, in the folder where it began', async ({ page, platform }) => {
  await start(page, platform);
  await openBox(page);
  await row(page, 'Baux et contrats').click();
  await expect(row(page, 'Brouillons')).toBeVisible();
  const upload = async (...names: string[]) => {
    const chooser = page.waitForEvent('filechooser');
    await row(page, 'Ajouter des fichiers').click();
    await (await chooser).setFiles(
      names.map((name) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(name) })),
    );
  };

  const late = await holdNext(page, '**/upload/box_resource');
  await upload('my.pdfs.pdf');
  await late.asked;
  await platform.control('faults', { kind: 'cut', path: '/upload/box_resource' });
  await upload('lost.txt');
  // The banner slides over the header, and would take away a press that it meets there.
  await row(page, /Impossible de téléverser/).click();
  await expect(page.getByText(/Impossible de téléverser/)).toHaveCount(0);
  await expect(row(page, 'lost.txt')).toBeHidden();
  await upload('Makefile', 'notes.txt');
  for (const name of ['Makefile', 'notes.txt']) {
    await expect(page.getByRole('button', { name, exact: true, disabled: false })).toBeVisible();
  }
  await expect(row(page, 'my.pdfs.pdf')).toBeDisabled();

  // The platform has this one, and only its answer gets lost.
  await platform.control('faults', { kind: 'cut', path: ROOT });
  await upload('arrived.txt');
  await row(page, /Impossible de téléverser/).click();
  await expect(row(page, 'arrived.txt')).toBeEnabled();

  await row(page, 'Quitter le dossier').click();
  await expect(row(page, 'Archives')).toBeVisible();
  await late.answer();
  await expect(row(page, 'my.pdfs.pdf')).toBeHidden();
  await row(page, 'Baux et contrats').click();
  await expect(row(page, 'my.pdfs.pdf')).toBeEnabled();
  const { bytes } = await saved(page, () => row(page, 'my.pdfs.pdf').click());
  expect(String(bytes)).toBe('my.pdfs.pdf');
});

test('a file that was found opens once, in a box of its own', async ({ page, platform }) => {
  await start(page, platform, 'ines');
  await openBox(page);
  await row(page, 'Archives').click();
  await expect(row(page, 'Quittance 1.pdf')).toBeVisible();
  let downloads = 0;
  page.on('download', () => downloads++);

  const found = { fromUnifiedSearch: true, fileId: '7001', name: 'Bail', ext: 'pdf' };
  expect((await saved(page, () => openBox(page, found))).name).toBe('Bail.pdf');
  await expect(row(page, 'Ajouter des fichiers')).toBeHidden();
  await row(page, 'Baux et contrats').click();
  await row(page, 'Quitter le dossier Baux').click();
  await expect(row(page, 'Archives, 2000')).toBeVisible();
  expect(downloads).toBe(1);
  await goBack(page);
  await expect(row(page, 'Quittance 1.pdf')).toBeVisible();

  expect((await saved(page, () => openBox(page, { fileId: '7003' }))).name).toBe(
    'Guide du déménagement.pdf',
  );
  expect((await saved(page, () => openBox(page, { fileId: '7001' }))).name).toBe(
    'Bail type à Lisbonne.pdf',
  );
});

test('a wanted file whose address does not come opens with its folder, once', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  let downloads = 0;
  page.on('download', () => downloads++);
  const path = '/boxresources/7001';
  const enterFolder = () => row(page, 'Baux et contrats').click();
  const leaveFolder = () => row(page, 'Quitter le dossier Baux').click();

  for (const kind of ['refuse', 'status']) {
    await platform.control('faults', { kind, path });
    await Promise.all([page.waitForResponse(`**${path}`), openBox(page, { fileId: '7001' })]);
    expect((await saved(page, enterFolder)).name).toBe('Bail type à Lisbonne.pdf');
    await leaveFolder();
    await expect(row(page, 'Archives')).toBeVisible();
    await enterFolder();
    await expect(row(page, 'Brouillons')).toBeVisible();
    await goBack(page);
  }

  // The folder is reached before the address comes.
  const late = await holdNext(page, `**${path}`);
  await openBox(page, { fileId: '7001' });
  await late.asked;
  await saved(page, enterFolder);
  await late.answer();
  await leaveFolder();
  await expect(row(page, 'Archives')).toBeVisible();
  await expect(row(page, 'Bail type à Lisbonne.pdf')).toBeHidden();
  expect(downloads).toBe(3);
  expect(await requestsTo(platform, path)).toHaveLength(3);
});

test('an upload that outlasts its box shows in every open box of its sphere', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  await openBox(page);
  const late = await holdNext(page, '**/upload/box_resource');
  const chooser = page.waitForEvent('filechooser');
  await row(page, 'Ajouter des fichiers').click();
  await (await chooser).setFiles({
    name: 'notes.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('notes'),
  });
  await late.asked;
  await goBack(page);

  await openBox(page, { externalId: 'accueil' });
  await expect(page.getByText('La box est vide')).toBeVisible();
  for (const params of [{}, { fromUnifiedSearch: true }]) {
    await Promise.all([page.waitForResponse(`**${ROOT}`), openBox(page, params)]);
  }
  await late.answer();
  for (const _ of ['upper', 'lower']) {
    await expect(row(page, 'notes.txt')).toBeEnabled();
    await goBack(page);
  }
  expect(await requestsTo(platform, '/spheres/accueil/boxresources')).toHaveLength(1);
});
