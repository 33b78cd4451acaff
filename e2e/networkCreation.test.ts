import type { Page } from '@playwright/test';
import { button, expect, type Platform, pressTwice, requestsTo, test } from './app.ts';
import { holdNext } from './holdNext.ts';
import { signInAs, start } from './session.ts';
import { enterSphere, expectRoute, goBack, readStacks } from './stacks.ts';
import { open, pictureFile } from './threads.ts';

test.use({ settings: { feature: { networkCreation: true } } });

async function openWizard(page: Page, platform: Platform) {
  await start(page, platform);
  await button(page, 'Ajouter une sphère').click();
}

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const sphereName = (page: Page) => field(page, 'Nom de votre sphère');
const validate = (page: Page) => button(page, 'Valider').click();

const refuse = ({ control }: Platform, path: string, message: string) =>
  control('faults', { kind: 'refuse', path, message });

async function chooseType(page: Page, type: RegExp) {
  await button(page, type).click();
  await button(page, 'Continuer').click();
}

async function select(page: Page, name: string, choice: string) {
  const opener = button(page, new RegExp(`^${name}`));
  await expect(opener).not.toHaveAttribute('aria-busy', 'true');
  await opener.click();
  const row = page.getByRole('radio', { name: choice, exact: true });
  await row.click();
  await expect(row).toBeChecked();
  await button(page, 'Fermer').click();
}

async function chooseKind(page: Page, usage = 'Association') {
  await select(page, 'Usage du réseau', usage);
  await select(page, 'Taille du réseau', 'Petit');
}

async function chooseOrg(page: Page, name: string) {
  await select(page, 'Choisir une organisation', name);
  await button(page, 'Utiliser cette organisation').click();
}

async function pickPicture(page: Page, platform: Platform, name: string) {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Choisir dans la galerie').click();
  await (await chooser).setFiles(await pictureFile(platform, name));
  await expect(button(page, 'Supprimer')).toBeVisible();
}

const sphereImage = (page: Page, id: string) =>
  page.evaluate((id) => kelvaroStore.getState().spheres.byId[id]?.image, id);

test('an isolated sphere is created once, complete, through every kind of failure', async ({
  page,
  platform,
}) => {
  await platform.control('faults', { kind: 'status', path: '/networks/types' });
  await openWizard(page, platform);
  await expect(page.getByText(/impossible de créer un réseau/)).toBeVisible();

  // An organization that was chosen on the way leaves none of its rules behind.
  await chooseType(page, /Sphère dans une organisation/);
  await chooseOrg(page, 'Harbour Makers');
  await button(page, 'Choisir une autre organisation').click();
  await goBack(page);
  await chooseType(page, /Sphère isolée/);

  await expect(sphereName(page)).not.toBeEditable();
  await chooseKind(page);
  await sphereName(page).fill('a'.repeat(51));
  await expect(page.getByText('Le nom est trop long')).toBeVisible();
  await expect(button(page, 'Valider')).toBeDisabled();
  await sphereName(page).fill('Chorale');
  await field(page, 'Description').fill('Le mardi soir.');

  await button(page, 'Personnalisez votre sphère').click();
  await pickPicture(page, platform, 'chorale.png');
  await page.getByRole('img', { name: 'Roue des couleurs' }).hover();
  await page.mouse.down();
  await page.mouse.move(200, 400, { steps: 3 });
  await page.mouse.up();
  await page.getByRole('radio', { name: 'Couleur 4' }).click();
  await validate(page);
  await expectRoute(page, 'NewIsolatedSphere');
  await validate(page);
  await button(page, /Tout le monde/).click();

  await refuse(platform, '/spheres', 'duplicate-name');
  await validate(page);
  await expect(page.getByText(/porte déjà le même nom/)).toBeVisible();
  await expectRoute(page, 'SpherePrivacyChoice');

  await platform.control('faults', { kind: 'status', path: '/spheres' });
  await validate(page);
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  await expectRoute(page, 'SpherePrivacyChoice');

  await platform.control('as/lea/spheres', { name: 'chorale', color: '#000000' });
  await validate(page);
  await expect(sphereName(page)).toHaveAttribute('aria-invalid', 'true');
  await expect(sphereName(page)).toBeFocused();
  await expect(button(page, 'Valider')).toBeDisabled();
  await sphereName(page).fill('Chorale du port');
  await validate(page);

  await platform.control('requests/clear', {});
  await button(page, /Tout le monde/).click();
  await pressTwice(button(page, 'Valider'));
  await expect(page.getByText('Inviter des personnes dans «Chorale du port»')).toBeVisible();
  expect(await readStacks(page)).toBe('HomeBottomTab | created-2: SphereBottomTab > NewInvitation');
  expect(await requestsTo(platform, '/spheres')).toEqual([
    {
      name: 'Chorale du port',
      description: 'Le mardi soir.',
      color: '#267ff1',
      size: 'SMALL',
      usage: 'ASSOCIATION',
      public: true,
      options: { 1: true, 9: 2 },
    },
  ]);
  await expect.poll(() => sphereImage(page, 'created-2')).toContain('chorale.png');

  await button(page, 'Passer cette étape').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | created-2: SphereBottomTab');
  await expect(page.getByRole('heading', { name: 'Chorale du port' })).toBeVisible();
  await button(page, 'Retour').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  const kept = await page.evaluate(() => localStorage.getItem('store:NETWORK_CREATION'));
  expect(Object.keys(JSON.parse(kept ?? ''))).toEqual(['usages', 'sizes']);
});

