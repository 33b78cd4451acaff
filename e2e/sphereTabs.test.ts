/*
 * Walks through a sphere's member, tool and settings tabs and through the dialogs met on entering
 * one. Every test begins with `start`, reaches a sphere by direct navigation with `enterSphere`,
 * then presses what a user would press. Results are read from three sides: the visible text, the
 * navigation state, and the requests the platform logged. A fault set through `control` has to be
 * in place before the press or scroll that sends the request it should hit, and some stay until
 * `faults/clear`.
 */
import type { Page } from '@playwright/test';
import { button, expect, pressTwice, requestsTo, test } from './app.ts';
import { enterTunnel } from './days/day.ts';
import { start } from './session.ts';
import { currentRoute, enterSphere, expectRoute, goBack, readStacks } from './stacks.ts';

/**
 * Spheres opened earlier stay mounted beneath, so several tabs can bear the same name; the last
 * one belongs to the screen on top.
 */
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).last().click();
/**
 * Compares the whole description of the stacks, so it passes only once nothing lies above the
 * home, not merely when the home exists somewhere below.
 */
const expectHome = (page: Page) => expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

test('sixty members come page by page, past a refusal and a lost page', async ({
  page,
  platform: { control },
}) => {
  const path = '/spheres/accueil/members';
  // The pointer is placed first because the wheel scrolls whatever lies under it. The short
  // timeout lets a failed look end quickly, so the block wheels another 1500 pixels instead of
  // waiting at the same place.
  const scrollTo = (text: string) =>
    expect(async () => {
      await page.mouse.move(180, 300);
      await page.mouse.wheel(0, 1500);
      await expect(page.getByText(text, { exact: true })).toBeInViewport({ timeout: 300 });
    }).toPass();

  // Refused before the sphere is entered, so the first page fails. The fault is cleared before the
  // button is pressed, which leaves the press to show that the list recovers.
  await control('faults', { kind: 'refuse', path, message: 'error-no-permission', times: 9 });
  await enterSphere(page, 'accueil');
  await openTab(page, 'Membres');
  await expect(button(page, 'Réessayer')).toBeVisible();
  await control('faults/clear', {});
  await button(page, 'Réessayer').click();
  await expect(page.getByText('Membres (60)')).toBeVisible();
  await expect(button(page, /^Léa MOREAU/)).toContainText('Animatrice du réseau');

  // The first page is already shown, so this failure meets a later one: the rows stay and the
  // retry button has to be scrolled to.
  await control('faults', { kind: 'status', path, times: 9 });
  await scrollTo('Réessayer');
  await control('faults/clear', {});
  await button(page, 'Réessayer').click();
  await scrollTo('@roxane.d');
  // The log holds failed and repeated requests too, so the last one for the path is what counts.
  // Its query value is text, hence '3' and not 3; with no such request the result is undefined and
  // the check fails.
  const asked = (await control('requests')) as { path: string; query: { page: string } }[];
  expect(asked.findLast((request) => request.path === path)?.query.page).toBe('3');
  await button(page, /@roxane.d/).click();
  expect(await currentRoute(page)).toMatchObject({
    name: 'Profile',
    params: { login: 'roxane.d', entityId: 'accueil' },
  });

  await enterSphere(page, 'club-de-lecture');
  await openTab(page, 'Membres');
  await expect(page.getByText(/La liste des membres n.est pas disponible/)).toBeVisible();
});

test('a sphere first opened in a tunnel catches up behind another tab', async ({
  page,
  platform,
}) => {
  // The network is gone before the sphere is entered for the first time, so neither its rights nor
  // its members can have been loaded by this visit.
  const leaveTunnel = await enterTunnel(page, platform);
  await enterSphere(page, 'accueil');
  await openTab(page, 'Outils');
  await expect(button(page, 'Widgets')).toBeVisible();
  await openTab(page, 'Membres');
  await expect(page.getByText('Connexion indisponible').last()).toBeVisible();
  // Being offline must not be told as a sphere that has no member list, which is the message the
  // previous test expects for another sphere.
  await expect(page.getByText(/La liste des membres/)).toHaveCount(0);
  await leaveTunnel();
  await expect(page.getByText('Membres (60)')).toBeVisible({ timeout: 20_000 });
  await openTab(page, 'Outils');
  await expect(button(page, 'Box')).toBeVisible();
  // Coming back into the network and changing tabs must not multiply these requests: one for each
  // path over the whole test.
  for (const path of ['/me/spheres/accueil/rights', '/profiles/lea/spheres/accueil']) {
    expect(await requestsTo(platform, path)).toHaveLength(1);
  }
});

