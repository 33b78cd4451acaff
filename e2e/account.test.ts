/*
 * Works through the account screens in a browser: personal details, addresses, deletion and the
 * onboarding. A person signs in first, then the test acts through the French labels, so a changed
 * wording breaks it. Failures are planted through the platform's control calls or a page route,
 * and have to be in place before the press they are meant for. The results are read from the page,
 * from the app's store and navigation, and from the request bodies that the platform received.
 */
import type { Page } from '@playwright/test';
import { DELETION_CODE, PASSWORD } from '../local-platform/accounts.ts';
import { button, expect, type Platform, pressTwice, requestsTo, test } from './app';
import { signInAs } from './session';
import { expectRoute, readStacks } from './stacks';

/**
 * Without the exact match "Nom" would also find "Prénom", since names are otherwise compared as
 * parts and without regard to case.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const goBack = (page: Page) => button(page, 'Retour').click();

/** Sees the banner, and takes it off the header. */
async function expectBanner(page: Page, text: string) {
  await page.getByText(text).click();
  // Once it is gone, the same text can be expected again: a second match then has to be a new
  // banner.
  await expect(page.getByText(text)).toHaveCount(0);
}

/**
 * Ends on the account screen. Signing in comes before the first page load, and canPass is handed
 * on to it unchanged.
 */
async function openSettings(page: Page, platform: Platform, login: string, canPass = true) {
  await signInAs(page, platform, login, canPass);
  await page.goto('/');
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await button(page, /Mon compte/).click();
}

async function givePassword(page: Page, password: string) {
  await page.getByPlaceholder('Mot de passe').fill(password);
  await button(page, 'Valider').click();
}

test('personal information: what is typed stays until the platform holds it', async ({
  page,
  platform,
}) => {
  // Makes the first load of the account fail, so that the retry below has something to repair.
  await platform.control('faults', { kind: 'status', path: '/me/account' });
  await openSettings(page, platform, 'lea');
  await button(page, 'Informations personnelles').click();
  await button(page, 'Réessayer').click();
  const save = button(page, 'Enregistrer');
  const name = field(page, 'Nom');
  await expect(name).toHaveValue('Moreau');
  await expect(save).toBeDisabled();
  await name.fill('');
  await expect(page.getByText('Ce champ est obligatoire')).toBeVisible();
  await expect(save).toBeDisabled();

  await name.fill('Morel');
  await goBack(page);
  // Cancelling the question about leaving keeps both the screen and the unsaved name.
  await button(page, 'ANNULER').click();
  await expect(name).toHaveValue('Morel');

  await field(page, 'Identifiant de connexion').fill('sam');
  // A login that is taken is refused both times. The second round shows that the form can still be
  // sent after a refusal, and that the banner comes back.
  for (const _ of ['once', 'again']) {
    await save.click();
    await expectBanner(page, 'déjà pris');
    await expect(name).toHaveValue('Morel');
  }

  await field(page, 'Identifiant de connexion').fill('lmoreau');
  await page.getByRole('switch').click();
  // Empties the body of one save on its way, so the platform gets no field at all. With a limit of
  // one, the next save passes untouched.
  await page.route('**/me/identity', (route) => route.continue({ postData: '{}' }), { times: 1 });
  await save.click();
  await expectBanner(page, "une erreur s'est produite");
  await expect(name).toHaveValue('Morel');

  // Forgets the two saves with "sam" and the emptied one; otherwise the list compared below would
  // hold more than a single body.
  await platform.control('requests/clear', {});
  await pressTwice(save);
  await expect(page.getByText('lea.moreau, lea')).toBeVisible();
  await expect(page.getByRole('switch')).toBeChecked();
  await expect(save).toBeDisabled();
  // One entry for two presses, and in it just the three fields that were changed: the first name
  // is not sent along.
  expect(await requestsTo(platform, '/me/identity')).toEqual([
    { login: 'lmoreau', lastname: 'Morel', anonymous: true },
  ]);
  expect(await page.evaluate(() => kelvaroStore.getState().auth.login)).toBe('lmoreau');

  await name.fill('Autre');
  // Leaves through the navigation itself instead of the button on the page; the question about
  // unsaved changes has to come up here too.
  await page.evaluate(() => kelvaroNavigation.goBack());
  await button(page, 'VALIDER').click();
  await expectRoute(page, 'MyAccount');
  await goBack(page);
  // The heading shows the saved "Morel", so the discarded "Autre" has reached nothing outside the
  // form.
  await expect(page.getByRole('heading', { name: 'Léa Morel' })).toBeVisible();
  await expect(page.getByText('@lmoreau')).toBeVisible();
  await button(page, /CGU/).click();
  await expectRoute(page, 'ExternalLink');
});

