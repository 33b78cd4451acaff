import assert from 'node:assert/strict';
import { PASSWORD } from '../../local-platform/accounts.ts';
import { oneToOneId } from '../../local-platform/chat/seed.ts';
import type { Phone } from '../driver/startPhone.ts';
import { isField } from '../driver/views.ts';
import type { Roads } from '../testRelease.ts';
import { enterSphere, refuseNextWrite, signIn } from './steps.ts';

/** What the app has had said by itself, and each field that took the focus. */
const course = ({ calls }: Phone) =>
  calls.flatMap(([name, line]) => (name === 'say' ? [line] : name === 'focus' ? ['focus'] : []));

export const LISTENING: Roads = {
  async "a refused sign-in is said before its form takes the focus, and so is a session's end"(
    rig,
  ) {
    const phone = rig.start();
    await signIn(phone, 'emil');
    await phone.find("Ce compte n'est pas activé.");
    await phone.rest();
    assert.deepEqual(course(phone), ['focus', "Ce compte n'est pas activé.", 'focus']);
    await phone.type('Identifiant', 'sam');
    await phone.type('Mot de passe', PASSWORD);
    await phone.press('Se connecter');
    await phone.find('Mes sphères');
    await phone.rest();
    await rig.platform.control('live/publish', { topic: 'person-sam', event: 'deconnect' });
    await phone.find('Session expirée');
    await phone.rest();
    assert.equal(course(phone).at(-1), 'Session expirée. Veuillez vous authentifier.');
  },

  async 'a password that is shown is no text for the keyboard to learn or correct'({ os, start }) {
    const phone = start();
    await phone.hold('Conçu par', 'Identifiant');
    await phone.type('Mot de passe', PASSWORD);
    await phone.press('Afficher');
    const { props } = await phone.find('Mot de passe', isField);
    assert.equal(props.secureTextEntry, false);
    assert.equal(props.autoCorrect, false);
    // Android's keyboard has one switch for both.
    if (os === 'ios') assert.equal(props.spellCheck, false);
  },

  async 'what appears by itself is said once, wherever one is'({ startSignedIn, platform }) {
    const phone = await startSignedIn();
    phone.excuse(/HttpError/);
    await phone.open('Thread', { externalId: 'lisbonne', truneId: 5010 });
    await refuseNextWrite(phone, platform);
    await phone.type('Commenter', 'Merci');
    await phone.press('Envoyer');
    await phone.find("L'envoi a échoué");
    const writing = { login: 'sam', discussionId: oneToOneId('lea', 'sam'), text: 'Tu entends ?' };
    await platform.control('chat/write', writing);
    await phone.find('Tu entends ?');
    await platform.control('faults', { kind: 'status', path: '/reachability', times: 99 });
    phone.tell('emit', 'netInfo.networkStatusDidChange', { type: 'cellular', isConnected: true });
    await phone.find('hors-ligne');
    await phone.open('Calendar', { type: 'SPHERE_CALENDAR', externalId: 'projets' });
    await phone.press('Mois suivant');
    const month = new Date();
    month.setMonth(month.getMonth() + 1, 1);
    assert.deepEqual(course(phone), [
      'Envoi en cours…',
      "L'envoi a échoué",
      'Sam Okafor: Tu entends ?',
      'Votre appareil est hors-ligne.',
      month.toLocaleDateString('fr', { month: 'long', year: 'numeric' }),
    ]);
    await platform.control('faults/clear', {});
  },

  async 'a listener is told names, kinds, numbers and states'({ os, startSignedIn }) {
    const phone = await startSignedIn();
    const hears = (line: RegExp) =>
      phone.until(line, () => phone.listen().some((each) => line.test(each)));
    // An iPhone knows no tabs.
    const tab = os === 'ios' ? 'button' : 'tab';
    await enterSphere(phone, 'logement');
    await phone.press('Plus d’options');
    await phone.press('Marquer comme non lu');
    await hears(/^Non lu, img$/);
    await hears(new RegExp(`^Messages, \\d+ nouveautés?, ${tab}, selected$`));
    await phone.press('Membres');
    await hears(/^Nora HADDAD, Administrateur de la sphère, @nora/);
    await phone.open('Thread', { externalId: 'lisbonne', truneId: 5010 });
    await hears(/^Le marché du samedi, heading$/);
    await phone.open('Thread', { externalId: 'projets', truneId: 516 });
    await hears(/^Petites marées, radio$/);
    await phone.open('Thread', { externalId: 'projets', truneId: 522 });
    await phone.press('participants');
    await hears(/^participants \(\d+\), tab, selected$/);
    await phone.open('PhotoViewerModal', { photos: [{ url: '/pictures/1.png' }], initialIndex: 0 });
    await hears(/^Photo$/);
    await phone.open('PortalBottomTab', { screen: 'HomePortal', params: { id: 1 } });
    await hears(new RegExp(`^Portail, ${tab}, selected$`));
    await hears(/^1 \/ 3, img$/);
  },
};
