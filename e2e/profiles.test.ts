/*
 * Checks how profiles and the small profile cards open, fail, close and act on people. The app is
 * started before each test, which then reaches a screen by pressing its way there or directly by
 * its route. Faults and changed profiles are set through the platform's control before the screen
 * that should meet them is opened. Results are read from the page, from the requests and from the
 * stacks, where 'HomeBottomTab' alone means that what was opened has closed again.
 */
import type { Page } from '@playwright/test';
import { button, expect, requestsTo, test } from './app';
import { start } from './session.ts';
import { openRoute, readStacks } from './stacks';

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

const heading = (page: Page, name: string) => page.getByRole('heading', { name });

test('a member’s profile shows all its pages, and a profile opened from it leaves it as it was', async ({
  page,
}) => {
  await button(page, /^Logement et déménagement/).click();
  await page.getByRole('tab', { name: 'Membres' }).click();
  await button(page, /^Kofi MENSAH/).click();
  await expect(heading(page, 'Kofi Mensah')).toBeVisible();

  await page.getByText('@ines', { exact: true }).last().click();
  await expect(heading(page, 'Inès Caron')).toBeVisible();
  // Instead of opening the address, the page now writes it into its title, where the test can read
  // it. For the number below, the spaces are dropped: '+221 77 000 12 34' becomes
  // 'tel:+221770001234'.
  await page.evaluate(() => {
    window.open = (address) => {
      document.title = String(address);
      return null;
    };
  });
  await page.getByRole('link', { name: '+221 77 000 12 34' }).click();
  await expect(page).toHaveTitle('tel:+221770001234');
  await button(page, 'Fermer').click();

  // Inès's profile was opened on top of Kofi's, so closing it must bring his back, still filled
  // and with its tabs working.
  await expect(heading(page, 'Kofi Mensah')).toBeVisible();
  await page.getByRole('tab', { name: 'Badges' }).click();
  await expect(button(page, 'Bon conseil')).toBeInViewport({ ratio: 1 });
  await button(page, 'Bon conseil').click();
  await expect(page.getByText('Bon conseil')).toBeInViewport();
  // Scrolling and looking are repeated together: each try turns the wheel by another 400 pixels
  // until the badge has come into view.
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(button(page, 'Photo du mois n° 45')).toBeInViewport({ timeout: 200 });
  }).toPass();
  await button(page, 'Fermer').click();

  await button(page, /^Inès CARON/).click();
  await expect(page.getByText('Accueil des familles').last()).toBeVisible();
  await page.getByRole('tab', { name: 'Détails' }).click();
  await expect(page.getByText('Wolof')).toBeInViewport();
  // The wait is set up before the press, since a download that starts earlier would be missed.
  const download = page.waitForEvent('download');
  await button(page, 'Attestation').click();
  expect((await download).suggestedFilename()).toBe('Attestation.pdf');
  await button(page, 'Fermer').click();
  // Once both profiles are closed, the store must keep nothing of them. It is polled because the
  // clearing may come a little after the press.
  await expect
    .poll(() => page.evaluate(() => Object.keys(kelvaroStore.getState().otherProfiles)))
    .toEqual([]);
});

test('somebody known by id alone is blocked and reported by login; oneself has no menu', async ({
  page,
  platform,
}) => {
  // The route carries no login. The report checked below must nevertheless name 'tom', so the app
  // has to take the login from the profile it has loaded.
  await openRoute(page, 'Profile', { userExternalId: 'person-tom', type: 'PUBLIC_PROFILE' });
  await button(page, 'Plus d’options').click();
  await button(page, 'Bloquer').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Bloquer' }).click();
  await expect(page.getByText('Vous avez bloqué cette personne.')).toBeVisible();
  await button(page, 'Plus d’options').click();
  // The menu is left open after this look, and the next press chooses another entry of it.
  await expect(button(page, 'Débloquer')).toBeVisible();
  await button(page, 'Signaler').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Des messages déplacés');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Signaler|Envoyer/ })
    .click();
  await expect.poll(() => requestsTo(platform, '/person/report')).toMatchObject([{ login: 'tom' }]);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.evaluate(() => kelvaroNavigation.goBack());

  // The profile is changed behind the app's back, so the new text can only appear if the app reads
  // the profile again.
  await platform.control(
    'as/lea/persons/lea/profiles/public',
    { items: { BIO: 'Écrit ailleurs' } },
    'PUT',
  );
  await openRoute(page, 'Profile', { userExternalId: 'person-lea', type: 'PUBLIC_PROFILE' });
  await expect(page.getByText('Écrit ailleurs')).toBeVisible();
  // The text awaited above shows that the profile is loaded. Without that wait, the missing menu
  // would prove nothing, as it could simply not be drawn yet.
  await expect(button(page, 'Plus d’options')).toHaveCount(0);
});

