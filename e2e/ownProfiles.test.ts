/*
 * Edits, creates and deletes profiles through the app's screens, and checks both what the forms
 * show and which fields are sent. Each test begins on the list of profiles, where the shared setup
 * leaves it. Faults and edits made behind the app's back go through the platform's control
 * function, and the saves are read back from its request log. A fault has to be set before the
 * press it should hit, and the log is emptied where earlier requests would blur the count.
 */
import type { Locator, Page } from '@playwright/test';
import { button, expect, type Platform, pressTwice, test } from './app';
import { start } from './session.ts';
import { currentRoute } from './stacks';

/**
 * These paths serve three ends: naming the profile to edit elsewhere, aiming a fault, and finding
 * the saves in the log.
 */
const NIVORA = '/persons/lea/organizations/1/profiles';
const HARBOUR = '/persons/lea/organizations/2/profiles';
const CLUB = '/persons/lea/spheres/club-de-lecture/profiles';

/**
 * Without exact, Playwright would accept any textbox whose name merely contains this one, whatever
 * its case.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const routeName = async (page: Page) => (await currentRoute(page)).name;

/**
 * Returns the items of the PUT requests to exactly this path, in the order of the log; reads of
 * the same path are left out.
 */
async function savesAt({ control }: Platform, path: string) {
  type Request = { method: string; path: string; body: { items: Record<string, string> } };
  return ((await control('requests')) as Request[])
    .filter((request) => request.method === 'PUT' && request.path === path)
    .map(({ body }) => body.items);
}

const editElsewhere = ({ control }: Platform, path: string, items: object) =>
  control(`as/lea${path}`, { items }, 'PUT');

async function pick(page: Page, opener: Locator, name: string) {
  // The wait has to begin before the click, or the event could pass unseen, and it is awaited only
  // afterwards, since nothing opens the chooser until then.
  const chooser = page.waitForEvent('filechooser');
  await opener.click();
  // A corner of the current page serves as the picture, so the upload is a real PNG without a file
  // on disk.
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 80, height: 80 } });
  await (await chooser).setFiles({ name, mimeType: 'image/png', buffer });
}

/**
 * Stops short of 'VALIDER', so that a test can still set a fault or create the same profile
 * elsewhere before the app sends anything.
 */
async function addHarbour(page: Page) {
  await button(page, 'Créer un nouveau profil').click();
  await button(page, /^Sélectionner un réseau/).click();
  await button(page, 'Harbour Makers').click();
  await expect(button(page, 'VALIDER')).toBeEnabled();
}

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await button(page, 'Mes profils').click();
  await expect(button(page, 'Profil public')).toBeVisible();
});