test('addresses are added, confirmed again, made primary and removed', async ({
  page,
  platform,
}) => {
  await openSettings(page, platform, 'lea');
  await button(page, 'Adresses e-mail').click();
  const addresses = page.getByText(/^lea\S*@/);
  const input = page.getByPlaceholder('Saisissez une adresse e-mail');
  // Two addresses joined by a comma have to be refused as one invalid entry.
  await input.fill('lea@a.test,lea@b.test');
  await button(page, 'Ajouter cette adresse').click();
  await expectBanner(page, 'invalide');

  await input.fill('lea@a.test');
  await button(page, 'Ajouter cette adresse').click();
  await givePassword(page, 'wrong');
  await expectBanner(page, 'Oups');
  // A wrong password costs nothing that was typed; the field is emptied only after the right one.
  await expect(input).toHaveValue('lea@a.test');
  await givePassword(page, PASSWORD);
  await expect(input).toHaveValue('');

  await pressTwice(button(page, 'Renvoyer la confirmation: lea@a.test'));
  await expectBanner(page, 'a été envoyé');
  expect(await requestsTo(platform, '/person/resend_email_pending')).toHaveLength(1);

  await button(page, 'Définir comme principale: lea@lisbonne.test').click();
  await givePassword(page, PASSWORD);
  // The primary address stands first in the list, so the new one has to move to the top.
  await expect(addresses.first()).toHaveText('lea@lisbonne.test');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await button(page, 'Supprimer: lea.moreau@courrier.test').click();
  await button(page, 'Oui').click();
  // Given a list, this compares number and order too: the new primary one, then the one just
  // added, then the remaining one.
  await expect(addresses).toHaveText(['lea@lisbonne.test', 'lea@a.test', 'lea@nivora.test']);
});

test('an account that a directory manages can only change its secrecy', async ({
  page,
  platform,
}) => {
  await openSettings(page, platform, 'lucie');
  await button(page, 'Adresses e-mail').click();
  // Waits for the list to be there. On a page still loading, the count of zero text boxes would
  // hold for no good reason.
  await expect(page.getByText('lucie@nivora.test')).toBeVisible();
  await expect(page.getByRole('textbox')).toHaveCount(0);
  await goBack(page);
  await button(page, 'Informations personnelles').click();
  await expect(field(page, 'Prénom')).not.toBeEditable();
  await page.getByRole('switch').click();
  await button(page, 'Enregistrer').click();
  // Polled, because nothing on the page is awaited after the press. The body holds the switch
  // alone, without the names that can't be edited.
  await expect.poll(() => requestsTo(platform, '/me/identity')).toEqual([{ anonymous: true }]);
});

test('somebody held edits the account, and deletes it with a reason', async ({
  page,
  platform,
}) => {
  await openSettings(page, platform, 'alba', false);
  await button(page, 'Informations personnelles').click();
  await field(page, 'Prénom').fill('Albane');
  await goBack(page);
  await button(page, 'VALIDER').click();

  await button(page, 'Adresses e-mail').click();
  await page.getByPlaceholder('Saisissez une adresse e-mail').fill('alba@a.test');
  // Here the key submits the address; the test with "lea" uses the button.
  await page.keyboard.press('Enter');
  await givePassword(page, PASSWORD);
  await expect(page.getByText('Non confirmée')).toBeVisible();
  await goBack(page);

  await button(page, 'Suppression de compte').click();
  await pressTwice(button(page, 'Supprimer mon compte'));
  await page.getByRole('dialog').getByRole('textbox').fill(DELETION_CODE);
  // The dialog is already open at this point, so the request for a code has gone out, and two
  // presses have to have made only one.
  expect(await requestsTo(platform, '/me/account/deletion/ask')).toHaveLength(1);
  // The code alone is not enough: a reason has to be chosen as well.
  await expect(button(page, 'Supprimer')).toBeDisabled();
  await button(page, 'Choisissez une réponse').click();
  await page.getByText('Autre', { exact: true }).click();
  await page.getByPlaceholder('Autre').fill('Je déménage');
  await pressTwice(button(page, 'Supprimer'));
  await expect(page.getByText('Votre compte a bien été supprimé')).toBeVisible();
  await expectRoute(page, 'Login');
  // The reason sent is the typed text, not the label "Autre" that opened its field.
  expect(await requestsTo(platform, '/me/account/deletion/confirm')).toEqual([
    { secret: DELETION_CODE, reason: 'Je déménage' },
  ]);
});

test('the onboarding waits its turn, saves a frequency, and is gone at the next start', async ({
  page,
  platform,
}) => {
  // Holds the notices back until the person is on another tab. Released earlier, they could open
  // the onboarding before the test has moved away.
  const { promise: elsewhere, resolve } = Promise.withResolvers<void>();
  await page.route('**/me/notices', (route) => elsewhere.then(() => route.continue()));
  await signInAs(page, platform, 'mina');
  await page.goto('/');
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  resolve();
  // The notices have to be in the store before the route is checked, or "Account" would prove only
  // that they were late.
  await page.waitForFunction(() => kelvaroStore.getState().account.notices.length > 0);
  await expectRoute(page, 'Account');
  await page.getByRole('tab', { name: 'Mes sphères' }).click();

  const chooseNever = async () => {
    await button(page, /^Modifier: Recevoir/).click();
    await page.getByRole('radio', { name: 'Jamais' }).click();
    await page.keyboard.press('Escape');
    // Waits for the dialog to go, so that the next press reaches the page beneath it.
    await expect(page.getByRole('dialog')).toHaveCount(0);
  };
  // The first choice fails to save, and the page has to return to the weekly frequency; the second
  // goes through.
  await platform.control('faults', { kind: 'status', path: '/profile/set_item' });
  await chooseNever();
  await expectBanner(page, 'Connexion indisponible');
  await expect(page.getByText('Une fois par semaine')).toBeVisible();
  await chooseNever();
  await expect(page.getByText('Jamais')).toBeVisible();
  await button(page, 'Fermer').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

  // A reload starts the app afresh: the frequency has to come from what was saved, and the stack
  // has to stay free of the onboarding.
  await page.reload();
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await button(page, /Notifications/).click();
  await button(page, 'Fréquence des e-mails').click();
  await expect(page.getByText('Jamais')).toBeVisible();
  expect(await readStacks(page)).toBe('HomeBottomTab');
});
