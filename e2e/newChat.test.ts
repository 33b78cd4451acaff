import { hasEjabberd, startEjabberd } from '../local-platform/chat/ejabberd/startEjabberd.ts';
import { button, expect, test } from './app.ts';
import { choose, message, openWindow, row, send, tab } from './chats.ts';
import { start } from './session.ts';
import { goBack, readStacks } from './stacks.ts';
import { attach, open, pictureFile } from './threads.ts';

test.describe.configure({ timeout: 180_000 });

for (const isReal of [false, true]) {
  test(`a group is started, used and deleted, on ${isReal ? 'ejabberd' : 'the local platform'}`, async ({
    browser,
    platform,
  }) => {
    test.skip(isReal && !hasEjabberd, 'ejabberd is not installed');
    const server = isReal ? await startEjabberd() : undefined;
    try {
      if (server) await platform.control('chat/server', { url: server.url });
      const env = server && { XMPP_BOSH_URL: server.url };
      const ines = await openWindow(browser, platform, 'ines', env);
      const nora = await openWindow(browser, platform, 'nora', env);
      await tab(nora).click();
      await expect(nora.getByText('Pas encore de discussion')).toBeVisible();
      await tab(ines).click();
      await button(ines, 'Créer une discussion instantanée').click();

      await expect(button(ines, 'Créer')).toBeDisabled();
      await choose(ines, ['nora', 'kofi']);
      await button(ines, 'Créer').click();
      await expect(ines.getByText('Démarrez une discussion avec')).toBeVisible();
      await expect(row(nora, 'Kofi')).toBeVisible();
      await send(ines, 'Bienvenue & à bientôt');
      await expect(row(nora, 'Bienvenue & à bientôt').getByTestId('unread')).toBeVisible();
      await row(nora, 'Kofi').click();

      await attach(nora, [await pictureFile(platform, 'un.png')]);
      await send(nora, 'Merci');
      await expect(message(ines, 'Merci')).toBeVisible();
      await expect(button(ines, 'un.png').locator('img')).not.toHaveJSProperty('naturalWidth', 0);
      await expect(nora.getByText('Envoi en cours…')).toHaveCount(0);

      await button(nora, 'Informations').click();
      await button(nora, 'Ajouter aux favoris').click();
      await expect(button(nora, 'Retirer des favoris')).toBeVisible();
      await button(ines, 'Informations').click();
      await button(ines, 'Modifier').click();
      await ines.getByRole('textbox', { name: /^Modifier le nom/ }).fill('Accueil');
      await button(ines, 'Enregistrer').click();
      await expect(ines.getByRole('heading', { name: 'Accueil' })).toBeVisible();
      await goBack(ines);

      const tablet = await openWindow(browser, platform, 'nora', env);
      await tab(tablet).click();
      await expect(tablet.getByText('FAVORIS')).toBeVisible();
      await expect(row(tablet, 'Accueil')).toContainText('Merci');
      await expect(tablet.getByTestId('unread')).toBeHidden();

      await button(nora, 'Supprimer la discussion').click();
      await button(nora, 'Oui').click();
      await expect(row(tablet, 'Accueil')).toBeHidden();
      await expect.poll(() => readStacks(ines)).toBe('HomeBottomTab > SelectContacts');
      await expect(button(ines, 'Créer')).toBeEnabled();
    } finally {
      await Promise.all([...browser.contexts().map((each) => each.close()), server?.stop()]);
    }
  });
}

test('a profile opens the discussion with that person, old or new', async ({ page, platform }) => {
  await start(page, platform);
  await tab(page).click();
  await expect(row(page, 'Sam Okafor')).toBeVisible();
  const people = { sam: 'J’ai trouvé la pièce', nora: 'Démarrez une discussion avec' };
  for (const [login, text] of Object.entries(people)) {
    const profile = { login, type: 'SPHERE_PROFILE', entityId: 'accueil', enableDiscussion: true };
    await open(page, 'Profile', profile);
    await button(page, 'Démarrer une discussion').click();
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Chat');
    await expect(page.getByText(text).last()).toBeVisible();
    await goBack(page);
  }
  await expect(row(page, 'Nora')).toBeVisible();

  await open(page, 'Chat', { discussionId: 'gone' });
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
});