test('every kind of field is edited, and a file that didn’t arrive waits for the next save', async ({
  page,
  platform,
}) => {
  const save = button(page, 'Enregistrer');
  await button(page, 'Nivora').click();
  await expect(page.getByText('Animatrice du réseau')).toBeVisible();
  await expect(field(page, 'Adresse professionnelle')).toHaveValue('lea.moreau@nivora.test');
  await expect(page.getByRole('checkbox')).toBeChecked();
  await expect(button(page, 'Supprimer le profil')).toHaveCount(0);
  await expect(save).toBeDisabled();

  await page.getByRole('link', { name: 'En savoir plus' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Fermer' }).click();
  await page.getByRole('switch', { name: 'Autoriser le legs' }).click();
  await field(page, 'Poste').fill('Consule');
  await button(page, /^Statut/).click();
  await button(page, 'Retraité, honoraire').click();
  await button(page, /^Langues parlées/).click();
  await button(page, 'Wolof').click();
  await button(page, 'Fermer').click();
  await button(page, /^Pays de résidence/).click();
  // The chooser's search box comes after the form's own fields in the page, hence last(). Enter
  // takes the match and empties the box, which the next check waits for before closing.
  await page.getByRole('textbox').last().fill('Pérou');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('textbox').last()).toHaveValue('');
  await button(page, 'Fermer').click();
  // The box was checked at the start, so this click is what makes 'annuaire' false in the save.
  await page.getByRole('checkbox').click();
  await pick(page, button(page, 'Changer de photo'), 'moi.png');
  await button(page, 'Attestation: Remplacer').click();
  await pick(page, button(page, 'Choisir dans les documents'), 'attestation.png');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The refused upload is the attestation's: the first save goes out without it, and the next
  // press sends it alone.
  await platform.control('faults', { kind: 'refuse', message: 'upload', path: '/upload/file' });
  await pressTwice(save);
  await expect(page.getByText('Impossible de téléverser')).toBeVisible();
  await save.click();
  // Two saves after three presses: the double press counts for one, the later click for the other.
  await expect.poll(() => savesAt(platform, NIVORA)).toHaveLength(2);
  const [first, second] = await savesAt(platform, NIVORA);
  // CUSTOM travels as JSON text. Parsing it makes the comparison independent of key order, and the
  // exact match shows that no attestation slipped in.
  expect({ ...first, CUSTOM: JSON.parse(first?.CUSTOM ?? '') }).toEqual({
    AVATAR: expect.stringMatching(/\/uploads\/.*moi/),
    AUTHORIZE_MESSAGE_BEQUEST: '1',
    CUSTOM: {
      'poste.actuel': 'Consule',
      statut: ['Retraité, honoraire'],
      'langues[0]': ['Français', 'Portugais', 'Wolof'],
      pays: ['Maroc', 'Japon', 'Pérou'],
      annuaire: false,
    },
  });
  // The pattern is anchored at both ends, so the attestation is the one key sent: fields that were
  // saved the first time don't go out again.
  expect(second).toEqual({
    CUSTOM: expect.stringMatching(/^{"attestation":"[^"]*\/uploads\/[^"]+"}$/),
  });
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(save).toBeDisabled();

  await button(page, 'Attestation: Supprimer').click();
  await expect(button(page, 'Attestation: Importer')).toBeVisible();
  // Leaving with an unsaved removal asks first, whether by navigation or by the button. 'Annuler'
  // stays and keeps the removal, 'Valider' leaves.
  await page.evaluate(() => kelvaroNavigation.goBack());
  await button(page, 'Annuler').click();
  await expect(button(page, 'Attestation: Importer')).toBeVisible();
  await button(page, 'Retour').click();
  await button(page, 'Valider').click();
  await expect.poll(() => routeName(page)).toBe('MyProfiles');
});

test('late answers and failed saves cost neither what is typed nor what was edited elsewhere', async ({
  page,
  platform,
}) => {
  const save = button(page, 'Enregistrer');
  const [bio, post] = [field(page, 'À propos de moi'), field(page, 'Poste')];
  await editElsewhere(platform, NIVORA, { BIO: 'Du web', CUSTOM: '{"poste.actuel":"Du web"}' });
  await platform.control('requests/clear', {});
  // The profile's answer takes 1.5 seconds, which leaves time to type the bio before it comes.
  // Once 'Poste' shows its value the answer is in, and only then does the check of the bio prove
  // anything.
  await platform.control('faults', { kind: 'late', delay: 1500, path: NIVORA });
  await button(page, 'Nivora').click();
  await bio.fill('Tapé ici');
  await expect(post).toHaveValue('Du web');
  await expect(bio).toHaveValue('Tapé ici');

  // Each round fails the save in another way and expects another message. The button stays enabled
  // afterwards because the typed text is still unsent.
  for (const [kind, text] of [
    ['status', 'Connexion indisponible'],
    ['refuse', "une erreur s'est produite"],
  ]) {
    await platform.control('faults', { kind, message: 'no', path: NIVORA });
    await save.click();
    await expect(page.getByText(text ?? '')).toBeVisible();
    await expect(save).toBeEnabled();
  }

  await platform.control('faults', { kind: 'late', delay: 1500, path: NIVORA });
  await save.click();
  // Typed while the save is on its way. The button is disabled until the answer comes, then
  // enabled again, as this field wasn't part of that save.
  await post.fill('Tapé pendant');
  await expect(save).toBeDisabled();
  await expect(save).toBeEnabled();
  // The bio was saved by now, so the next save holds CUSTOM alone. It leaves the newer bio on the
  // platform untouched, and the form takes that bio over.
  await editElsewhere(platform, NIVORA, { BIO: 'Du web encore' });
  await save.click();
  await expect(bio).toHaveValue('Du web encore');
  expect((await savesAt(platform, NIVORA)).at(-1)).toEqual({
    CUSTOM: '{"poste.actuel":"Tapé pendant"}',
  });
  await button(page, 'Retour').click();

  const path = '/persons/lea/profiles/enhanced';
  // Only the templates fail here, and 'Réessayer' has to bring the form up with its values.
  await platform.control('faults', { kind: 'status', path: `${path}/templates` });
  await button(page, 'Profil enrichi').click();
  await button(page, 'Réessayer').click();
  await expect(field(page, 'Ville')).toHaveValue('Lisbonne');
  await page.getByRole('switch').nth(2).click();
  await button(page, /^Secteur d'activité/).click();
  await page.getByRole('textbox').last().fill('ensei');
  await button(page, 'Enseignement').click();
  await save.click();
  // Enhanced fields are sent with their visibility: the switch changes the phone's without
  // touching its value, and the chosen area goes out as its code, not its label.
  await expect
    .poll(() => savesAt(platform, path))
    .toEqual([
      {
        PHONE: { value: '', visibility: 'PUBLIC' },
        ACTIVITY_AREA: { value: ['ad-education'], visibility: 'PRIVATE' },
      },
    ]);
});

test('a new profile counts once the platform has it', async ({ page, platform }) => {
  await addHarbour(page);
  await platform.control('faults', { kind: 'status', path: HARBOUR, times: 2 });
  await button(page, 'VALIDER').click();
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  await button(page, 'Retour').click();
  await expect.poll(() => routeName(page)).toBe('AddProfile');

  // The network chosen earlier is still selected after coming back, so 'VALIDER' can be pressed
  // again at once.
  await button(page, 'VALIDER').click();
  await expect.poll(() => savesAt(platform, HARBOUR)).toHaveLength(2);
  await field(page, 'Craft').fill('Boats');
  await button(page, 'Enregistrer').click();
  await expect.poll(() => savesAt(platform, HARBOUR)).toHaveLength(3);
  // A new profile is sent whole, untouched fields included, where an edit sends just what changed.
  // CUSTOM is a list here, with one object for each field: 'bench' stays null, 'craft' has the
  // typed text.
  expect((await savesAt(platform, HARBOUR)).at(-1)).toEqual({
    AVATAR: '',
    BIO: '',
    AUTHORIZE_MESSAGE_BEQUEST: '0',
    CUSTOM: '[{"bench":null},{"craft":"Boats"}]',
  });
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await button(page, 'Retour').click();
  await expect.poll(() => routeName(page)).toBe('MyProfiles');
  await expect(button(page, 'Harbour Makers')).toBeVisible();
  await expect(button(page, 'Créer un nouveau profil')).toBeDisabled();
});

test('a profile created elsewhere meanwhile isn’t wiped, and a deletion waits for the platform', async ({
  page,
  platform,
}) => {
  await addHarbour(page);
  // The list is already loaded, so the app can't know of this profile when 'VALIDER' is pressed.
  // It must show the bio found there, and the empty log at the end proves that it wrote nothing
  // over it.
  await editElsewhere(platform, HARBOUR, { BIO: 'Du web' });
  await platform.control('requests/clear', {});
  await button(page, 'VALIDER').click();
  await expect(field(page, 'À propos de moi')).toHaveValue('Du web');
  await button(page, 'Retour').click();

  const remove = async () => {
    await button(page, 'Club de lecture').click();
    await expect(page.getByRole('progressbar')).toHaveCount(0);
    // Leaves unsaved text in the form, so the return to the list also shows that a deletion
    // doesn't stop to ask about it.
    await field(page, 'À propos de moi').fill('Sans suite');
    await button(page, 'Supprimer le profil').click();
  };
  await remove();
  // Set after the form has loaded, because loading uses the same path and would meet the fault
  // first. The second remove() then relies on the profile still being listed.
  await platform.control('faults', { kind: 'refuse', message: 'no', path: CLUB });
  await button(page, 'Oui').click();
  await expect(page.getByText("une erreur s'est produite")).toBeVisible();
  await expect.poll(() => routeName(page)).toBe('MyProfiles');
  await remove();
  await button(page, 'Oui').click();
  await expect.poll(() => routeName(page)).toBe('MyProfiles');
  await expect(button(page, 'Club de lecture')).toHaveCount(0);
  expect(await savesAt(platform, HARBOUR)).toEqual([]);
});

test('where one organization is all there is, somebody without any profile can write theirs', async ({
  page,
}) => {
  // Takes the platform's real answer and cuts it down to its first category, without parent or
  // children.
  await page.route('**/person/getSpheres*', async (route) => {
    const { result } = await (await route.fetch()).json();
    const single = { ...result.categories[0], parent_id: null, children_id_name: [], options: {} };
    await route.fulfill({ json: { result: { categories: [single] } } });
  });
  // The pattern ends at 'profiles', so longer paths such as the enhanced profile's still reach the
  // platform.
  await page.route('**/persons/lea/profiles', (route) =>
    route.fulfill({ json: { result: { data: [] } } }),
  );
  // The setup opened the list before these routes existed; leaving and opening it again makes the
  // app ask anew.
  await button(page, 'Retour').click();
  await button(page, 'Mes profils').click();
  await expect(button(page, 'Profil public')).toHaveCount(0);
  await button(page, /^👉/).click();
  expect(await currentRoute(page)).toMatchObject({
    name: 'EditProfile',
    params: { type: 'ORGANIZATION', isNew: true },
  });
});
