import { randomUUID } from 'node:crypto';
import type { Page } from '@playwright/test';
import { expect } from './app.ts';
import type { BadNetwork } from './badNetwork.ts';
import type { Peer } from './chatPeer.ts';
import { test } from './chatRig.ts';
import { heldTexts, message, openChat, row, send } from './chats.ts';

const SENDING = /Envoi en cours/;
/** Ten seconds to notice that the server is silent, and time to get over it; not the transport's own minute. */
const SOON = { timeout: 30_000 };
/** The app may be in a pause between two tries. */
const LATER = { timeout: SOON.timeout + 20_000 };
const NUDGED = { timeout: 2000 };

/** Waits until the app has nothing more to say or to hear. A last stanza without an answer takes a nudge. */
const calm = (network: BadNetwork, sam: Peer) =>
  expect(async () => {
    const text = randomUUID();
    await sam.nudge('lea', text);
    await expect.poll(() => network.hasAnswered(text) && network.isIdle(), NUDGED).toBe(true);
  }).toPass(SOON);

async function enterAtelier(page: Page, network: BadNetwork, sam: Peer) {
  await openChat(page, 'Atelier');
  await expect(message(page, 'Bonjour')).toBeVisible();
  await calm(network, sam);
}

/** The room has the text, or the chat says that it hasn't. */
async function expectFateKnown(page: Page, sam: Peer, id: string, text: string) {
  await expect(message(page, text)).toBeVisible();
  await expect(page.getByText(SENDING)).toBeHidden(SOON);
  const isInRoom = (await sam.archive(id)).includes(text);
  await expect(page.getByText("L'envoi a échoué")).toHaveCount(isInRoom ? 0 : 1);
}

test('a message that overtakes the poll before it is not stuck', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const id = await startInAtelier();
  await enterAtelier(page, network, sam);

  // A poll for which the server has nothing loses a packet, and arrives after the request behind it.
  let letThrough: (() => void) | undefined;
  network.treat = (passage) => {
    if (letThrough) return void sam.send().then(letThrough, () => {});
    passage.before = new Promise<void>((resolve) => {
      letThrough = resolve;
    });
  };
  await sam.nudge('lea');
  await expect.poll(() => letThrough).toBeDefined();
  await send(page, 'Réponse');

  await expectFateKnown(page, sam, id, 'Réponse');
});

test('after one lost answer, the chat goes on and shows what that answer held', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const id = await startInAtelier();
  await enterAtelier(page, network, sam);

  network.loseAnswerWith('Tu viens ?');
  await sam.say(id, 'Tu viens ?');
  await expect.poll(() => network.hasAnswered('Tu viens ?')).toBe(true);
  // After two more answers the server has forgotten the lost one.
  for (const text of ['Salut', 'Ça va ?']) {
    await send(page, text);
    await expect.poll(() => network.hasAnswered(text)).toBe(true);
  }
  await sam.say(id, 'Oui');

  await expect(message(page, 'Oui')).toBeVisible(SOON);
  await expect
    .poll(() => heldTexts(page, id))
    .toEqual(['Bonjour', 'Tu viens ?', 'Salut', 'Ça va ?', 'Oui']);
  await expect(page.getByText(SENDING)).toHaveCount(0);
});

test('the message in a lost answer arrives, also when another chat is used meanwhile', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const other = await sam.create('Voisins', ['lea', 'mina']);
  await sam.say(other, 'Bonsoir');
  const id = await startInAtelier();
  await expect(row(page, 'Bonsoir')).toBeVisible();
  await calm(network, sam);

  network.loseAnswerWith('Il y a une fuite');
  await sam.say(other, 'Il y a une fuite');
  await expect.poll(() => network.hasAnswered('Il y a une fuite')).toBe(true);
  const { length } = network.passages;
  await row(page, 'Atelier').click();
  await expect.poll(() => network.passages.at(length)?.answer).toBeDefined();
  await send(page, 'Salut');

  await expectFateKnown(page, sam, id, 'Salut');
  await page.getByRole('button', { name: 'Retour' }).click();
  await expect(row(page, 'Il y a une fuite').getByTestId('unread')).toBeVisible();
});

test('after a break of the chat server, what was written meanwhile arrives and nothing is missing', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const id = await startInAtelier();
  await enterAtelier(page, network, sam);

  // The platform can be reached all along, and opens one more session that gets no further.
  const stillborn = network.countSessions() + 1;
  network.treat = (passage) => {
    passage.isRefused = passage.session <= stillborn;
  };
  await sam.nudge('lea');
  await expect.poll(() => network.passages.some(({ isRefused }) => isRefused)).toBe(true);
  await send(page, 'Pendant');
  await expect.poll(network.countSessions, SOON).toBeGreaterThanOrEqual(stillborn);
  await sam.say(id, 'Entre-temps');

  const texts = ['Bonjour', 'Entre-temps', 'Pendant'];
  await expect.poll(() => sam.archive(id), LATER).toEqual(texts);
  await expect(page.getByText(SENDING)).toBeHidden();
  expect(await heldTexts(page, id)).toEqual(texts);
});

test('a message that went into a dead request is not missing among those that waited', async ({
  page,
  network,
  sam,
  startInAtelier,
}) => {
  const id = await startInAtelier();
  await enterAtelier(page, network, sam);

  network.loseAnswerWith('Perdu');
  await sam.say(id, 'Perdu');
  await expect.poll(() => network.hasAnswered('Perdu')).toBe(true);
  const waiting = Array.from({ length: 25 }, (_, at) => `En attente ${at + 1}.`);
  for (const text of waiting) await sam.say(id, text);

  // After the tunnel the server hands the new session all that has waited for the old one.
  const old = network.countSessions();
  network.treat = (passage) => {
    passage.isRefused = passage.session <= old;
  };
  await page.context().setOffline(true);
  await expect(page.getByRole('alert').getByText('Votre appareil est hors-ligne.')).toBeVisible();
  await page.context().setOffline(false);

  await expect(message(page, 'En attente 25.')).toBeInViewport();
  await expect(async () => {
    await page.getByTestId('chat').evaluate((element) => element.scroll(0, 0));
    expect(await heldTexts(page, id)).toEqual(['Bonjour', 'Perdu', ...waiting]);
  }).toPass({ intervals: [100], ...SOON });
});
