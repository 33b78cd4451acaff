/*
 * Follows people who are not let in yet: they fill in the entry form, wait for an answer, and
 * reach the tabs once admitted. The platform's control calls make requests fail, send a reply in
 * somebody's name or decide an admission. Returning to the app is what makes it ask again, so a
 * decision has to be made before that step.
 */
import type { Page } from '@playwright/test';
import { button, expect, pressTwice, requestsTo, returnToApp, test } from './app.ts';
import { signInAs } from './session.ts';

async function choose(page: Page, question: RegExp, choice: string) {
  await button(page, question).click();
  await button(page, choice).click();
}

test('who fills in the entry form is let in; a refusal takes no answer away', async ({
  page,
  platform,
}) => {
  const send = button(page, 'Envoyer ma réponse');
  await signInAs(page, platform, 'hugo', false);
  await page.goto('/');
  await button(page, 'Remplir le formulaire').click();
  await expect(send).toBeDisabled();
  await expect(page.getByText('Votre communauté')).toHaveCount(0);

  await choose(page, /lien avec le ministère/, 'Aucun lien');
  // The question about the community depends on the answer before it: "Aucun lien" leaves it
  // hidden, the next choice brings it up.
  await expect(page.getByText('Votre communauté')).toHaveCount(0);
  await choose(page, /lien avec le ministère/, 'Conjoint ou conjointe d’un agent');
  await choose(page, /Votre communauté/, 'Communauté de Dakar');
  const heights = await page
    .getByRole('checkbox')
    .evaluateAll((choices) => choices.map(({ clientHeight }) => clientHeight));
  // Checkboxes have to be at least 44 pixels high. Comparing sets also fails when none was found,
  // since an empty set differs from one holding true.
  expect(new Set(heights.map((height) => height >= 44))).toEqual(new Set([true]));
  await page.getByRole('checkbox', { name: 'Autre' }).click();
  await page.getByPlaceholder('Autre').fill('Jouer aux échecs');
  await page.getByRole('radio', { name: 'Oui' }).click();
  await page.getByLabel('Votre ville').fill('Lyon');
  await page.getByLabel(/^Nom de/).fill('Martin');
  // One name is still missing, so the form can't be sent yet.
  await expect(send).toBeDisabled();
  await page.getByLabel(/^Prénom de/).fill('Lou');

  const path = '/organizations/1/forms/7/replies';
  // A failed connection and a refusal show different texts, and after both the form has to remain
  // ready to send.
  for (const [fault, text] of [
    [{ kind: 'status' }, 'Connexion indisponible'],
    [{ kind: 'refuse', message: 'error-no-permission' }, /pas les droits/],
  ] as const) {
    await platform.control('faults', { ...fault, path });
    await send.click();
    await expect(page.getByText(text)).toBeVisible();
  }
  // Reading the form again is refused while it is filled in. The test waits for the network to
  // fall quiet, so that the answers are checked after that refusal and not before it.
  await platform.control('faults', { kind: 'refuse', path: '/organizations/1/forms/7' });
  await returnToApp(page);
  await page.waitForLoadState('networkidle');
  await expect(page.getByLabel('Votre ville')).toHaveValue('Lyon');
  await platform.control('faults/clear', {});
  await pressTwice(send);
  await expect(page.getByRole('tab', { name: 'Communautés' })).toBeVisible();

  // Requests without answers arrive at the same path and are left out. Three remain: the two that
  // failed, and one for the final two presses.
  const sent = (await requestsTo(platform, path)).filter((body) => 'answers' in body);
  expect(sent).toHaveLength(3);
  // A community goes out as its identifier, and the typed text stands in the place of "Autre".
  expect(sent.at(-1)).toEqual({
    answers: [
      { formQuestionId: 101, content: 'Conjoint ou conjointe d’un agent' },
      { formQuestionId: 102, content: 'Martin' },
      { formQuestionId: 103, content: 'Lou' },
      { formQuestionId: 104, content: 'community-13' },
      { formQuestionId: 105, content: 'Lyon' },
      { formQuestionId: 200, content: ['Jouer aux échecs'] },
      { formQuestionId: 201, content: 'Oui' },
    ],
  });
});

test('the entry form opens once the network is back', async ({ page, platform }) => {
  await signInAs(page, platform, 'hugo', false);
  await page.goto('/');
  await expect(button(page, 'Remplir le formulaire')).toBeVisible();
  await page.context().setOffline(true);
  await button(page, 'Remplir le formulaire').click();
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  // Nothing is pressed after this: the form has to open by itself.
  await page.context().setOffline(false);
  await expect(button(page, 'Envoyer ma réponse')).toBeVisible();
});

test('the form is not offered before it is known whether it was sent', async ({
  page,
  platform,
}) => {
  const path = '/organizations/1/forms/7/replies';
  // Repeated so often that the app's own further tries fail as well, until the faults are cleared.
  await platform.control('faults', { kind: 'status', path, times: 99 });
  await signInAs(page, platform, 'hugo', false);
  await page.goto('/');
  // Waits until the failure is known; before that the button could be absent just because the page
  // is still loading.
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().appli.error?.message))
    .toBe('no-connexion');
  await expect(button(page, 'Remplir le formulaire')).toHaveCount(0);
  await platform.control('faults/clear', {});
  await returnToApp(page);
  await expect(button(page, 'Remplir le formulaire')).toBeVisible();
});

test('who waits for the managers learns their answer on coming back', async ({
  page,
  platform,
}) => {
  const { control } = platform;
  // The reply is sent in alba's name before the sign-in, so the app finds it there and shows the
  // waiting text instead of the questions.
  await control('as/alba/organizations/1/forms/7/replies', { answers: [] });
  await signInAs(page, platform, 'alba', false);
  await page.goto('/');
  await button(page, 'Remplir le formulaire').click();
  await expect(page.getByText(/est en attente de validation$/).last()).toBeVisible();
  await button(page, 'Retour').click();
  await expect(button(page, 'Remplir le formulaire')).toHaveCount(0);

  // The refusal comes first and the approval after it, so a refused person can still be let in
  // without signing in again.
  await control('admissions', { login: 'alba', approved: false });
  await returnToApp(page);
  await expect(page.getByText(/pas autorisé/)).toBeVisible();
  await control('admissions', { login: 'alba' });
  await returnToApp(page);
  await expect(page.getByRole('tab', { name: 'Communautés' })).toBeVisible();
});
