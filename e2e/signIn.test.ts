/*
 * Walks through signing in, signing up, asking for an invitation and ending a session, from two
 * different home screens. A test first prepares the platform with faults, token lifetimes or ended
 * sessions, then acts in the page, and lastly reads the screen and the request log. Most sign-ins
 * end with a check that no secret was stored; that check also fails if no secret was sent, so it
 * has to follow a submitted form or an answered provider.
 */
import type { Page } from '@playwright/test';
import { INVITATION_TOKEN, PASSWORD } from '../local-platform/accounts.ts';
import { expect, type Platform, pressTwice, requestsTo, test } from './app.ts';
import { expectNoStoredSecret } from './secrets.ts';
import { signInAs } from './session.ts';
import { CORE_HOME, fill, openForm, press, signIn } from './signInForms.ts';

/** What the fields in front tell the phone that they are, for it to fill them. */
const expectFillable = (page: Page, ...kinds: string[]) =>
  expect
    .poll(() =>
      page
        .getByRole('textbox')
        .evaluateAll((fields) => fields.map((field) => field.getAttribute('autocomplete'))),
    )
    .toEqual(kinds);

/**
 * The account tab stands for full admission. Its label is French, so the English test looks for
 * its own.
 */
const expectAdmitted = (page: Page) =>
  expect(page.getByRole('tab', { name: 'Mon compte' })).toBeVisible();
/**
 * The other outcome of a sign-up: the person has a session, but is asked to fill in a form before
 * being let in.
 */
const expectHeld = (page: Page) =>
  expect(page.getByRole('button', { name: 'Remplir le formulaire' })).toBeVisible();

/** The provider's window leads back to a second copy of the app, which takes a while to load. */
async function answerProvider(page: Page, name: string) {
  // The popup is awaited together with the press, as it could open before a later wait began.
  const [provider] = await Promise.all([page.waitForEvent('popup'), press(page, 'Se connecter')]);
  await provider.getByRole('button', { name }).click();
  await provider.waitForEvent('close', { timeout: 30_000 });
}

