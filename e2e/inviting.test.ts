import type { Page } from '@playwright/test';
import { button, expect, pressTwice, requestsTo, test } from './app.ts';
import { start } from './session.ts';
import { readStacks } from './stacks.ts';
import { open, writeAs } from './threads.ts';

const addressField = (page: Page) => page.getByPlaceholder('camille.martin@example.com');
const address = (page: Page, name: string) => page.getByRole('checkbox', { name });
const send = (page: Page) => button(page, 'Envoyer les invitations');

test('people are invited from 5,000 contacts and by hand, with a text and a role', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  await platform.control('faults', { kind: 'status', path: '/organizations/2/roles' });
  await open(page, 'NewInvitation', { externalId: 'workshop' });
  await button(page, 'Ajouter des adresses e-mail').click();

  await address(page, 'alba.novak1@example.com').click();
  await address(page, 'contact8@work.example').click();
  expect(await page.getByTestId(/^contact /).count()).toBeLessThan(40);

  await addressField(page).fill('alba.novak1@example.com');
  await addressField(page).press('Enter');
  await expect(address(page, 'alba.novak1@example.com').last()).toBeChecked();
  await addressField(page).fill('alba.novak1@example.com');
  await button(page, 'Ajouter cette adresse').click();
  await expect(page.getByText('Cette adresse est déjà ajoutée')).toBeVisible();

  await addressField(page).fill('mina@');
  await button(page, 'Valider').click();
  await expect(page.getByText('Adresse e-mail invalide')).toBeVisible();
  await addressField(page).fill('mina@nivora.test');
  await button(page, 'Valider').click();

  // The cross changes nothing.
  await button(page, '3 personnes sélectionnées').click();
  await address(page, 'mina@nivora.test').click();
  await button(page, 'Fermer').click();
  await expect(button(page, '3 personnes sélectionnées')).toBeVisible();

  // The roles were lost on their way: a press asks again.
  await expect(send(page)).toBeDisabled();
  await expect(async () => {
    await button(page, 'Choisir un rôle').click();
    await page.getByText('Key holder').click({ timeout: 1000 });
  }).toPass();
  await page.getByPlaceholder(/Ajoutez quelques mots/).fill('Viens !');
  await pressTwice(send(page));

  await expect(page.getByText('Vos invitations sont parties !')).toBeVisible();
  expect(await readStacks(page)).toBe('HomeBottomTab');
  expect(await requestsTo(platform, '/sphere/invite')).toEqual([
    {
      guest: 'alba.novak1@example.com,contact8@work.example,mina@nivora.test',
      role_id: 4,
      message: 'Viens !',
      sphere_id: 'workshop',
    },
  ]);
});

test('without contacts and roles people are typed, and a lost invitation says so', async ({
  page,
  platform,
}) => {
  await page.addInitScript(() => Reflect.set(globalThis, 'kelvaroRefusesContacts', true));
  await page.route('**/organizations/2/roles', (route) =>
    route.fulfill({ json: { result: { roles: [] } } }),
  );
  await start(page, platform);
  await open(page, 'NewInvitation', { externalId: 'workshop' });
  await expect(button(page, 'Passer cette étape')).toBeHidden();
  await button(page, 'Ajouter des adresses e-mail').click();
  await addressField(page).fill('mina@nivora.test');
  await expect(page.getByRole('checkbox')).toHaveCount(0);
  await button(page, 'Valider').click();

  await platform.control('faults', { kind: 'cut', path: '/sphere/invite' });
  await send(page).click();
  await expect(page.getByRole('alert').filter({ hasText: 'Connexion indisponible' })).toBeVisible();
  expect(await requestsTo(platform, '/sphere/invite')).toEqual([
    { guest: 'mina@nivora.test', sphere_id: 'workshop' },
  ]);
});

test('a long press on a sphere shows its sheet, which marks all read and enters', async ({
  page,
  platform,
}) => {
  await writeAs(platform, 'nora', 'Des cartons à donner');
  await start(page, platform);
  const openSheet = async () => {
    await page.getByText('Logement et déménagement').first().hover();
    await page.mouse.down();
    await expect(page.getByRole('dialog')).toBeVisible();
    await page.mouse.up();
  };

  await openSheet();
  await expect(page.getByText('Administrateurs (2)')).toBeVisible();
  await button(page, 'Tout marquer comme lu').click();
  await expect.poll(() => requestsTo(platform, '/person/read_messages')).toHaveLength(1);

  await openSheet();
  await expect(button(page, 'Tout marquer comme lu')).toBeHidden();
  await button(page, 'Entrer').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | logement: SphereBottomTab');
});
