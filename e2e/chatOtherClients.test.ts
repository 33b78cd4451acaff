import { expect } from './app.ts';
import { connectPeer } from './chatPeer.ts';
import { test } from './chatRig.ts';
import { heldTexts, message, openWindow, row, send, tab } from './chats.ts';
import { pull } from './portals.ts';
import { goBack } from './stacks.ts';

test('a forged date neither stops its room nor pins it, and a new discussion stands first', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const id = await startInAtelier();
  const rows = page.getByTestId(/^discussion /);

  await row(page, 'Atelier').click();
  await sam.say(
    id,
    'Du futur',
    '<delay xmlns="urn:xmpp:delay" stamp="+275760-09-13T00:00:00.000Z"/>',
  );
  await sam.say(id, 'Et ensuite');
  await expect(message(page, 'Et ensuite')).toBeVisible();
  await send(page, 'Bien reçu');
  await expect(message(page, 'Bien reçu')).toBeVisible();
  await expect(page.getByText(/Envoi en cours|Invalid Date/)).toHaveCount(0);
  expect(await heldTexts(page, id)).toEqual(['Bonjour', 'Du futur', 'Et ensuite', 'Bien reçu']);
  await goBack(page);

  // Sam writes before her phone has followed his invitation.
  const { promise: written, resolve: hasWritten } = Promise.withResolvers<void>();
  network.treat = (passage) => {
    if (passage.body.includes('directinvitation')) passage.before = written;
  };
  await sam.say(await sam.create('Voisins', ['lea', 'mina']), 'Bienvenue');
  hasWritten();
  await expect(row(page, 'Bienvenue').getByTestId('unread')).toBeVisible();
  const topOf = async (text: string) =>
    (await rows.filter({ hasText: text }).boundingBox())?.y ?? 0;
  await expect.poll(async () => (await topOf('Voisins')) < (await topOf('Atelier'))).toBe(true);
});

test('a discussion whose last entry has no text shows what was last said in it', async ({
  browser,
  platform,
  server,
  sam,
}) => {
  const phone = await openWindow(browser, platform, 'kofi', { XMPP_BOSH_URL: server });
  await tab(phone).click();
  const id = await sam.create('Atelier', ['kofi']);
  await sam.say(id, 'Bonjour');
  await expect(row(phone, 'Bonjour')).toBeVisible();
  const subject = `<message type="groupchat" to="${id}@muc.localhost"><subject>Travaux</subject></message>`;
  await sam.send(subject.repeat(2));

  const tablet = await openWindow(browser, platform, 'kofi', { XMPP_BOSH_URL: server });
  await tab(tablet).click();
  await expect(row(tablet, 'Bonjour')).toBeVisible();
});

test('a discussion begun on the other device is heard once its chat is open', async ({
  page,
  server,
  sam,
  startInAtelier,
}) => {
  await startInAtelier();
  const desk = await connectPeer(server, 'lea', 'Léa Moreau');
  const id = await desk.create('Du bureau', ['sam', 'mina']);
  desk.stop();
  await sam.enter(id);
  await sam.say(id, 'Me voilà');

  await pull(page, 'discussions');
  await row(page, 'Du bureau').click();
  await expect(message(page, 'Me voilà')).toBeVisible();
  await sam.say(id, 'Tu me lis ?');
  await expect(message(page, 'Tu me lis ?')).toBeVisible();
});