test.describe("from this build's home", () => {
  test.beforeEach(({ page }) => page.goto('/'));

  test('with a login and a password', async ({ page, platform }) => {
    await page.getByText('Conçu par').click();
    await expect(page.getByPlaceholder('Identifiant')).toHaveCount(0);
    await openForm(page);
    await expectFillable(page, 'username', 'current-password');
    await signIn(page, 'lea');
    await expectAdmitted(page);
    await expectNoStoredSecret(page, platform);
  });

  test('through the identity provider', async ({ page, platform }) => {
    // A cancelled attempt must leave the button ready, since the second attempt starts from the
    // same page.
    await answerProvider(page, 'Annuler');
    await expect(page.getByRole('button', { name: 'Se connecter' })).toBeVisible();
    await answerProvider(page, 'Léa');
    await expectAdmitted(page);
    await expectNoStoredSecret(page, platform);
  });

  test('a reload in the middle leaves nothing of the sign-in behind', async ({ page }) => {
    const [provider] = await Promise.all([page.waitForEvent('popup'), press(page, 'Se connecter')]);
    await expect(provider.getByRole('button', { name: 'Léa' })).toBeVisible();
    // The reload makes the first window forget the attempt while the provider's is still open. The
    // late answer must then sign nobody in: the second window shows the ordinary home instead.
    await page.reload();
    await expect(page.getByRole('button', { name: 'Se connecter' })).toBeVisible();
    await provider.getByRole('button', { name: 'Léa' }).click();
    await expect(provider.getByRole('button', { name: 'Se connecter' })).toBeVisible();
    // Both windows share localStorage, so this also sees what the second one saved. An address
    // that came back from the provider would hold "code=".
    expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('code=');
  });

  for (const [login, title, code] of [
    ['tom', 'Vérification en deux étapes', '123456'],
    ['nora', 'Code reçu par SMS', '654321'],
    ['paul', 'Vérification en deux étapes', '123456'],
  ] as const) {
    test(`with a second factor: ${login}`, async ({ page, platform }) => {
      await openForm(page);
      await signIn(page, login);
      await expect(page.getByText(title)).toBeVisible();
      await expectFillable(page, 'one-time-code');
      // The wrong code comes first, to show that the same form accepts another one after a
      // refusal.
      await fill(page, { code: '000000' });
      await press(page, 'Valider');
      await expect(page.getByRole('alert')).toHaveText('Mauvais code');
      await fill(page, { code });
      await pressTwice(page.getByRole('button', { name: 'Valider' }));
      await expectAdmitted(page);
      const requests = (await platform.control('requests')) as { path: string }[];
      // One request for the wrong code and one for the right one. A third would mean that the
      // double press was sent twice. The ending fits the paths of both kinds of second factor.
      expect(requests.filter(({ path }) => path.endsWith('/authenticate'))).toHaveLength(2);
      await expectNoStoredSecret(page, platform);
    });
  }

  test('a cancelled second factor lets nobody in, and the next try does', async ({
    page,
    platform,
  }) => {
    const path = '/totp/authenticate';
    // The delay leaves time to cancel while the code is still being checked.
    await platform.control('faults', { kind: 'late', path, delay: 1500 });
    await openForm(page);
    await signIn(page, 'tom');
    await fill(page, { code: '123456' });
    // Set up before the press and awaited after the cancel, so that the successful answer has
    // really arrived by then. If it still counted, the form would be gone and the next sign-in
    // would fail.
    const answered = page.waitForResponse((response) => response.url().endsWith(path));
    await press(page, 'Valider');
    await press(page, 'Annuler');
    await answered;
    // The blank after the login is deliberate: it must not prevent the sign-in.
    await signIn(page, 'lea ');
    await expectAdmitted(page);
  });

  test('the button is busy while a sign-in from the form still runs', async ({
    page,
    platform,
  }) => {
    // Four seconds are enough to leave the form and see the home's button busy. Leaving does not
    // stop the request, so the person is admitted from the home.
    await platform.control('faults', { kind: 'late', path: '/person/login', delay: 4000 });
    await openForm(page);
    await signIn(page, 'lea');
    await press(page, 'Retour');
    await expect(page.getByRole('progressbar', { name: 'Chargement' })).toBeVisible();
    await expectAdmitted(page);
  });

  test('after the renewal of an expired password', async ({ page, platform }) => {
    const next = 'Encore-un-2027';
    await openForm(page);
    await signIn(page, 'ines');
    await press(page, 'Renouveler');
    await expect(page.getByText('12 caractères, un chiffre, une lettre majuscule.')).toBeVisible();
    await expectFillable(page, 'current-password', 'new-password', 'new-password');
    // "trop-court" has ten characters, no digit and no capital, so it breaks every part of the
    // rule shown. The next password has fourteen characters with both, and passes.
    await fill(page, {
      'Mot de passe actuel': PASSWORD,
      'Nouveau mot de passe': 'trop-court',
      'Confirmer le nouveau mot de passe': next,
    });
    await expect(page.getByText("Ce champ n'est pas valide")).toBeVisible();
    await fill(page, { 'Nouveau mot de passe': next });
    await press(page, 'Renouveler');
    // Passwords have already been sent at this point, so the check is made here as well as after
    // the sign-in. Renewal alone does not open a session: the form has to be filled in again with
    // the new password.
    await expectNoStoredSecret(page, platform);
    await openForm(page);
    await signIn(page, 'ines', next);
    await expectAdmitted(page);
    await expectNoStoredSecret(page, platform);
  });

  test('refusals with something to explain open a dialog', async ({ page }) => {
    await openForm(page);
    for (const [login, title] of [
      ['gwen', "Vous n'avez pas accès au réseau."],
      ['otto', 'U2F'],
    ] as const) {
      await signIn(page, login);
      await expect(page.getByRole('dialog').getByText(title)).toBeVisible();
      await press(page, 'OK');
      // The dialog must be gone before the next login is typed into the form behind it.
      await expect(page.getByRole('dialog')).toHaveCount(0);
    }
  });

  test('a sign-in whose admission is not known can be tried again', async ({ page, platform }) => {
    const path = '/me/can_pass_root_purgatory';
    await platform.control('faults', { kind: 'refuse', path });
    // The fault is used up by the first round, which ends on the home with its button ready. The
    // second round asks again and gets in.
    for (const isAnswered of [false, true]) {
      await answerProvider(page, 'Léa');
      if (isAnswered) await expectAdmitted(page);
      else await expect(page.getByRole('button', { name: 'Se connecter' })).toBeVisible();
    }
  });
});