test('a lost profile or card can be asked for again, a refused one closes with its alert', async ({
  page,
  platform,
}) => {
  // Each entry has the screen, its parameters and the path of the request that is made to fail for
  // it.
  const routes = [
    ['Profile', { login: 'lucie', type: 'PUBLIC_PROFILE' }, '/profiles/lucie'],
    ['MiniProfileModal', { login: 'lucie' }, '/profiles/lucie/spheres/'],
  ] as const;
  for (const [name, params, path] of routes) {
    await platform.control('faults', { kind: 'refuse', message: 'error-doesnt-exist', path });
    await openRoute(page, name, params);
    await expect(page.getByText('Profil introuvable')).toBeVisible();
    // Escape answers the alert, and the screen behind it must go too, leaving only the home.
    await page.keyboard.press('Escape');
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

    await platform.control('faults', { kind: 'status', path });
    await openRoute(page, name, params);
    // This counts on the fault being spent on the first request, so that asking again gets the
    // real answer.
    await button(page, 'Réessayer').click();
    await expect(page.getByRole('link', { name: 'lucie@nivora.test' })).toBeVisible();
    await page.evaluate(() => kelvaroNavigation.goBack());
  }
});

test.describe('by finger', () => {
  // Playwright's touchscreen can only tap in a context that has touch.
  test.use({ hasTouch: true });

  test('a press on a small card closes it, also while it loads, and is none on what lies beneath', async ({
    page,
    platform,
  }) => {
    const article = button(page, /Préparer son départ/);
    await expect(article).toBeInViewport({ ratio: 1 });
    // The place is measured before a card covers the article. The tap lands 20 pixels from its
    // left edge and 10 above its bottom; if it went through the card, the article would open and
    // the stack would no longer be the home alone.
    const { x, y, height } = (await article.boundingBox()) as DOMRect;
    const path = '/profiles/kofi/spheres/';
    // The delay keeps the first card loading while it is tapped.
    await platform.control('faults', { kind: 'late', delay: 5000, path });
    // The same small card comes twice, once with its progress bar and once with its content,
    // followed by a card of another kind.
    for (const [name, params, content] of [
      ['MiniProfileModal', { login: 'kofi' }, page.getByRole('progressbar')],
      ['MiniProfileModal', { login: 'kofi' }, heading(page, 'Kofi Mensah')],
      [
        'BidModal',
        { filteredTags: { type: 'offer', categories: ['house'], subcategories: ['flat'] } },
        page.getByRole('heading'),
      ],
    ] as const) {
      await openRoute(page, name, params);
      await expect(page.getByRole('dialog').filter({ has: content })).toBeVisible();
      await page.touchscreen.tap(x + 20, y + height - 10);
      await expect(page.getByRole('dialog')).toHaveCount(0);
      expect(await readStacks(page)).toBe('HomeBottomTab');
    }
  });
});

test('a private picture of the platform gets the token, another host’s never', async ({
  page,
  platform,
}) => {
  // Holds the host and whether a token came with the request, as in 'localhost true'. Being a set,
  // it doesn't grow when the same request is repeated.
  const asked = new Set<string>();
  await page.route('**/face.png', async (route) => {
    const { hostname } = new URL(route.request().url());
    asked.add(`${hostname} ${Boolean(route.request().headers().authorization)}`);
    // The picture is refused to everyone. The header lets the page's scripts read that refusal
    // from another host too, instead of seeing a bare network error.
    await route.fulfill({ status: 403, headers: { 'Access-Control-Allow-Origin': '*' } });
  });
  for (const [login, AVATAR, awaited] of [
    ['tom', 'http://pictures.example/face.png', 'pictures.example false'],
    ['mina', '/file/whole/face.png', 'localhost true'],
  ]) {
    await platform.control(
      `as/${login}/persons/${login}/profiles/public`,
      { items: { AVATAR } },
      'PUT',
    );
    await openRoute(page, 'MiniProfileModal', { login });
    await expect.poll(() => [...asked]).toContain(awaited);
    await page.keyboard.press('Escape');
  }
  // Checked after both pictures, so that it also covers a second try with the token that the
  // refusal may have set off by then.
  expect([...asked]).not.toContain('pictures.example true');
});

test('a discussion starts from the profile of somebody who shares a sphere', async ({
  page,
  platform,
}) => {
  const talk = button(page, 'Démarrer une discussion');
  const inNivora = { type: 'ORG_PROFILE', entityId: 1, enableDiscussion: true };
  await openRoute(page, 'Profile', { login: 'rosa', ...inNivora });
  // The button is also missing before the app knows which spheres are shared, so its absence is
  // checked only after the app has asked.
  await expect.poll(() => requestsTo(platform, '/me/followers/rosa/spheres')).toHaveLength(1);
  await expect(talk).toHaveCount(0);
  await button(page, 'Fermer').click();

  await openRoute(page, 'Profile', { login: 'nora', ...inNivora });
  await talk.click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Chat');
});

test('a contact is removed from their profile, after a question', async ({ page, platform }) => {
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await expect(button(page, 'Mes profils')).toBeVisible();
  await openRoute(page, 'Followers');
  // Starts from the list of contacts. The second call therefore also needs the failed removal to
  // have led back there, with Paul still in the list.
  const remove = async () => {
    await button(page, /^Paul Girard/).click();
    await button(page, 'Plus d’options').click();
    await button(page, 'Retirer de mes contacts').click();
    await button(page, 'Oui').click();
  };
  await platform.control('faults', { kind: 'status', path: '/me/followers/1/paul' });
  await remove();
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  await remove();
  await expect(page.getByText('Cette personne a été retirée de vos contacts.')).toBeVisible();
  await expect(button(page, /^Paul Girard/)).toHaveCount(0);
  // Another contact still being there shows that the list is drawn, and that only Paul has left
  // it.
  await expect(button(page, /^Mina Sato/)).toBeVisible();
});
