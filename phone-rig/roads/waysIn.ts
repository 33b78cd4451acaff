import { INVITATION_TOKEN } from '../../local-platform/accounts.ts';
import { BUNDLED_ORIGIN } from '../bundles.ts';
import type { Phone } from '../driver/startPhone.ts';
import type { Roads } from '../testRelease.ts';
import { called, HOME, signIn } from './steps.ts';

const ENTRY_FORM = 'Remplir le formulaire';

async function signUp(phone: Phone, own: Record<string, string>) {
  await phone.find('Conçu par');
  // This build's first screen has no button for it.
  await phone.open('SignUp');
  const person = { 'Nom *': 'Durand', 'Prénom *': 'Zoé', 'Mot de passe *': 'Sans-Fin-2026' };
  for (const [field, text] of Object.entries({ ...person, ...own })) await phone.type(field, text);
  await phone.press('Créer mon compte');
}

export const WAYS_IN: Roads = {
  async 'it starts, signs in, and is still signed in after a restart'({ start }) {
    const phone = start();
    await signIn(phone, 'lea');
    await phone.find(HOME);
    await phone.rest();
    await start({ saved: phone.saved }).find(HOME);
  },

  async "the identity provider's page leads back in"({ os, start, platform }) {
    const phone = start();
    await phone.press('Se connecter');
    const [page] = await called(phone, 'browser');
    const body = new URL(String(page)).searchParams;
    body.set('login', 'lea');
    const consent = { method: 'POST', body, redirect: 'manual' } as const;
    const url = (await fetch(`${platform.origin}/oauth/consent`, consent)).headers.get('location');
    if (os === 'ios') phone.tell('announce', 'ExpoWebBrowser', 'return', url);
    else phone.tell('emit', 'url', { url });
    await phone.find(HOME);
  },

  async 'a second factor lets in with its right code only'({ start }) {
    const phone = start();
    await signIn(phone, 'tom');
    await phone.type('code', '000000');
    await phone.press('Valider');
    await phone.find('Mauvais code');
    await phone.type('code', '123456');
    await phone.press('Valider');
    await phone.find('Mes sphères');
  },

  async 'a sign-up leads to the admission area'({ start }) {
    const phone = start();
    await signUp(phone, { 'Identifiant *': 'zoe.durand' });
    await phone.find(ENTRY_FORM);
  },

  async 'a sign-up with the invitation that opened the app leads in'({ start }) {
    const phone = start({ url: `${BUNDLED_ORIGIN}/invitation/accept/0/${INVITATION_TOKEN}` });
    await signUp(phone, { 'Identifiant *': 'zoe.invitee', 'Adresse e-mail': 'zoe@nivora.test' });
    await phone.reach('EmailFrequencyOnBoarding');
  },

  async 'who fills in the entry form is admitted'({ start }) {
    const phone = start();
    await signIn(phone, 'hugo');
    await phone.press(ENTRY_FORM);
    await phone.press('lien avec le ministère');
    await phone.press('Conjoint ou conjointe d’un agent');
    await phone.press('Votre communauté');
    await phone.press('Communauté de Dakar');
    await phone.press('Autre', 'checkbox');
    await phone.type('Autre', 'Jouer aux échecs');
    await phone.press('Oui', 'radio');
    await phone.type('Votre ville', 'Lyon');
    await phone.type(/^Nom de/, 'Martin');
    await phone.type(/^Prénom de/, 'Lou');
    await phone.press('Envoyer ma réponse');
    await phone.find('Mes sphères');
  },

  async 'who waits for a manager is admitted on coming back to the app'({ start, platform }) {
    await platform.control('as/alba/organizations/1/forms/7/replies', { answers: [] });
    const phone = start();
    await signIn(phone, 'alba');
    await phone.press(ENTRY_FORM);
    await phone.find('est en attente de validation');
    await phone.press('Retour');
    phone.tell('emit', 'appStateDidChange', { app_state: 'background' });
    await platform.control('admissions', { login: 'alba' });
    phone.tell('emit', 'appStateDidChange', { app_state: 'active' });
    await phone.find('Mes sphères');
  },
};
