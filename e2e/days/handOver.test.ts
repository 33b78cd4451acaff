import type { Page } from '@playwright/test';
import { PASSWORD } from '../../local-platform/accounts.ts';
import { button, expect, requestsTo } from '../app.ts';
import { field, message, openChat, say, send, TRIO } from '../chats.ts';
import { openTab } from '../portals.ts';
import { cards, post, scrollToPost } from '../posts.ts';
import { placesWith, readKept } from '../secrets.ts';
import { fill, openForm, signIn } from '../signInForms.ts';
import { attach, pictureFile, writeAs } from '../threads.ts';
import { back, enterTunnel, kill, test, visit } from './day.ts';

const [LEASE, SURVEY] = [5021, 515];
const ADDRESS = 'lea@ailleurs.test';
/** Paul is neither in her chats, nor in the workshop, nor among those who move. */
const HERS = [
  ADDRESS,
  'lea@nivora.test',
  'Harbour Makers',
  'Logement et déménagement',
  'Midi au parc',
  'Bail signé',
  'confidence',
  'cache picked',
];

/** Where the phone holds something of hers: in the store, saved, or on the screen. */
async function tracesOfHer(page: Page) {
  const { places } = await readKept(page);
  const tables = await page.evaluate(() =>
    Object.entries(kelvaroStore.getState()).map(([key, table]) => [key, JSON.stringify(table)]),
  );
  return placesWith(
    { ...places, ...Object.fromEntries(tables), screen: await page.content() },
    HERS,
  );
}