test('tools open, or say why they do not', async ({ page }) => {
  // Listens for the new page before the click and awaits it afterwards; awaited first it would
  // block, and started after the click it could miss the page. The address is waited for as well,
  // since a new page can exist before it has navigated. The path alone is returned, so the host
  // doesn't matter.
  const meetingOf = async (tool: string) => {
    const opened = page.context().waitForEvent('page');
    await button(page, tool).click();
    const meeting = await opened;
    await meeting.waitForURL(/meetings/);
    return new URL(meeting.url()).pathname;
  };

  await enterSphere(page, 'logement');
  await openTab(page, 'Outils');
  expect(await meetingOf('Visioconférence')).toBe('/meetings/logement');
  for (const [tool, name] of [
    ['Événements', 'Calendar'],
    ['Box', 'Box'],
    ['Widgets', 'SphereWidgets'],
  ] as const) {
    // Each tool is left again and the route polled back to Tools, so that the next press lands on
    // the tool list and not on the screen still closing.
    await button(page, tool).click();
    expect(await currentRoute(page)).toMatchObject({ name, params: { externalId: 'logement' } });
    await goBack(page);
    await expectRoute(page, 'Tools');
  }

  await enterSphere(page, 'workshop');
  await openTab(page, 'Outils');
  expect(await meetingOf('whereby')).toBe('/meetings/kelvaro-sphere-workshop');

  await enterSphere(page, 'club-de-lecture');
  await openTab(page, 'Outils');
  // This tool answers with a dialog, which has to be closed before the next tool can be pressed.
  await button(page, 'glowbl').click();
  await expect(page.getByText(/^Glowbl n.est pas supporté/)).toBeVisible();
  await button(page, 'OK').click();
  await button(page, 'Box').click();
  await expect(page.getByText('Cet outil est désactivé dans cette sphère.')).toBeVisible();
});

test('leaving ends on the home, for the last administrator after naming the next', async ({
  page,
  platform,
}) => {
  const { control } = platform;
  const path = '/sphere/leave_shared_sphere';
  // The first press opens the question and the second answers it, so `leave('Annuler')` goes
  // through the same dialog without leaving.
  const leave = async (answer = 'OK') => {
    await button(page, 'Quitter la sphère').click();
    await button(page, answer).click();
  };

  // Hits the list of administrators on entry. Nothing clears it, and one press on the retry button
  // is expected to be enough.
  await control('faults', { kind: 'refuse', path: '/spheres/logement/admins', message: 'x' });
  await enterSphere(page, 'logement');
  await openTab(page, 'Paramètres');
  await button(page, 'Réessayer').click();
  await expect(page.getByText('Administrateurs (2)')).toBeVisible();
  await expect(page.getByText('Historique visible')).toBeVisible();

  await leave('Annuler');
  expect(await requestsTo(platform, path)).toEqual([]);
  // A failed leave must keep the user in the sphere with the settings still usable, because the
  // second `leave` starts from the same screen.
  await control('faults', { kind: 'status', path, times: 9 });
  await leave();
  await expect(page.getByRole('alert')).toContainText('Connexion indisponible');
  await control('faults/clear', {});
  await leave();
  await expectHome(page);
  await expect(page.getByText('Logement et déménagement')).toHaveCount(0);

  await enterSphere(page, 'accueil');
  await openTab(page, 'Paramètres');
  await leave();
  await expect(page.getByText('Vous devez nommer un nouvel administrateur')).toBeVisible();
  // Nothing can be confirmed until a successor is chosen.
  await expect(button(page, 'Valider')).toBeDisabled();
  await button(page, 'Choisissez une réponse').click();
  // All but oneself.
  await expect(page.getByText('59 résultats')).toBeVisible();
  await expect(button(page, /^Léa Moreau/)).toHaveCount(0);
  await page.getByRole('textbox').fill('haddad');
  // Exact, because "1 résultat" is also contained in a count such as "51 résultats".
  await expect(page.getByText('1 résultat', { exact: true })).toBeVisible();
  await button(page, /^Nora Haddad/).click();
  await button(page, 'Valider').click();
  await expectHome(page);
  // Compares the full list, so naming the successor twice or sending more than the chosen login
  // would fail.
  expect(await requestsTo(platform, '/sphere/add_user_group')).toEqual([
    { sphere_id: 'accueil', type: 1, logins: 'nora' },
  ]);
});

