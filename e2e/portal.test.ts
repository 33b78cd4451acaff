/*
 * Walks through portals, their widgets and their directory of spheres, and checks what is shown,
 * asked for and kept. Requests are held or answered in the browser where timing or content
 * matters, and refused through the platform's faults where a failure is wanted. The stack of
 * screens and the app's store are read directly, since a screen underneath can be present without
 * being in view.
 */
import { button, expect, requestsTo, test } from './app.ts';
import { enterPortal, headerColor, link, openTab, pull, shown, startAs } from './portals.ts';
import { currentRoute, goBack, readStacks } from './stacks.ts';

const HARBOUR = 'rgb(194, 87, 26)';

test('two portals lie over each other, each with its own widgets and spheres', async ({
  page,
  platform,
}) => {
  await startAs(page, platform);
  await enterPortal(page, 1);
  await expect(page.getByText('Bonnes fêtes à toutes et à tous')).toBeVisible();
  await expect(button(page, /Pique-nique de fin d’année/)).toContainText('À venir');
  // The event shown above comes from this sphere, yet its list of messages must stay empty. A
  // sphere missing from the store would give undefined and fail as well.
  expect(await page.evaluate(() => kelvaroStore.getState().spheres.byId.projets?.trunes)).toEqual(
    [],
  );
  await button(page, 'Voir plus').last().click();
  await expect(button(page, /La chorale/)).toBeVisible();
  await expect(page.locator('video')).toHaveJSProperty('paused', true);

  await link(page, 'Nos amis de l’atelier du port').click();
  await expect(page.getByText('from nine to nine')).toBeVisible();
  await expect.poll(() => headerColor(page)).toBe(HARBOUR);
  // The first portal still lies underneath, but its video must be gone from the page while it is
  // covered.
  await expect(page.locator('video')).toHaveCount(0);
  await expect(page.locator('iframe[src$="/players/vimeo?title=0&app=1"]')).toBeAttached();
  await expect(page.locator('iframe[src*="/players/dailymotion"]')).toBeAttached();
  await button(page, 'Annuaire des sphères').click();
  await button(page, 'Voir plus').click();
  await expect(button(page, /The forge/)).toBeVisible();
  // The second portal's directory is at its end, and holds nothing of the first one's.
  await expect(button(page, /La chorale|Voir plus/)).toHaveCount(0);

  await openTab(page, 'Informations');
  await expect(page.getByText('4 membres').last()).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
  await goBack(page);
  await expect.poll(() => currentRoute(page)).toMatchObject({ name: 'HomePortal' });

  // With the network cut, the first portal can show only what it kept. 'La chorale' came with the
  // press on 'Voir plus', so the additional spheres have to survive too.
  await page.context().setOffline(true);
  await button(page, 'Retour').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  await expect(page.getByText('Bonnes fêtes à toutes et à tous')).toBeVisible();
  await expect(button(page, /La chorale/)).toBeVisible();
  await button(page, 'Retour').click();
  // Leaving the last portal empties the widgets in the store.
  await expect.poll(() => page.evaluate(() => kelvaroStore.getState().widgets)).toEqual({});
});

test("a portal's first videos load by themselves, the others at a press", async ({
  page,
  platform,
}) => {
  // Ids run from 0 to 8, giving video100000 to video100008: eleven characters, the length of a
  // YouTube id.
  const film = (id: number) => ({
    id,
    org_id: 2,
    type: 'video',
    page: 'org',
    data: { src: `https://youtu.be/video${100_000 + id}` },
  });
  // Answers the player's requests with nothing, so that the test doesn't depend on the outside
  // network.
  await page.route(/youtube/, (route) => route.fulfill({ body: '' }));
  await page.route(/widget\/get/, (route) =>
    route.fulfill({ json: { result: Array.from({ length: 9 }, (_, id) => film(id)) } }),
  );
  await startAs(page, platform);
  await enterPortal(page, 2);
  // Of the nine videos three become players at once and six stay buttons. The press below is on
  // the last, id 8, so its player is the last iframe.
  await expect(button(page, /^Vidéo /)).toHaveCount(6);
  await expect(page.locator('iframe')).toHaveCount(3);
  await button(page, /^Vidéo .*100008$/).click();
  await expect(page.locator('iframe').last()).toHaveAttribute('src', /video100008/);
});