test('a sphere over the limit moves into an organization, where it awaits a manager', async ({
  page,
  platform,
}) => {
  await openWizard(page, platform);
  await chooseType(page, /Sphère isolée/);
  await chooseKind(page);
  await sphereName(page).fill('The workshop');
  await validate(page);
  await button(page, /Tout le monde/).click();
  await refuse(platform, '/spheres', 'sphere-max-limit');
  await validate(page);

  await expect(button(page, 'Utiliser cette organisation')).toBeDisabled();
  await chooseOrg(page, 'Harbour Makers');
  await expect(page.getByText('Nouvelle sphère dans « Harbour Makers »')).toBeVisible();
  await button(page, 'Continuer').click();
  await expectRoute(page, 'SpherePrivacyChoice');
  await expect(button(page, /Tout le monde/)).toBeHidden();
  await validate(page);
  await expectRoute(page, 'ManagerPendingValidation');
  await validate(page);

  await expect(page.getByText("Une sphère de l'organisation porte déjà ce nom")).toBeVisible();
  await sphereName(page).fill('Sails');
  await button(page, 'Personnalisez votre sphère').click();
  await pickPicture(page, platform, 'sails.png');
  await validate(page);
  await button(page, 'Continuer').click();
  await validate(page);
  await page.getByRole('switch', { name: 'Afficher la sphère sur le portail' }).click();
  await pressTwice(button(page, 'Valider'));

  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | created-1: SphereBottomTab');
  expect(await requestsTo(platform, '/organizations/2/spheres')).toMatchObject([
    { name: 'The workshop' },
    { name: 'Sails', public: false, options: { 9: 3 } },
  ]);
  await expect.poll(() => sphereImage(page, 'created-1')).toContain('sails.png');
});

test('a sphere that awaits a manager is sent back over the limit, and home without a hope', async ({
  page,
  platform,
}) => {
  const sendRefused = async (message: string) => {
    await button(page, 'Continuer').click();
    await validate(page);
    await expectRoute(page, 'ManagerPendingValidation');
    await refuse(platform, '/organizations/2/spheres', message);
    await validate(page);
  };
  await openWizard(page, platform);
  await chooseType(page, /Sphère dans une organisation/);
  await chooseOrg(page, 'Harbour Makers');
  await sphereName(page).fill('Sails');
  await sendRefused('sphere-max-limit');
  await expect(page.getByText(/nombre maximal de sphères/)).toBeVisible();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > SphereTypeChoice > OrgChoice');

  await button(page, 'Utiliser cette organisation').click();
  await expect(sphereName(page)).toHaveValue('Sails');
  await sendRefused('anything-else');
  await expect(page.getByText(/impossible de créer un réseau/)).toBeVisible();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
});