test('a charter and an unknown sphere are met at the entry', async ({ page }) => {
  await enterSphere(page, '1-velo-pour-tous');
  await expect(page.getByText('Prêt de vélos')).toBeVisible();
  await button(page, 'Plus tard').click();
  await expectHome(page);

  // Putting the charter off accepted nothing, so the second entry meets it again. Both boxes are
  // ticked before confirming.
  await enterSphere(page, '1-velo-pour-tous');
  await page.getByRole('checkbox', { name: /accepte cette charte/ }).click();
  await page.getByRole('checkbox', { name: /respecter cette charte/ }).click();
  await button(page, 'Valider').click();
  await expectRoute(page, 'Messages');
  await goBack(page);

  await enterSphere(page, 'nowhere');
  await expect(page.getByText(/La sphère n.existe pas/)).toBeVisible();
  await button(page, 'OK').click();
  await expectHome(page);
});

test('a public sphere is joined in its dialog, which stays until that has worked', async ({
  page,
  platform,
}) => {
  const path = '/sphere/addMember';
  // Puts the sphere into the app's store by hand. The callback runs inside the page and can't see
  // variables of the test, so the sphere is built within it.
  await page.evaluate(() => {
    const sphere = { external_id: 'open-evenings', name: 'Open evenings', is_public: true };
    kelvaroStore.dispatch({ type: 'CREATE_SPHERE', externalId: sphere.external_id, sphere });
  });
  await enterSphere(page, 'open-evenings');
  await expect(page.getByText(/de la sphère «.Open evenings.» mais/)).toBeVisible();

  await platform.control('faults', { kind: 'refuse', path, message: 'x' });
  await button(page, 'Rejoindre la sphère').click();
  await expect(page.getByText(/une erreur s.est produite/)).toBeVisible();
  await pressTwice(button(page, 'Rejoindre la sphère'));
  await expectRoute(page, 'Messages');
  // One refused request and one that worked. The double press must add a single request; a third
  // would mean that both presses were sent.
  expect(await requestsTo(platform, path)).toHaveLength(2);
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().spheres.byId['open-evenings']?.rights))
    .toEqual({ default: ['MEMBER'] });
});

test('a sphere that refuses its reader takes a request to join', async ({ page, platform }) => {
  const { control } = platform;
  const path = '/spheres/ecoles/requests';
  // Stores the sphere again before each entry. Unlike the one in the previous test it isn't marked
  // public, and its dialog offers a request instead of joining at once.
  const enter = async () => {
    await page.evaluate(() => {
      const sphere = { external_id: 'ecoles', name: 'Écoles et enfants' };
      kelvaroStore.dispatch({ type: 'CREATE_SPHERE', externalId: sphere.external_id, sphere });
    });
    await enterSphere(page, 'ecoles');
  };
  const message = page.getByPlaceholder(/je souhaite rejoindre/);

  await enter();
  await message.fill('Deux enfants en CE1.');
  await control('faults', { kind: 'status', path, times: 9 });
  await button(page, /^Demander à rejoindre/).click();
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  await expect(message).toHaveValue('Deux enfants en CE1.');
  await control('faults/clear', {});
  await button(page, /^Demander à rejoindre/).click();
  await expectHome(page);
  await expect(page.getByRole('alert')).toContainText('demande');
  // Failed attempts are logged as well, so only the last body is compared. It proves that the text
  // kept in the dialog is what was sent.
  expect((await requestsTo(platform, path)).at(-1)).toEqual({ message: 'Deux enfants en CE1.' });
  // The first notice must be gone before the second half, whose own check for the same words would
  // otherwise pass on the old one.
  await expect(page.getByRole('alert')).toHaveCount(0);

  // An answer that comes after its dialog was closed closes nothing else.
  let answer = () => {};
  // The promise runs its callback at once, so `answer` is already the real release function when
  // the route below starts waiting on it.
  const held = new Promise<void>((release) => {
    answer = release;
  });
  await page.route(`**${path}`, (route) => held.then(() => route.continue()));
  await enter();
  await button(page, /^Demander à rejoindre/).click();
  await button(page, 'Fermer').click();
  await enterSphere(page, 'logement');
  answer();
  await expect(page.getByRole('alert')).toContainText('demande');
  // Read after the notice, when the late answer has been handled. Had it closed the top screen,
  // `logement` would be missing from the end.
  expect(await readStacks(page)).toMatch(/ecoles: SphereBottomTab \| logement: SphereBottomTab$/);
});