test.describe("from the core's home", () => {
  test.use({ settings: CORE_HOME });

  test("through an organization's directory", async ({ page, platform }) => {
    await page.goto('/');
    await press(page, 'Autre connexion');
    // This service is not available here; its message must not keep the other ways from working.
    await press(page, 'Se connecter avec Google');
    await expect(page.getByText('Service indisponible.')).toBeVisible();
    await press(page, 'Se connecter via LDAP');
    await fill(page, {
      "Identifiant de l'organisation": 'nivora',
      'Adresse e-mail': 'lmarchand',
      'Mot de passe': PASSWORD,
    });
    await press(page, 'Se connecter');
    await expectAdmitted(page);
    await expectNoStoredSecret(page, platform);
  });

  test('what is refused is told, and the form is ready for another try', async ({
    page,
    platform,
  }) => {
    await page.goto('/');
    await press(page, 'Se connecter');
    // Only the next login request gets this fault, so the first case must be the one that expects
    // an unavailable connection. Its login and password are right, which shows that the message
    // comes from the failure alone.
    await platform.control('faults', { kind: 'status', path: '/person/login' });
    // The last value tells where the text appears: in a dialog if true, else in the form's alert.
    const cases: [login: string, password: string, text: string, dialog?: boolean][] = [
      ['lea', PASSWORD, 'Connexion indisponible'],
      ['lea', 'wrong', 'Mauvais identifiant ou mot de passe.'],
      ['emil', PASSWORD, "Ce compte n'est pas activé."],
      ['gwen', PASSWORD, "Vous n'avez pas accès au réseau."],
      ['yann', PASSWORD, 'débloqué dans 15 min. Veuillez contacter support@nivora.test pour', true],
      ['rosa', PASSWORD, 'Veuillez contacter support@nivora.test pour', true],
    ];
    for (const [login, password, text, hasDialog = false] of cases) {
      await signIn(page, login, password);
      const place = hasDialog ? page.getByRole('dialog') : page.getByRole('alert');
      await expect(place).toContainText(text);
      // Each refusal empties the password, and without a dialog the focus returns to the login.
      // The next case can thus fill in the same form.
      await expect(page.getByPlaceholder('Mot de passe')).toHaveValue('');
      if (hasDialog) await press(page, 'OK');
      else await expect(page.locator('[autocomplete=username]')).toBeFocused();
    }
    // The last two cases use a dialog, so no alert from an earlier case may still be there.
    await expect(page.getByRole('alert')).toHaveCount(0);
    // One request for each case: no refusal was retried behind the user's back.
    expect(await requestsTo(platform, '/person/login')).toHaveLength(cases.length);
  });

  test.describe('in English', () => {
    test.use({ locale: 'en-GB' });

    test('with a login and a password', async ({ page, platform }) => {
      await page.goto('/');
      await fill(page, { Login: 'sam', Password: PASSWORD });
      await press(page, 'Sign in');
      await expect(page.getByRole('tab', { name: 'My account' })).toBeVisible();
      await expectNoStoredSecret(page, platform);
    });
  });
});

