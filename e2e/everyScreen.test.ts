/*
 * Walks the app screen by screen and fails where a control is nameless or too small to touch, or
 * where raw text shows. In the signed-in part tour drives: at each stop its callback runs
 * findFlaws in the page and notes the route reached. After the walk the flaws must be none and the
 * routes must cover the navigator's own names. Screens before sign-in are opened by hand and
 * checked by expectFlawless.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';
import { findFlaws } from './flaws.ts';
import { watchSecrets } from './secrets.ts';
import { signInAs } from './session.ts';
import { CORE_HOME, openForm, press, signIn } from './signInForms.ts';
import { TOUR_SETTINGS, tour } from './tour.ts';

test.use({ settings: TOUR_SETTINGS });

/** Ten swatches share one row, and the GIFs' field is as wide as the screen but 40 high. */
const ACCEPTED = /^(\d+ x 44 to touch: Couleur \d+|\d+ x 40 to touch: Rechercher sur Tenor)$/;

test('on every screen each control has a name and 44 points to touch, no text is raw and no secret leaks', async ({
  page,
  platform,
}) => {
  test.setTimeout(480_000);
  // A flaw of a shared part turns up at many stops; the first one is kept, so it is reported once.
  const firstStopOf = new Map<string, string>();
  const visited = new Set<string>();
  const signedIn = () =>
    page.evaluate(() => kelvaroNavigation.getRootState()?.routes.at(-1)?.state);

  const expectNoLeak = await watchSecrets(page, platform);
  await tour(page, platform, async (stop) => {
    visited.add((await signedIn())?.routes.at(-1)?.name ?? '');
    for (const flaw of await page.evaluate(findFlaws)) {
      if (!ACCEPTED.test(flaw) && !firstStopOf.has(flaw)) firstStopOf.set(flaw, stop);
    }
  });

  // Soft, so that unvisited routes and leaks are still checked after a flaw was found.
  expect.soft([...firstStopOf].map(([flaw, stop]) => `${stop}: ${flaw}`)).toEqual([]);
  // Without a nested state this is undefined, which is not equal to [], so the check fails instead
  // of passing on nothing.
  const unvisited = (await signedIn())?.routeNames.filter((name) => !visited.has(name));
  expect(unvisited, 'Routes without a stop in tourWalks.ts').toEqual([]);
  await expectNoLeak();
});

test.describe('before the door', () => {
  const expectFlawless = async (page: Page, landmark: string) => {
    // Waits for the landmark first, as findFlaws judges just what is drawn at that moment.
    await expect(page.getByText(landmark).filter({ visible: true }).last()).toBeVisible();
    expect.soft(await page.evaluate(findFlaws), landmark).toEqual([]);
  };

  test("this build's sign-in and the admission area have no such flaw", async ({
    page,
    platform,
  }) => {
    await page.goto('/');
    await expectFlawless(page, 'Conçu par');
    await openForm(page);
    await expectFlawless(page, 'Mot de passe oublié');
    await signInAs(page, platform, 'hugo', false);
    await page.goto('/');
    await expectFlawless(page, 'Remplir le formulaire');
    await press(page, 'Remplir le formulaire');
    await expectFlawless(page, 'Envoyer ma réponse');
  });

  test.describe("the core's own", () => {
    test.use({ settings: CORE_HOME });

    test('sign-in, sign-up and second factor have none either', async ({ page }) => {
      await page.goto('/');
      await expectFlawless(page, 'Autre connexion');
      await press(page, "S'inscrire");
      await expectFlawless(page, 'Créer mon compte');
      await page.goto('/');
      await press(page, 'Autre connexion');
      await expectFlawless(page, 'Se connecter via LDAP');
      await page.goto('/');
      await signIn(page, 'tom');
      await expectFlawless(page, 'Valider');
    });
  });
});
