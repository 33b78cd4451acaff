/*
 * Checks the home and its tabs for one member: blocks of spheres, titles, charters, invitations,
 * communities and the support form. The member is signed in before each test but no page is opened
 * yet, so a test can first prepare invitations, faults or held pictures and then load the app.
 * What other people do goes through the platform's control. Its effect is read from the badges of
 * the tabs, from the text that readStacks gives for the open stacks, and from the requests
 * recorded by the platform.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, type Platform, pressTwice, requestsTo, test } from './app.ts';
import { signInAs } from './session.ts';
import { currentRoute, enterSphere, openRoute, readStacks } from './stacks.ts';

/**
 * A text name matches part of the accessible name, so a tab is still found when its badge adds a
 * number.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const block = (page: Page, name: string) => page.getByRole('button', { name }).first();

/** From then on the app hears what others do. */
const expectListening = ({ control }: Platform) =>
  expect.poll(async () => ((await control('live')) as string[][]).flat()).toContain('person-lea');

test.beforeEach(async ({ page, platform }) => {
  await signInAs(page, platform, 'lea');
});

test('the blocks of the home open by themselves, and a pull loads it again', async ({
  page,
  platform,
}) => {
  await page.goto('/');
  for (const name of ['Nivora', 'Harbour Makers']) {
    await expect(block(page, name)).toHaveAttribute('aria-expanded', 'true');
  }
  await expect(page.getByText('Logement et déménagement')).toBeVisible();
  await expect(page.getByText(/«.Écoles et enfants.»/)).toBeAttached();

  const loads = async () => (await requestsTo(platform, '/person/getSpheres')).length;
  // Taken after the first content is shown, so the load of the start is already in it. The drag
  // goes down 200 pixels in five moves and must add exactly one load.
  const before = await loads();
  await page.mouse.move(180, 100);
  await page.mouse.down();
  await page.mouse.move(180, 300, { steps: 5 });
  await page.mouse.up();
  await expect.poll(loads).toBe(before + 1);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  // The block that was pulled at is no button that was pressed.
  await expect(block(page, 'Nivora')).toHaveAttribute('aria-expanded', 'true');
});

test('a sphere shows its colour until it has a picture', async ({ page }) => {
  const colourOf = (name: string) =>
    block(page, name)
      .locator('img')
      .first()
      .evaluate((picture) => {
        // Climbs from the picture to the first view that is painted: transparent ones are passed
        // over, and above the root an empty text ends the search.
        const colourBehind = (view: Element | null): string => {
          const colour = view ? getComputedStyle(view).backgroundColor : '';
          return colour === 'rgba(0, 0, 0, 0)' ? colourBehind(view?.parentElement ?? null) : colour;
        };
        return colourBehind(picture);
      });
  // One promise holds back all pictures of spheres, and later requests pass as soon as it is
  // resolved. Until then both spheres must show their own colours; afterwards just the one with a
  // picture turns white.
  const { promise: mayArrive, resolve: letArrive } = Promise.withResolvers<void>();
  await page.route('**/pictures/spheres/**', (route) => mayArrive.then(() => route.continue()));
  await page.goto('/');
  await expect.poll(() => colourOf('Logement et déménagement')).toBe('rgb(180, 83, 9)');
  await expect.poll(() => colourOf('Bienvenue à bord')).toBe('rgb(27, 110, 140)');
  letArrive();
  await expect.poll(() => colourOf('Bienvenue à bord')).toBe('rgb(255, 255, 255)');
  expect(await colourOf('Logement et déménagement')).toBe('rgb(180, 83, 9)');
});

/** How much of a screen's title doesn't fit. */
const cutOff = (page: Page, name: string) =>
  page
    .getByRole('heading', { name, exact: true })
    .evaluate((text) => text.scrollWidth - text.clientWidth);

test.describe('at 130 % text', () => {
  // The viewport shrinks instead of the text growing: 360 x 640 divided by 1.3 gives 277 x 492.
  test.use({ viewport: { width: 277, height: 492 } });

  test('the titles of the tabs are whole', async ({ page }) => {
    await page.goto('/');
    for (const name of ['Communautés', 'Notifications', 'Mon compte']) {
      await tab(page, name).click();
      expect(await cutOff(page, name), name).toBe(0);
    }
  });
});