test.describe('signing up', () => {
  test.use({ settings: CORE_HOME });

  // The keys are the labels by which fill finds the fields, star included. A test replaces single
  // values by spreading this first and naming its own after it.
  const person = {
    'Nom *': 'Durand',
    'Prénom *': 'Zoé',
    'Identifiant *': 'zoe.durand',
    'Mot de passe *': 'Sans-Fin-2026',
  };
  const create = (page: Page) => press(page, 'Créer mon compte');

  test('without an invitation leads to the admission area', async ({ page, platform }) => {
    // The legal page is answered by the test itself, so that nothing depends on an outside host.
    await page.route('https://www.nivora.example/legal', (route) =>
      route.fulfill({ contentType: 'text/html', body: 'Article 1' }),
    );
    await page.goto('/');
    await press(page, "S'inscrire");
    await fill(page, { ...person, 'Identifiant *': 'lea' });
    // Reading the conditions must not empty the form: the account is created below without filling
    // it in again.
    await page.getByRole('link', { name: "conditions d'utilisation" }).click();
    await expect(page.frameLocator('iframe').getByText('Article 1')).toBeVisible();
    await press(page, "S'inscrire");

    // A phone's keyboard is still open, and takes half of the screen.
    await page.setViewportSize({ width: 360, height: 340 });
    await create(page);
    await expect(page.getByRole('alert')).toContainText("Ce nom d'utilisateur est déjà pris.");
    await expect(page.getByRole('alert')).toBeInViewport();
    // The button stays disabled until the refused login is changed, so the same request cannot be
    // sent again as it is.
    await expect(page.getByRole('button', { name: 'Créer mon compte' })).toBeDisabled();
    await fill(page, { 'Identifiant *': 'zoe.durand' });
    await create(page);
    await expectHeld(page);
    await expectNoStoredSecret(page, platform);
  });

  test('with an invitation leads in', async ({ page, platform }) => {
    // The invitation's address is handed to the app in its own address, and its last part is the
    // token expected in the request below.
    await page.goto(`/?link=${platform.origin}/invitation/accept/0/${INVITATION_TOKEN}`);
    await press(page, "S'inscrire");
    await fill(page, { ...person, 'Adresse e-mail': 'zoe@nivora.test' });
    await create(page);
    await expect(page.getByRole('button', { name: /^Modifier: Recevoir/ })).toBeVisible();
    const [body] = await requestsTo(platform, '/person/create');
    // Matched in part, since the request also carries the login and password of the form. The
    // locale is the language's name, not its code.
    expect(body).toMatchObject({
      sname: 'Durand',
      fname: 'Zoé',
      locale: 'french',
      email: 'zoe@nivora.test',
      token: INVITATION_TOKEN,
    });
    await expectNoStoredSecret(page, platform);
  });

  test('with an invitation of the past starts again without it', async ({ page, platform }) => {
    await page.goto(`/?link=${platform.origin}/invitation/accept/0/long-gone`);
    // The first round spends the invitation and ends in the dialog. The second fills in the whole
    // form again and, without an invitation, leads to the admission area.
    for (const isFirst of [true, false]) {
      await press(page, "S'inscrire");
      await fill(page, person);
      await create(page);
      if (!isFirst) break;
      const alert = page.getByRole('dialog');
      await expect(alert).toContainText("Le lien d'invitation n'est plus valide.");
      await press(page, 'OK');
    }
    await expectHeld(page);
  });
});

test('a stranger asks for an invitation', async ({ page, platform }) => {
  const path = '/workflow/request_org_join';
  const send = page.getByRole('button', { name: 'Envoyer ma demande' });
  await page.goto('/');
  // The home must be in place before the page is told to navigate.
  await expect(page.getByText('Conçu par')).toBeVisible();
  await page.evaluate(() => kelvaroNavigation.navigate('Offline', { screen: 'RequestToJoin' }));
  await platform.control('faults', { kind: 'status', path });
  // The first request fails and the field is emptied, so the button is disabled again when the
  // second round begins. That round leaves the loop before the checks of a failure.
  for (const isLost of [true, false]) {
    await expect(send).toBeDisabled();
    await fill(page, { 'Adresse e-mail *': 'zoe@nivora.test' });
    await send.click();
    if (!isLost) break;
    await expect(page.getByText('Connexion indisponible')).toBeVisible();
    await expect(page.getByPlaceholder('Adresse e-mail *')).toHaveValue('');
  }
  await expect(page.getByText('Merci ! Votre demande a bien été envoyée.')).toBeVisible();
  // The log holds the failed request too, so only the last one is compared.
  expect((await requestsTo(platform, path)).at(-1)).toEqual({
    guest: 'zoe@nivora.test',
    message: "Bonjour, je souhaite rejoindre Nivora, merci de m'envoyer une invitation.",
    org_id: 1,
  });
});