test.describe('a creation that succeeds late', () => {
  async function createSlowly(page: Page, platform: Platform) {
    await openWizard(page, platform);
    await chooseType(page, /Sphère isolée/);
    await chooseKind(page);
    await sphereName(page).fill('Chorale');
    await button(page, 'Personnalisez votre sphère').click();
    await pickPicture(page, platform, 'chorale.png');
    await validate(page);
    await expectRoute(page, 'NewIsolatedSphere');
    await validate(page);
    await expectRoute(page, 'SpherePrivacyChoice');
    const creation = await holdNext(page, '**/api/spheres');
    await validate(page);
    await creation.asked;
    return async () => {
      await creation.answer();
      await expect.poll(() => sphereImage(page, 'created-1')).toContain('chorale.png');
    };
  }
  const leaveWizard = async (page: Page) => {
    for (const _ of ['privacy', 'name', 'type']) await goBack(page);
  };
  const record = async (page: Page) =>
    JSON.parse(await page.evaluate(() => localStorage.getItem('store:NETWORK_CREATION') ?? ''));

  const inSphere = 'HomeBottomTab | logement: SphereBottomTab > NewMessage';
  for (const [where, goThere, stacks] of [
    ['after the wizard', [leaveWizard, (page: Page) => enterSphere(page, 'logement')], inSphere],
    ['in a stack over the wizard', [(page: Page) => enterSphere(page, 'logement')], inSphere],
    ['on a screen over the wizard', [], 'HomeBottomTab > NewMessage'],
  ] as const) {
    test(`leaves somebody alone who writes ${where}`, async ({ page, platform }) => {
      const succeed = await createSlowly(page, platform);
      for (const move of goThere) await move(page);
      await open(page, 'NewMessage', {});
      const post = page.getByPlaceholder('Quoi de neuf');
      await post.fill('Qui a des cartons ?');
      await succeed();
      expect(await readStacks(page)).toBe(stacks);
      await expect(post).toHaveValue('Qui a des cartons ?');
      await expect(post).toBeFocused();
      expect(Object.keys(await record(page))).toEqual(['usages', 'sizes']);
    });
  }

  test('leaves the next run its choices', async ({ page, platform }) => {
    const succeed = await createSlowly(page, platform);
    await leaveWizard(page);
    await button(page, 'Ajouter une sphère').click();
    await chooseType(page, /Sphère dans une organisation/);
    await chooseOrg(page, 'Harbour Makers');
    await succeed();
    await expect(page.getByText('Nouvelle sphère dans « Harbour Makers »')).toBeVisible();
  });

  test('opens the sphere for somebody who is still in the wizard', async ({ page, platform }) => {
    const succeed = await createSlowly(page, platform);
    await goBack(page);
    await button(page, 'Personnalisez votre sphère').click();
    await succeed();
    expect(await readStacks(page)).toBe(
      'HomeBottomTab | created-1: SphereBottomTab > NewInvitation',
    );
  });
});

async function describeOrg(page: Page) {
  await chooseType(page, /Sphère dans une organisation/);
  await button(page, 'Créer une organisation').click();
  await chooseKind(page);
  await field(page, "Nom de l'organisation").fill('Atelier du port');
}