test('the directory opens, joins, or asks to be let in', async ({ page, platform }) => {
  const { control } = platform;
  await startAs(page, platform);
  await button(page, 'Accéder au portail').first().click();
  // The first press on 'Voir plus' meets this refusal and must raise an alert; the second has to
  // get the spheres that the steps below open.
  await control('faults', { kind: 'refuse', path: '/family/spheres' });
  await button(page, 'Voir plus').last().click();
  await expect(page.getByRole('alert')).toBeVisible();
  await button(page, 'Voir plus').last().click();

  // A public sphere opens at once, and offers its membership at each visit.
  await button(page, /Recettes d’ici/).click();
  await button(page, 'Fermer').click();
  await button(page, 'Retour').click();
  await button(page, /Recettes d’ici/).click();
  await button(page, 'Rejoindre la sphère').click();
  await expect.poll(() => readStacks(page)).toMatch(/recettes: SphereBottomTab$/);
  // Membership of a public sphere goes through '/sphere/addMember'; a request to the join path
  // would be a mistake here.
  expect(await requestsTo(platform, '/spheres/recettes/join')).toEqual([]);
  expect(await requestsTo(platform, '/sphere/addMember')).toEqual([{ sphere_id: 'recettes' }]);
  await button(page, 'Retour').click();

  await button(page, /Échecs du jeudi/).click();
  await page.getByPlaceholder(/je souhaite rejoindre/).fill('Je joue un peu.');
  await button(page, /^Demander à rejoindre/).click();
  // The click on the confirmation dismisses it, and the next check waits until it has left.
  await page.getByText(/Votre demande .* a été envoyée/).click();
  await expect(page.getByRole('alert')).toHaveCount(0);
  expect(await requestsTo(platform, '/spheres/echecs/requests')).toEqual([
    { message: 'Je joue un peu.' },
  ]);

  // Nine failures outlast repeated tries, so the sphere stays closed until the faults are cleared.
  // Its spinner must end all the same, or the row would look busy for good.
  await control('faults', { kind: 'status', path: '/spheres/chorale/join', times: 9 });
  await button(page, /La chorale/).click();
  await expect(page.getByRole('alert')).toContainText('Connexion indisponible');
  await expect(button(page, /La chorale/).getByRole('progressbar')).toHaveCount(0);
  await control('faults/clear', {});
  await button(page, /La chorale/).click();
  await expect.poll(() => readStacks(page)).toContain('chorale: SphereBottomTab');

  await button(page, 'Retour').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  await button(page, 'Retour').click();
  await expect(button(page, /Recettes d’ici/)).toBeVisible();
  await expect(button(page, /La chorale/)).toBeVisible();
  await expect(page.getByText(/Échecs du jeudi/)).toBeVisible();
});