test.describe('in German on a small phone', () => {
  test.use({ locale: 'de-DE', viewport: { width: 320, height: 568 } });

  test('the long titles beside buttons are whole', async ({ page }) => {
    await page.goto('/');
    await tab(page, 'Unterhaltungen').click();
    // The button takes width from the title, so it has to be there before the title is measured.
    await expect(page.getByRole('button', { name: 'Neue Unterhaltung' })).toBeVisible();
    expect(await cutOff(page, 'Unterhaltungen')).toBe(0);
    await openRoute(page, 'Calendar', { externalId: 'projets', type: 'SPHERE_CALENDAR' });
    expect(await cutOff(page, 'Veranstaltungen')).toBe(0);
    await enterSphere(page, 'potager');
    expect(await cutOff(page, 'Le potager partagé')).toBe(0);
  });

  test('the logo stands in the middle', async ({ page }) => {
    await page.goto('/');
    const { x, width } = await page
      .locator('img[src*="logo-header"]')
      .evaluate((logo) => logo.getBoundingClientRect());
    // Half of the viewport's width of 320, with no tolerance for rounding.
    expect(x + width / 2).toBe(160);
  });
});

test('what others do shows without a reload', async ({ page, platform }) => {
  const { control } = platform;
  await page.goto('/');
  await expect(tab(page, 'Mes sphères')).toContainText('11');
  // An event sent before the app listens could be lost, and the badge would stay at 11.
  await expectListening(platform);

  await control('as/sam/trune/write', { string: 'The kettle is back.', sphere_id: 'workshop' });
  await expect(tab(page, 'Mes sphères')).toContainText('12');
  await control('as/ines/sphere/invite', { guest: 'lea', sphere_id: 'ecoles' });
  await expect(tab(page, 'Notifications')).toContainText('3');
  await expect(page.getByText('Open evenings')).toHaveCount(0);
  await control('as/lea/spheres/open-evenings/join', {});
  await expect(page.getByText('Open evenings')).toBeAttached();
});

test('what happened during a tunnel shows at its end', async ({ page, platform }) => {
  const { control } = platform;
  await page.goto('/');
  await expect(tab(page, 'Mes sphères')).toContainText('11');
  await page.context().setOffline(true);
  // The live connection is cut on the platform's side as well, so the message written next finds
  // nobody listening. Once online again, the app has to catch up by itself: the badge reaches 12
  // and the list that failed to load appears without a press.
  await control('live/drop', {});
  await control('as/sam/trune/write', { string: 'The kettle is back.', sphere_id: 'workshop' });
  await tab(page, 'Notifications').click();
  await expect(page.getByText('Connexion indisponible')).toBeVisible();

  await page.context().setOffline(false);
  await expect(page.getByText('Inès Caron')).toBeVisible();
  await expect(tab(page, 'Mes sphères')).toContainText('12');
  await expectListening(platform);
});

