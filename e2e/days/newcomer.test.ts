import { SPHERE_INVITATION_TOKEN } from '../../local-platform/accounts.ts';
import { button, expect, requestsTo, returnToApp } from '../app.ts';
import { expectNoStoredSecret } from '../secrets.ts';
import { CORE_HOME, fill, press } from '../signInForms.ts';
import { back, kill, test } from './day.ts';

const SPHERE = /^Logement et déménagement/;

test.use({ settings: CORE_HOME });

test('a newcomer follows a link, waits at the gate, and arrives in her first sphere', async ({
  page,
  platform,
  phoneOf,
}) => {
  const waiting = page.getByText(/est en attente de validation$/).last();

  await test.step('the link outlives the app, and signs her up', async () => {
    await page.goto(`/?link=${platform.origin}/invitation/accept/0/${SPHERE_INVITATION_TOKEN}`);
    await press(page, "S'inscrire");
    await expect(button(page, 'Créer mon compte')).toBeVisible();
    await kill(page);
    await press(page, "S'inscrire");
    await fill(page, {
      'Nom *': 'Durand',
      'Prénom *': 'Zoé',
      'Identifiant *': 'zoe',
      'Mot de passe *': 'Sans-Fin-2026',
    });
    await press(page, 'Créer mon compte');
    await expect(button(page, 'Remplir le formulaire')).toBeVisible();
  });

  await test.step('she fills in the entry form, and waits', async () => {
    await press(page, 'Remplir le formulaire');
    await button(page, /lien avec le ministère/).click();
    await press(page, 'Agent du ministère');
    await button(page, /Votre communauté/).click();
    await press(page, 'Communauté de Lisbonne');
    await page.getByLabel('Votre ville').fill('Lisbonne');
    await page.getByRole('radio', { name: 'Oui' }).click();
    await press(page, 'Envoyer ma réponse');
    await expect(waiting).toBeVisible();
    await kill(page);
    await expect(waiting).toBeVisible();
    await expect(button(page, 'Remplir le formulaire')).toBeHidden();
  });

  const nora = await phoneOf('nora');
  await button(nora, SPHERE).click();

  await test.step('let in, she is led to the sphere, and asked about e-mails', async () => {
    await platform.control('admissions', { login: 'zoe' });
    await returnToApp(page);
    await expect(page.getByRole('heading', { name: SPHERE })).toBeVisible();
    await expect(page.getByTestId(/^post /).first()).toBeVisible();
    await back(page);
    await button(page, /^Modifier: Recevoir/).click();
    await page.getByRole('radio', { name: 'Jamais' }).click();
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByText('Jamais')).toBeVisible();
    await press(page, 'Fermer');
    await expect(button(page, SPHERE)).toBeVisible();
    await expect(page.getByRole('tab', { name: 'Notifications', exact: true })).toBeVisible();
  });

  await test.step('her first words reach who invited her', async () => {
    await kill(page);
    await button(page, SPHERE).click();
    await press(page, 'Nouveau message');
    await page.getByPlaceholder('Quoi de neuf').fill('Bonjour, j’arrive en mars.');
    await press(page, 'Envoyer');
    const greeting = nora.getByTestId(/^post /).filter({ hasText: 'j’arrive en mars' });
    await expect(greeting).toContainText('Zoé Durand');
  });

  expect(await requestsTo(platform, '/invitation/accept')).toHaveLength(1);
  await expectNoStoredSecret(page, platform);
});