test('what got lost is asked again, and what is being read stays in its place', async ({
  page,
  platform,
}) => {
  const { control } = platform;
  await startAs(page, platform);
  // The promise runs its function at once, so showBanner is the real resolver before the route can
  // need it. The picture is held back until the test calls it.
  let showBanner = () => {};
  const isBannerDue = new Promise<void>((resolve) => {
    showBanner = resolve;
  });
  await page.route('**/pictures/places/1.png', (route) => isBannerDue.then(() => route.continue()));
  await control('faults', {
    kind: 'refuse',
    path: '/v1.1/widget/get',
    message: 'error-no-permission',
  });
  // Refuses one widget's article while the others load: 'Bonnes fêtes' is missing at first, and
  // must come back on the return to the tab.
  await control('faults', { kind: 'refuse', path: '/widgets/100/home_article' });
  await enterPortal(page, 1);
  await expect(page.getByText("Vous n'avez pas les droits")).toBeVisible();
  await button(page, 'Réessayer').click();
  await expect(button(page, /Pique-nique/)).toBeVisible();
  await expect(page.getByText('Autres (9)')).toBeVisible();
  await expect(page.getByText('Bonnes fêtes')).toHaveCount(0);

  const widgets = page.getByTestId('widgets');
  const read = page.getByText('Liens utiles');
  const height = () => widgets.evaluate((list) => list.scrollHeight);
  await read.evaluate((heading) => heading.scrollIntoView());
  // Both measures have to be taken before the picture is let through. A missing box counts as y =
  // 0.
  const [before, { y = 0 } = {}] = [await height(), (await read.boundingBox()) ?? undefined];
  showBanner();
  await expect.poll(height).toBeGreaterThan(before + 100);
  // The list has grown by more than 100 pixels, yet the heading being read may move by less than
  // 2, which leaves room for rounding.
  expect(Math.abs(((await read.boundingBox())?.y ?? 0) - y)).toBeLessThan(2);

  const directories = async () =>
    (await requestsTo(platform, '/widgets/103/sphere_directory')).length;
  await openTab(page, 'Informations');
  await openTab(page, 'Portail');
  await expect(page.getByText('Bonnes fêtes')).toBeAttached();
  // Coming back to the tab asks again for what was lost, but not for the directory, which had
  // arrived. Pulling the list does ask for it a second time.
  expect(await directories()).toBe(1);
  await pull(page, 'widgets');
  await expect.poll(directories).toBe(2);

  // Nobody presses anything here: the pictures move on by themselves to the third and then round
  // to the first, hence the long timeouts.
  await expect(page.getByRole('img', { name: '3 / 3' })).toBeAttached({ timeout: 20_000 });
  await expect(page.getByRole('img', { name: '1 / 3' })).toBeAttached({ timeout: 20_000 });

  // The function runs in the browser, where this file's variables don't exist, so the id is handed
  // over as an argument.
  const openWidgets = (externalId: string) =>
    page.evaluate((params) => kelvaroNavigation.navigate('SphereWidgets', params), { externalId });
  await openWidgets('logement');
  await expect(page.getByText('Trois devis')).toBeVisible();
  await expect(shown(page, 'Une idée pour ce portail')).toHaveCount(0);
  await button(page, /Pique-nique/).click();
  // The widget was pressed in 'logement', but the thread must open in 'projets', the sphere its
  // event belongs to.
  await expect
    .poll(() => currentRoute(page))
    .toMatchObject({ name: 'Thread', params: { externalId: 'projets', truneId: 522 } });
  await openWidgets('club-de-lecture');
  await expect(page.getByText('Aucun résultat')).toBeVisible();
});

test('the last administrator names the next one, and leaves for the home', async ({
  page,
  platform,
}) => {
  await startAs(page, platform, 'sam');
  await enterPortal(page, 2, 'ArticlesPortal');
  await openTab(page, 'Informations');
  await expect(page.getByText('Gestionnaire (1)')).toBeVisible();
  // Goes through the whole dialog from its first button, as the refused attempt below has to be
  // repeated from there.
  const leaveToTom = async () => {
    await button(page, "Quitter l'organisation").click();
    await button(page, 'OK').click();
    await button(page, 'Choisissez une réponse').click();
    await button(page, /^Tom Becker/).click();
    await button(page, 'Valider').click();
  };

  await platform.control('faults', {
    kind: 'refuse',
    path: '/org/set_admin',
    message: 'error-no-permission',
  });
  await leaveToTom();
  await expect(page.getByRole('alert')).toContainText("Vous n'avez pas les droits");
  await leaveToTom();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  await expect(page.getByText('The workshop')).toHaveCount(0);
  // The refused attempt may be in the log too, so the last request is the one compared.
  expect((await requestsTo(platform, '/org/set_admin')).at(-1)).toEqual({
    org_id: 2,
    login: 'tom',
  });
  // Its record stays, and the wizard offers it no more.
  const org = await page.evaluate(() => kelvaroStore.getState().orgs.byId[2]);
  expect(org).toMatchObject({ name: 'Harbour Makers' });
  await page.evaluate(() => kelvaroNavigation.navigate('OrgChoice'));
  await button(page, 'Choisir une organisation').click();
  // Waits for the list of organizations to be open; before that, the absence checked next would
  // prove nothing.
  await expect(button(page, 'Fermer')).toBeVisible();
  await expect(page.getByText('Harbour Makers')).toHaveCount(0);
});
