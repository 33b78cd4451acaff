import assert from 'node:assert/strict';
import type { Phone } from '../driver/startPhone.ts';
import type { Roads } from '../testRelease.ts';
import { called, enterSphere, HOME, refuseNextWrite } from './steps.ts';

async function attachPhoto(phone: Phone) {
  await phone.press('Joindre un fichier');
  await phone.press('Choisir dans la galerie');
  await phone.find('Supprimer');
}

/** What needs the phone's own files, sockets, gestures and links. */
export const ERRANDS: Roads = {
  async 'a post goes out with its photo'({ startSignedIn }) {
    const phone = await startSignedIn();
    await enterSphere(phone, 'lisbonne');
    await phone.press('Nouveau message');
    await phone.type('Quoi de neuf', 'Le **Tage** ce matin 🙂');
    await attachPhoto(phone);
    await phone.press('Envoyer');
    await phone.find('Le Tage ce matin 🙂');
    const photo = await phone.until('the upload', () =>
      phone.requests.flatMap(({ formData }) => formData ?? []).find(({ base64 }) => base64),
    );
    assert.match(photo.name ?? '', /\.JPG$/);
    assert.equal(photo.type, 'image/jpeg');
  },

  async 'a full phone still has in the morning what could not be sent'({
    startSignedIn,
    platform,
  }) {
    const full = { freeBytes: 0 };
    let phone = await startSignedIn(full);
    for (const sphere of ['workshop', 'logement', 'lisbonne']) {
      await enterSphere(phone, sphere);
      await phone.rest();
    }
    await refuseNextWrite(phone, platform);
    await phone.press('Nouveau message');
    await phone.type('Quoi de neuf', 'Écrit sur un téléphone plein');
    await phone.press('Envoyer');
    await phone.find("L'envoi a échoué");
    await phone.rest();
    phone = await startSignedIn({ ...full, saved: phone.saved });
    await enterSphere(phone, 'lisbonne');
    await phone.find('Écrit sur un téléphone plein');
  },

  async "somebody else's post arrives by itself"({ startSignedIn, platform }) {
    const phone = await startSignedIn();
    await enterSphere(phone, 'workshop');
    await phone.until('the subscription', async () =>
      JSON.stringify(await platform.control('live')).includes('workshop'),
    );
    await platform.control('as/sam/trune/write', { string: 'Ça déménage', sphere_id: 'workshop' });
    await phone.find('Ça déménage');
  },

  async 'a chat sends a text and a photo'({ startSignedIn }) {
    const phone = await startSignedIn();
    await phone.press('Discussions');
    await phone.press('Sam, Mina');
    await phone.type('Écrire un message', 'À midi <3 & 🙂');
    await attachPhoto(phone);
    await phone.press('Envoyer');
    await phone.until('the text', () =>
      phone.requests.some(({ string }) => string?.includes('À midi &lt;3 &amp; 🙂')),
    );
    await phone.until('the upload', () =>
      phone.requests.some(({ method, base64 }) => method === 'PUT' && base64),
    );
  },

  async "a document goes to the system's viewer"({ startSignedIn }) {
    const phone = await startSignedIn();
    await enterSphere(phone, 'logement');
    await phone.press('Outils');
    await phone.press('Box');
    await phone.press('Guide du déménagement.pdf');
    const [, size] = await called(phone, 'preview');
    assert.ok(Number(size) > 0);
  },

  async 'what a text holds can be pressed and scrolled, and the post around it stays'({
    startSignedIn,
    platform,
  }) {
    const table = `<table><tr>${'<td>Mardi</td>'.repeat(4)}</tr></table>`;
    const write = (string: string, parent?: number) =>
      platform.control('as/sam/trune/write', { string, sphere_id: 'workshop', parent });
    const post = (await write(
      `<iframe src="https://films.test/1">x</iframe>${table} https://youtu.be/aqz-KE-bpKQ`,
    )) as { result: { trune_id: number } };
    await write(table.replaceAll('Mardi', 'Lundi'), post.result.trune_id);
    const phone = await startSignedIn();
    await enterSphere(phone, 'workshop');
    const films = await phone.until('both films', () => {
      const pages = phone.screen.shown().filter(({ name }) => name === 'RNCWebView');
      return pages.length === 2 ? pages : undefined;
    });
    for (const film of films) {
      phone.tap(film);
      await phone.rest();
      await phone.reach('Messages');
      // Android takes the finger away from all that lies within the view that answers it.
      assert.deepEqual(await called(phone, 'setIsJSResponder'), [film.tag]);
    }
    phone.tap(await phone.find('Mardi'));
    await phone.reach('Thread');
    await phone.hold('Lundi');
    await phone.reach('ActionMenuModal');
  },

  async 'a list of badges scrolls from between them too'({ startSignedIn }) {
    const phone = await startSignedIn();
    await phone.open('Profile', { login: 'kofi', type: 'PUBLIC_PROFILE' });
    await phone.press('Badges');
    const badge = await phone.find('Bon conseil');
    const before = phone.calls.length;
    phone.tap(badge.parent ?? badge);
    await phone.rest();
    assert.ok(!phone.calls.slice(before).some(([name]) => name === 'setIsJSResponder'));
  },

  async 'a sheet that is pulled down closes'({ startSignedIn }) {
    const phone = await startSignedIn();
    await enterSphere(phone, 'lisbonne');
    await phone.press('Plus d’options');
    await phone.reach('ActionMenuModal');
    const { tag } = await phone.until('the sheet', () =>
      phone.screen.shown().findLast(({ name }) => name === 'RNGestureHandlerDetector'),
    );
    phone.tell('drag', tag, { translationY: 300, velocityY: 900 });
    await phone.reach('Messages');
  },

  async "an invitation's https link is answered, whether it starts the app or finds it open"(rig) {
    const link = (answer: string, token: string) =>
      `https://nivora.test/invitation/${answer}/0/${token}`;
    const phone = await rig.startSignedIn({ url: link('accept', 'invitation-1') });
    await phone.reach('Messages');
    phone.tell('emit', 'url', { url: link('decline', 'invitation-2') });
    await phone.until('the refusal', () =>
      phone.requests.some(({ url }) => url.endsWith('/invitation/deny')),
    );
  },
};

export const ANDROID_CAMERA: Roads = {
  async 'a photo during which the system ended the app waits in its composer'({ startSignedIn }) {
    const write = async (phone: Phone, externalId: string) => {
      await phone.find(HOME);
      await enterSphere(phone, externalId);
      await phone.press('Nouveau message');
    };
    const ended = await startSignedIn({ camera: 'ends the app' });
    await write(ended, 'lisbonne');
    await ended.press('Joindre un fichier');
    await ended.press('Prendre une photo');

    const phone = await startSignedIn({ saved: ended.saved, camera: 'has ended the app' });
    await write(phone, 'workshop');
    assert.ok(!phone.screen.texts().includes('Été 1.JPG'));
    await phone.back();
    await phone.back();
    await write(phone, 'lisbonne');
    await phone.find('Supprimer');
  },
};