test('a charter is accepted before the door opens, once', async ({ page }) => {
  const validate = page.getByRole('button', { name: 'Valider' });
  await page.goto('/');
  const portal = page.getByRole('button', { name: 'Accéder au portail' }).nth(1);
  await portal.click();
  await expect(page.getByText('Règles de la maison')).toBeVisible();
  // Putting it off leaves the member at home and accepts nothing: the next press asks again.
  await page.getByRole('button', { name: 'Plus tard' }).click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

  await portal.click();
  // Both boxes are needed; one alone keeps the button disabled.
  await page.getByRole('checkbox', { name: /J'ai lu/ }).click();
  await expect(validate).toBeDisabled();
  await page.getByRole('checkbox', { name: /Je m'engage/ }).click();
  await validate.click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  // Going back and pressing again must lead straight in, as the charter is accepted by now.
  await page.evaluate(() => kelvaroNavigation.goBack());
  await portal.click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
});

test('a sphere opens behind its charter', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Un vélo pour tous' }).click();
  await expect(page.getByText('Charte de la sphère')).toBeVisible();
  // all() doesn't wait for boxes to appear, so the charter's heading has to be seen first.
  for (const box of await page.getByRole('checkbox').all()) await box.click();
  await page.getByRole('button', { name: 'Valider' }).click();
  await expect
    .poll(() => readStacks(page))
    .toBe('HomeBottomTab | 1-velo-pour-tous: SphereBottomTab');
});

test('invitations are accepted, wait for a member, or are declined', async ({ page }) => {
  await page.goto('/');
  await tab(page, 'Notifications').click();
  const accept = page.getByRole('button', { name: 'Accepter' });
  await expect(accept).toHaveCount(2);
  // The first of the two needs a member's consent, so it joins one that is already waiting: hence
  // two such texts after one press. The badge counts just those still to be answered and falls
  // from 2 to 1.
  await accept.first().click();
  await expect(page.getByText('Acceptée, en attente de validation')).toHaveCount(2);
  await expect(tab(page, 'Notifications')).toContainText('1');

  await accept.click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | ecoles: SphereBottomTab');
  await page.evaluate(() => kelvaroNavigation.goBack());
  await expect(accept).toHaveCount(0);
  await expect(tab(page, 'Notifications')).not.toContainText('1');

  // The two accepted ones that still wait for a member can be declined too, so two presses empty
  // the list.
  const decline = page.getByRole('button', { name: 'Décliner' });
  await decline.first().click();
  await expect(decline).toHaveCount(1);
  await decline.click();
  await expect(page.getByText("Vous n'avez aucune invitation")).toBeVisible();
  await tab(page, 'Mes sphères').click();
  await expect(page.getByText('Écoles et enfants', { exact: true })).toBeAttached();
});

test('a long list of invitations goes on at its end', async ({ page, platform }) => {
  const { control } = platform;
  // Twenty more than the two already open make the 22 on the badge.
  for (let sent = 0; sent < 20; sent += 1) {
    await control('as/sam/sphere/invite', { guest: 'lea', sphere_id: 'tool-library' });
  }
  await page.goto('/');
  await tab(page, 'Notifications').click();
  await expect(page.getByText('Sam Okafor').first()).toBeVisible();
  await expect(tab(page, 'Notifications')).toContainText('22');
  // Set after the first page has come, so the failure hits the following one, and the retry must
  // go on from there.
  await control('faults', { kind: 'status', path: '/invitation/list' });
  const scrollTo = (wanted: Locator) =>
    expect(async () => {
      await page.mouse.move(180, 300);
      // The short move up comes first, so that the long one down is a real scroll even when the
      // list is already at its end. toPass repeats both until the wanted line is in view.
      for (const step of [-50, 5000]) await page.mouse.wheel(0, step);
      await expect(wanted).toBeInViewport({ timeout: 500 });
    }).toPass();
  const tryAgain = page.getByRole('button', { name: 'Réessayer' });
  await scrollTo(tryAgain);
  await tryAgain.click();
  await scrollTo(page.getByText('Inès Caron'));

  // A new one is counted, and takes nothing away from under the reader.
  await control('requests/clear', {});
  await control('as/sam/sphere/invite', { guest: 'lea', sphere_id: 'tool-library' });
  await expect(tab(page, 'Notifications')).toContainText('23');
  await expect(page.getByText('Inès Caron')).toBeInViewport();
  expect(await page.evaluate(() => kelvaroStore.getState().loads.invitations)).toBe('done');
  // The log was cleared before the new invitation, so an empty list proves that the badge rose to
  // 23 without the invitations being loaded again.
  expect(await requestsTo(platform, '/invitation/list')).toEqual([]);
});

test('the link of an invitation answers it, however many came since', async ({
  page,
  platform,
}) => {
  // Each call loads the page anew, so the app has to answer from the link while it starts.
  const follow = (answer: string, id: number) =>
    page.goto(`/?link=${encodeURIComponent(`https://nivora.test/${answer}/0/invitation-${id}`)}`);
  // Twelve newer invitations come after 1 and 2, so a link's answer must not depend on these two
  // being among the first ones loaded.
  for (let sent = 0; sent < 12; sent += 1) {
    await platform.control('as/sam/sphere/invite', { guest: 'lea', sphere_id: 'tool-library' });
  }
  await follow('accept', 1);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | ecoles: SphereBottomTab');
  // A member has to agree to the next one.
  await follow('accept', 2);
  await expect(page.getByText('Acceptée, en attente de validation')).toBeVisible();
  await follow('decline', 2);
  await expect.poll(() => requestsTo(platform, '/invitation/deny')).toEqual([{ id: 2 }]);
});

test('a refused answer says why once, wherever one is and however many lists are open', async ({
  page,
  platform,
}) => {
  const alerts: string[] = [];
  // Once there is a listener, Playwright leaves the dialog to it: without accept() it would stay
  // open and block the page.
  page.on('dialog', (alert) => {
    alerts.push(alert.message());
    alert.accept();
  });
  const refuse = () =>
    platform.control('faults', { kind: 'refuse', path: '/invitation/accept', message: 'late' });
  await refuse();
  await page.goto(`/?link=${encodeURIComponent('https://nivora.test/accept/0/invitation-1')}`);
  await expect.poll(() => alerts).toHaveLength(1);

  // Visits the list, enters a sphere, then navigates to the list again, so more than one may be
  // mounted; hence the filter for visible buttons.
  await tab(page, 'Notifications').click();
  await enterSphere(page, 'accueil');
  await page.evaluate(() =>
    kelvaroNavigation.navigate('Online', {
      screen: 'HomeBottomTab',
      params: { screen: 'Invitations' },
    }),
  );
  await refuse();
  const accept = page.getByRole('button', { name: 'Accepter' }).filter({ visible: true });
  await accept.first().click();
  await expect.poll(() => alerts).toHaveLength(2);
  await expect(accept.first()).toBeVisible();
  // The poll above stops at the second alert. Reading the number again once the button is back
  // catches a third one from another open list.
  expect(alerts).toHaveLength(2);
});

test('a community is entered, or asked to let one in', async ({ page, platform }) => {
  await page.goto('/');
  await tab(page, 'Communautés').click();
  // A hurried double press must still send one join request and open one portal.
  await pressTwice(page.getByRole('button', { name: 'COMMUNAUTÉ DE LISBONNE' }));
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  expect(await requestsTo(platform, '/organizations/11/join')).toHaveLength(1);
  await page.evaluate(() => kelvaroNavigation.goBack());
  await page.getByRole('button', { name: 'COMMUNAUTÉ DE BERLIN' }).click();
  await expect.poll(async () => (await currentRoute(page)).name).toBe('JoinNetworkRequest');
});

test.describe('a build that helps', () => {
  test.use({ settings: { feature: { help: true } } });

  test('lets people write to the support', async ({ page, platform }) => {
    await page.goto('/');
    await tab(page, "Besoin d'aide ?").click();
    await page.getByRole('button', { name: 'Contacter le support' }).click();
    await page.getByRole('textbox', { name: 'Sujet' }).fill('Perdu');
    await page.getByRole('textbox', { name: 'Message' }).fill('Où est ma sphère ?');
    // The same goes for the form: two presses, one mail.
    await pressTwice(page.getByRole('button', { name: 'Envoyer' }));
    await expect(page.getByText('Merci ! Votre message a été envoyé')).toBeVisible();
    expect(await requestsTo(platform, '/misc/sendSupportMail')).toHaveLength(1);
  });
});

test.describe('a build that shows the way', () => {
  test.use({ settings: { feature: { invitationsRedirection: true } } });

  test('leads whoever is invited to the invitations', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByText('Inès Caron')).toBeVisible();
    // The list was opened on top of the home, so going back must reveal the home.
    await page.evaluate(() => kelvaroNavigation.goBack());
    await expect(page.getByText('Logement et déménagement')).toBeVisible();
  });
});
