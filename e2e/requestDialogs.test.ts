/*
 * Checks what becomes of a form or dialog when the platform refuses, fails or delays the request
 * behind it. The app is started before each test, which sets a fault for one path and then looks
 * whether the screen keeps its contents or closes.
 */
import { DELETION_CODE } from '../local-platform/accounts.ts';
import { expect, test } from './app';
import './stacks';
import { start } from './session.ts';

test.use({
  settings: { feature: { help: true }, coreScreens: ['AccountDeletionValidationModal'] },
});

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

test('a letter to the support stays written until it has been sent', async ({ page, platform }) => {
  await page.getByRole('tab', { name: "Besoin d'aide ?" }).click();
  await page.getByText('Contacter le support').last().click();
  const subject = page.getByPlaceholder('Sujet');
  const message = page.getByPlaceholder('Message');
  const send = page.getByRole('button', { name: 'Envoyer' });
  // An empty letter can't be sent.
  await expect(send).toBeDisabled();
  await subject.fill('Connexion');
  await message.fill('Je ne peux plus me connecter.');

  const path = '/misc/sendSupportMail';
  // Covers a refusal by the platform and a failing status. Each time the form must keep its text
  // and let the user send again, which the press after the loop does without a fault.
  for (const fault of [{ kind: 'refuse', message: 'no' }, { kind: 'status' }]) {
    await platform.control('faults', { ...fault, path });
    await send.click();
    await expect(page.getByText("une erreur s'est produite")).toBeVisible();
    await expect(subject).toHaveValue('Connexion');
    await expect(send).toBeEnabled();
  }

  await send.click();
  await expect(page.getByText('Votre message a été envoyé au support')).toBeVisible();
  await expect(subject).toHaveCount(0);
});

test('a list without people closes by itself', async ({ page, platform }) => {
  const path = '/surveys/1/questions/1/responses/1/repliers';
  // Without the delay, the dialog could close before the test has seen it open.
  await platform.control('faults', { kind: 'late', delay: 2000, path });
  await page.evaluate(() =>
    kelvaroNavigation.navigate('RepliersModal', { messageId: 1, questionId: 1, choiceId: 1 }),
  );
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a wrong code closes the deletion of the account, a right one signs out', async ({
  page,
  platform,
}) => {
  const dialog = page.getByRole('dialog');
  // Opens the dialog anew each time, since every attempt closes it.
  const confirm = async (code: string) => {
    await page.evaluate(() => kelvaroNavigation.navigate('AccountDeletionValidationModal'));
    // The code is typed on the keyboard and goes to whatever has the focus, so the field must have
    // it first.
    await expect(dialog.getByRole('textbox')).toBeFocused();
    await page.keyboard.type(code);
    await dialog.getByRole('button', { name: 'Supprimer' }).click();
  };
  const path = '/me/account/deletion/confirm';
  // The first attempt has the right code but fails on the way. The account must survive it, as the
  // same code is needed again at the end.
  await platform.control('faults', { kind: 'status', path });
  await confirm(DELETION_CODE);
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  await expect(dialog).toHaveCount(0);
  await confirm('000');
  await expect(page.getByText('Le code est incorrect')).toBeVisible();
  await expect(dialog).toHaveCount(0);
  await confirm(DELETION_CODE);
  await expect(page.getByText('Votre compte a bien été supprimé')).toBeVisible();
  // No tab is left once the user is signed out.
  await expect(page.getByRole('tab')).toHaveCount(0);
});