test('an organization is created with its spheres and pictures, beside all the others', async ({
  page,
  platform,
}) => {
  await openWizard(page, platform);
  await describeOrg(page);
  await button(page, 'Personnalisez votre organisation').click();
  await pickPicture(page, platform, 'logo.png');
  await page
    .getByRole('img', { name: 'Roue des couleurs' })
    .click({ position: { x: 135, y: 135 } });
  await page.getByRole('slider').click({ position: { x: 325, y: 22 } });
  await validate(page);
  await expectRoute(page, 'NewOrg');
  await validate(page);

  const create = button(page, 'Créer mon réseau');
  await field(page, 'Sphère globale').fill('');
  await expect(page.getByText('Ce champ est obligatoire')).toBeVisible();
  await expect(create).toBeDisabled();
  await field(page, 'Sphère globale').fill('Tous');
  await field(page, 'Culture').fill('tous');
  await button(page, 'Personnalisez votre sphère').last().click();
  await pickPicture(page, platform, 'culture.png');
  await validate(page);
  await create.click();
  await expect(field(page, 'Culture')).toHaveAttribute('aria-invalid', 'true');
  await expect(create).toBeDisabled();
  await field(page, 'Culture').fill('Musées');

  await refuse(platform, '/upload/logo_organization', 'upload');
  // The home's own list must not hide what the creation does to the table.
  await platform.control('faults', { kind: 'status', path: '/person/getSpheres', times: 9 });
  await pressTwice(create);
  await expect(page.getByText('Inviter des personnes dans «Tous»')).toBeVisible();
  await expect(page.getByText(/Impossible de téléverser/)).toBeVisible();
  await expect.poll(() => sphereImage(page, 'created-2')).toContain('culture.png');

  const [, ...sent] = await requestsTo(platform, '/organizations');
  expect(sent).toMatchObject([
    {
      name: 'Atelier du port',
      color: expect.stringMatching(/^#f.f.f.$/),
      type: 'ASSOCIATION',
      size: 'SMALL',
      spheres: [
        { name: 'Tous', color: '#e7101d', global: true },
        { name: 'Musées', color: '#f2840b' },
      ],
    },
  ]);
  const { spheres, orgs } = await page.evaluate(() => kelvaroStore.getState());
  expect(spheres.allIds).toEqual(expect.arrayContaining(['logement', 'created-1', 'created-2']));
  expect(orgs.byId[1001]?.spheres).toEqual(['created-1', 'created-2']);
});

test('a hopeless refusal leads home, as does an organization without a global sphere', async ({
  page,
  platform,
}) => {
  await openWizard(page, platform);
  await chooseType(page, /Sphère dans une organisation/);
  await chooseOrg(page, 'Nivora');
  await sphereName(page).fill('Randonnée');
  await button(page, 'Continuer').click();
  await refuse(platform, '/organizations/1/spheres', 'error-no-permission');
  await validate(page);
  await expect(page.getByText(/pas les droits/)).toBeVisible();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');

  await page.getByText(/pas les droits/).click();
  await button(page, 'Ajouter une sphère').click();
  await describeOrg(page);
  await button(page, 'Personnalisez votre organisation').click();
  await pickPicture(page, platform, 'logo.png');
  await validate(page);
  await expectRoute(page, 'NewOrg');
  await validate(page);
  await page.route('**/api/organizations', (route) =>
    route.continue({ postData: { ...route.request().postDataJSON(), spheres: [] } }),
  );
  await button(page, 'Créer mon réseau').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  await expect(page.getByText('Atelier du port')).toBeAttached();
  await expect
    .poll(() => page.evaluate(() => kelvaroStore.getState().orgs.byId[1001]?.logo))
    .toContain('logo.png');
});

test.describe('without invitations', () => {
  test.use({ settings: { feature: { networkCreation: true, invitationsDisabled: true } } });

  test('a newcomer founds an organization, and a sign-out empties the record', async ({
    page,
    platform,
  }) => {
    await page.route('**/api/person/getSpheres*', (route) =>
      route.fulfill({ json: { result: { categories: [] } } }),
    );
    await page.route('**/api/sphere/lastActive*', (route) =>
      route.fulfill({ json: { result: [] } }),
    );
    await signInAs(page, platform, 'lea');
    await page.goto('/');
    await button(page, 'Créer une sphère').click();
    await chooseType(page, /Sphère dans une organisation/);
    await chooseKind(page, 'Autre');
    await field(page, "Nom de l'organisation").fill('Atelier du port');
    await validate(page);

    await refuse(platform, '/organizations', 'sphere-max-limit');
    await button(page, 'Créer mon réseau').click();
    await expect(page.getByText(/nombre maximal de sphères/)).toBeVisible();
    await button(page, 'Créer mon réseau').click();
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab | created-1: SphereBottomTab');

    await platform.control('sessions/end', { login: 'lea' });
    await page.evaluate(() => void kelvaroStore.dispatch({ url: '/me', method: 'GET' }));
    await expect
      .poll(() => page.evaluate(() => localStorage.getItem('store:NETWORK_CREATION') ?? '{}'))
      .toBe('{}');
  });
});