test('an account is changed and left, and the next person sees nothing of it', async ({
  page,
  platform,
}) => {
  const { control } = platform;
  await control('as/lea/profile/set_item', { key: '2', value: 'N' });
  await page.goto('/');
  await openForm(page);
  await signIn(page, 'lea');

  await test.step('a new address, a secret identity, a weekly summary', async () => {
    await openTab(page, 'Mon compte');
    await button(page, /Mon compte/).click();
    await button(page, 'Adresses e-mail').click();
    await fill(page, { 'Saisissez une adresse e-mail': ADDRESS });
    await button(page, 'Ajouter cette adresse').click();
    await fill(page, { 'Mot de passe': PASSWORD });
    await button(page, 'Valider').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByText(ADDRESS)).toBeVisible();
    await back(page);

    await button(page, 'Informations personnelles').click();
    await page.getByRole('switch').click();
    await control('faults', { kind: 'late', path: '/me/identity', delay: 60_000 });
    await button(page, 'Enregistrer').click();
    await expect.poll(() => requestsTo(platform, '/me/identity')).toEqual([{ anonymous: true }]);
    await kill(page);
    await openTab(page, 'Mon compte');
    await button(page, /Mon compte/).click();
    await button(page, 'Informations personnelles').click();
    await expect(page.getByRole('switch')).toBeChecked();
    await back(page);
    await back(page);

    await button(page, /Notifications/).click();
    await button(page, 'Fréquence des e-mails').click();
    await button(page, /^Modifier: Recevoir par e-mail un résumé/).click();
    await page.getByRole('radio', { name: 'Une fois par semaine' }).click();
    await button(page, 'Fermer').last().click();
    await expect
      .poll(() => requestsTo(platform, '/profile/set_item'))
      .toContainEqual(expect.objectContaining({ value: 'W' }));
    await back(page);
    await back(page);
  });

  await test.step('a new picture', async () => {
    await button(page, /Mes profils/).click();
    await button(page, /Profil public/).click();
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Changer de photo').click();
    await (await chooser).setFiles(await pictureFile(platform, 'moi.png'));
    await button(page, 'Enregistrer').click();
    await expect(page.locator('img[src*="/uploads/"]').filter({ visible: true })).toHaveCount(1);
    await back(page);
    await back(page);
    await expect(page.locator('img[src*="/uploads/"]').filter({ visible: true })).toHaveCount(1);
  });

  const download = await test.step('she leaves something in every room', async () => {
    await openTab(page, 'Mes sphères');
    await button(page, /^Rechercher/).click();
    await page.getByRole('textbox', { name: 'Rechercher' }).fill('bail');
    await expect(page.getByTestId('result BOXRESOURCE-7001')).toBeVisible();
    await back(page);

    await button(page, /^Accéder au portail/)
      .first()
      .click();
    await expect(page.getByText('Bonnes fêtes à toutes et à tous')).toBeVisible();
    await back(page);

    await visit(page, 'Sorties et projets');
    await (await scrollToPost(page, SURVEY)).getByRole('checkbox', { name: 'Jeudi' }).click();
    await back(page);

    await visit(page, 'Vivre à Lisbonne');
    const saving = page.waitForEvent('download');
    await (await scrollToPost(page, LEASE)).getByRole('button', { name: /^Bail signé/ }).click();
    const saved = await saving;
    await scrollToPost(page, 5008);
    await back(page);

    await openChat(page, 'Sam, Mina');
    await attach(page, [await pictureFile(platform, 'un.png')]);
    await send(page, 'Une confidence.');
    await expect(message(page, 'Une confidence.')).toBeVisible();
    await expect(page.getByText(/Envoi en cours/)).toHaveCount(0);
    await field(page).fill('Une autre confidence');
    await back(page);
    return saved.url();
  });
  const isDownloaded = () =>
    page.evaluate(
      (url) =>
        fetch(url).then(
          () => true,
          () => false,
        ),
      download,
    );

  await test.step('she signs out in a tunnel, with a post still waiting', async () => {
    const leaveTunnel = await enterTunnel(page, platform);
    await openTab(page, 'Mes sphères');
    await visit(page, 'Le potager partagé');
    await button(page, 'Nouveau message').click();
    await page.getByPlaceholder('Quoi de neuf').fill('Une dernière confidence');
    await attach(page, [await pictureFile(platform, 'deux.png')]);
    await button(page, 'Envoyer').click();
    await expect(page.getByText('En attente du réseau')).toBeVisible();
    await back(page);
    expect((await tracesOfHer(page)).join()).toMatch(/store:offline.*cache picked/);

    await openTab(page, 'Mon compte');
    await button(page, 'Se déconnecter').click();
    await expect(page.getByText('Conçu par')).toBeVisible();
    await expect.poll(() => tracesOfHer(page)).toEqual([]);
    expect(await isDownloaded()).toBe(false);
    await leaveTunnel();
  });

  await test.step('Paul takes the phone', async () => {
    await openForm(page);
    await signIn(page, 'paul');
    await fill(page, { code: '123456' });
    await button(page, 'Valider').click();
    await expect(page.getByText('Le potager partagé')).toBeVisible();
    await say(platform, 'mina', TRIO, 'Ta confidence est bien gardée.');
    await writeAs(platform, 'nora', 'Une confidence entre déménageurs.');
    await button(page, /^Rechercher/).click();
    await page.getByRole('textbox', { name: 'Rechercher' }).fill('bail');
    await expect(
      page
        .getByText(/^Aucun résultat/)
        .or(page.getByTestId(/^result /))
        .first(),
    ).toBeVisible();
    await expect(page.getByTestId('result BOXRESOURCE-7001')).toHaveCount(0);
    await back(page);
    await visit(page, 'Sorties et projets');
    await scrollToPost(page, SURVEY);
    await expect(
      post(page, SURVEY).getByRole('checkbox', { name: 'Jeudi', checked: true }),
    ).toHaveCount(0);
    await back(page);
    await openTab(page, 'Discussions');
    await expect(page.getByTestId(/^discussion /)).toHaveCount(0);
    await openTab(page, 'Mon compte');
    await expect(page.getByRole('heading', { name: 'Paul Girard' })).toBeVisible();
    expect(await tracesOfHer(page)).toEqual([]);

    await kill(page);
    await writeAs(platform, 'nora', 'Les radis sont sortis.', { sphere_id: 'potager' });
    await visit(page, 'Le potager partagé');
    await expect(cards(page)).toHaveText([/Les radis/]);
    expect(await tracesOfHer(page)).toEqual([]);
    expect(JSON.stringify(await requestsTo(platform, '/trune/write'))).not.toContain('dernière');
  });
});