test.describe('a session', () => {
  /** The token is about to expire; the next ones live long. */
  async function startExpiring(page: Page, platform: Platform) {
    // A lifetime holds for the tokens given out after it is set. The session is opened inside
    // signInAs, so its token gets 60 seconds, and a renewed one gets 86,400, which is a day.
    await platform.control('tokens/lifetime', { seconds: 60 });
    await signInAs(page, platform, 'lea');
    await platform.control('tokens/lifetime', { seconds: 86_400 });
  }
  const expectSignedOut = async (page: Page, platform: Platform) => {
    await expect(page.getByText('Conçu par')).toBeVisible();
    // Waits until the network is quiet, so that a second logoff on its way would still be counted.
    await page.waitForLoadState('networkidle');
    expect(await requestsTo(platform, '/person/logoff')).toHaveLength(1);
    expect(await page.evaluate(() => sessionStorage.getItem('session'))).toBeNull();
  };

  test('is renewed once for all that asks', async ({ page, platform }) => {
    await startExpiring(page, platform);
    await page.goto('/');
    await expectAdmitted(page);
    await expect(page.getByRole('button', { name: 'Nivora, 9 nouveautés' })).toBeVisible();
    // Several requests of the home find the same expiring token, and have to share one renewal.
    expect(await requestsTo(platform, '/person/statusAuthByToken')).toHaveLength(1);
  });

  test('that the platform does not renew ends once for all that asks', async ({
    page,
    platform,
  }) => {
    await startExpiring(page, platform);
    // The session ends on the platform only after the page was given its token, so the app learns
    // of it when it tries to renew. However many requests fail, there is one logoff.
    await platform.control('sessions/end', { login: 'lea' });
    await page.goto('/');
    await expectSignedOut(page, platform);
  });

  test('whose tokens did not come along with a backup has expired', async ({ page, platform }) => {
    await signInAs(page, platform, 'lea');
    await page.goto('/');
    await expectAdmitted(page);
    // Takes away the tokens but leaves what localStorage holds, as a restored backup would. The
    // reload does not bring them back: signInAs left a mark in sessionStorage that stops its
    // script from saving a session twice.
    await page.evaluate(() => sessionStorage.removeItem('session'));
    await page.reload();
    await expect(page.getByText('Session expirée')).toBeVisible();
  });

  test('ends when the platform says so, or the user', async ({ page, platform }) => {
    const topic = 'person-lea';
    for (const isForced of [true, false]) {
      await page.goto('/');
      await openForm(page);
      await signIn(page, 'lea');
      await expectAdmitted(page);
      if (isForced) {
        // The event reaches only those who already listen, so the page's subscription to the topic
        // is awaited before publishing.
        await expect.poll(() => platform.control('live')).toContainEqual([topic]);
        await platform.control('live/publish', { topic, event: 'deconnect' });
      } else {
        await page.getByRole('tab', { name: 'Mon compte' }).click();
        await press(page, 'Se déconnecter');
      }
      await expectSignedOut(page, platform);
      // The notice belongs to a session ended by the platform; users who sign out themselves must
      // not see it.
      await expect(page.getByText('Session expirée')).toHaveCount(isForced ? 1 : 0);
      // Each round expects exactly one logoff, so the log is emptied before the next.
      await platform.control('requests/clear', {});
    }
  });
});
