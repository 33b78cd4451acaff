import type { Page } from '@playwright/test';
import type { Platform } from '../local-platform/startPlatform.ts';

/** A text is a part of what stands there; a pattern fits a test id. */
export type Mark = string | RegExp;

/** Who takes a walk: tour.ts in the browser, phone-rig/roads/tour.ts on the phones. */
export type Guide = {
  /** Only in the browser, where the tour switches on features that a release leaves out. */
  page?: Page;
  platform: Platform;
  /** Lets the screen come to rest, and shows it to the tour's visitor. */
  stop: (name: string) => Promise<void>;
  /** The same, for each screenful of a long page. */
  stopAllTheWayDown: (name: string) => Promise<void>;
  see: (mark: Mark) => Promise<unknown>;
  press: (name: string, role?: 'button' | 'link' | 'radio' | 'tab') => Promise<void>;
  /** A long press, which opens a route. */
  hold: (mark: Mark) => Promise<void>;
  type: (field: string, text: string) => Promise<void>;
  enterSphere: (externalId: string) => Promise<void>;
  open: (route: string, params?: object) => Promise<void>;
  back: () => Promise<void>;
};

export type Walk = (guide: Guide) => Promise<void>;

const home: Walk = async ({ stop, stopAllTheWayDown, press, hold, back }) => {
  await press('Mes sphères', 'tab');
  await stopAllTheWayDown('Home');
  await hold('Logement et déménagement');
  await stop('Sphere in brief');
  await back();
  await press('Un vélo pour tous');
  await stop('Charter');
  await back();
  await press('Communautés', 'tab');
  await stop('Communities');
  await press('COMMUNAUTÉ DE BERLIN');
  await stop('Request to join');
  await back();
  await press('Notifications', 'tab');
  await stop('Invitations');
};

const help: Walk = async ({ page, stop, press, open }) => {
  if (!page) return open('SupportFormModal');
  await press("Besoin d'aide ?", 'tab');
  await stop('Help');
  await press('Contacter le support');
  await stop('Letter to the support');
};

const posts: Walk = async ({ stop, stopAllTheWayDown, see, press, enterSphere, open, back }) => {
  await enterSphere('lisbonne');
  await stopAllTheWayDown('Feed');
  await press('Plus d’options');
  await stop('Menu of a post');
  await back();
  await open('ReportModal', { id: 'sam', reportTarget: 0 });
  await stop('Report');
  await back();
  await press('Nouveau message');
  await stop('New post');
  await press('Joindre un fichier');
  await stop('What to attach');
  await press('Joindre un GIF');
  await see('GIF 1');
  await stop('GIFs');
  await enterSphere('potager');
  await stop('Empty feed');
};

const thread: Walk = async ({ platform, stop, see, hold, open, back }) => {
  const truneId = 109_901;
  await platform.control(`as/sam/messages/${truneId}/reactions`, { type: 'LIKE' });
  await open('Thread', { externalId: 'cafe', truneId });
  await see(/^comment /);
  await stop('Thread');
  await hold(/^comment /);
  await stop('Menu of a comment');
  await back();
  await open('ReactionModal', { type: 'TRUNE', messageId: truneId });
  await stop('Reactions');
  await back();
  await open('CopyToClipboardModal', { text: 'Rendez-vous à midi devant le marché.' });
  await stop('Copy');
  await back();
  const photos = [1, 2].map((id) => ({ id, url: `/pictures/places/${id}.png` }));
  await open('PhotoViewerModal', { photos, initialIndex: 0 });
  await stop('Photo');
  await back();
  await open('VideoPreviewerModal', { uri: `${platform.env.BASIC_URL}/file/public/Visite.mp4` });
  await stop('Video');
  await back();
  const uri = `${platform.env.BASIC_URL}/pages/lisbon`;
  await open('ExternalLink', { uri, externalId: 'cafe' });
  await stop('Web page');
};

const events: Walk = async ({ stop, stopAllTheWayDown, press, enterSphere, open, back }) => {
  await enterSphere('projets');
  await stopAllTheWayDown('Events, surveys, ads and tasks');
  const dialogs = [
    ['Booking', 522, 'Réserver'],
    ['Answers to an event', 522, 'participants'],
    ['Tags of an ad', 512, 'Voir plus'],
    ['Assignees', 510, 'Assignée à'],
    ['Status of a task', 510, 'À faire'],
  ] as const;
  for (const [name, truneId, button] of dialogs) {
    await open('Thread', { externalId: 'projets', truneId, routeKey: String(truneId) });
    await press(button);
    await stop(name);
    await back();
  }
  await open('RepliersModal', { messageId: 516, questionId: 5160, choiceId: 51_600 });
  await stop('Voters');
  await back();
  await open('Calendar', { type: 'SPHERE_CALENDAR', externalId: 'projets' });
  await stop('Calendar');
  await press('Voir moins');
  await press('Exposition');
  await stop('Event');
};

const sphere: Walk = async ({ page, stop, press, enterSphere, open, back }) => {
  await enterSphere('logement');
  await press('Outils', 'tab');
  await stop('Tools');
  await press('Box');
  await stop('Box');
  await press('Baux et contrats');
  await stop('Folder');
  await back();
  await open('SphereWidgets', { externalId: 'logement' });
  await stop('Widgets of a sphere');
  await enterSphere('accueil');
  await press('Membres', 'tab');
  await stop('Members');
  await press('Paramètres', 'tab');
  await stop('Settings of a sphere');
  await press('Quitter la sphère');
  await stop('Leaving a sphere');
  await press('OK');
  await stop('Next administrator');
  await press('Choisissez une réponse');
  await stop('Choice of a person');
  await open('NewInvitation', { externalId: 'workshop' });
  await stop('Invitation');
  await press('Choisir un rôle');
  await stop('Choice of a role');
  await back();
  await press('Ajouter des adresses e-mail');
  await stop('Contacts to invite');
  const publicSphere = { external_id: 'open-evenings', name: 'Open evenings', is_public: true };
  await back();
  await open('JoinPublicSphereModal', { sphere: publicSphere });
  await stop('Joining a sphere');
  await back();
  // Its record holds functions, which can't be sent to a phone.
  if (!page) return;
  await page.evaluate(() => {
    const values = ['Le café', 'Le potager'].map((key) => ({ key, content: () => key }));
    kelvaroNavigation.navigate('SpherePickerModal', { title: 'Quelle sphère ?', values });
  });
  await press('Le potager', 'radio');
  await stop('Choice of a sphere');
};

const portal: Walk = async ({ stop, stopAllTheWayDown, press, open }) => {
  await open('PortalBottomTab', { screen: 'HomePortal', params: { id: 1 }, routeKey: '1' });
  await stopAllTheWayDown('Portal');
  await press('Articles', 'tab');
  await stop('Articles');
  await press('Calendrier', 'tab');
  await stop('Calendar of an organization');
  await press('Informations', 'tab');
  await stop('About an organization');
  await open('Online', { screen: 'Article', params: { articleId: 302, type: 1, orgId: 1 } });
  await stopAllTheWayDown('Article');
};

const people: Walk = async ({ stop, press, open, back }) => {
  await open('MiniProfileModal', { login: 'kofi' });
  await stop('Person in brief');
  await back();
  await open('Profile', {
    login: 'ines',
    type: 'ORG_PROFILE',
    entityId: 1,
    enableDiscussion: true,
  });
  await stop('Profile');
  await press('Détails', 'tab');
  await stop('Details of a profile');
  await press('Badges', 'tab');
  await stop('Badges');
  await press('Plus d’options');
  await stop('Menu of a profile');
  await press('Bloquer');
  await stop('Block');
};

const chat: Walk = async ({ stop, see, press, hold, back }) => {
  const group = 'Les anciens';
  await press('Discussions', 'tab');
  await see(group);
  await stop('Discussions');
  await press('Nouvelle discussion');
  await stop('New discussion');
  await back();
  await hold(group);
  await stop('Menu of a discussion');
  await press('Supprimer la discussion');
  await stop('Deleting a discussion');
  await press('Non');
  await press(group);
  await see('n° 1000');
  await stop('Chat');
  await press('Informations');
  await stop('About a discussion');
  for (const [name, button] of [
    ['Name of a discussion', 'Modifier'],
    ['Leaving a discussion', 'Quitter la discussion'],
  ] as const) {
    await press(button);
    await stop(name);
    await back();
  }
};

const search: Walk = async ({ stop, see, press, type }) => {
  await press('Mes sphères', 'tab');
  await press('Rechercher');
  await stop('Search');
  await type('Rechercher', 'lisbonne');
  await see(/^result /);
  await stop('Results');
  await press('Paramètres de recherche');
  await stop('Settings of the search');
};

const wizard: Walk = async ({ page, stop, press, type, open, back }) => {
  const select = async (field: string, choice: string) => {
    await press(field);
    await press(choice, 'radio');
    await press('Fermer');
  };
  await press('Mes sphères', 'tab');
  await (page ? press('Ajouter une sphère') : open('SphereTypeChoice'));
  await press('Sphère isolée');
  await stop('Kind of sphere');
  await press('Continuer');
  await stop('New sphere');
  await press('Personnalisez votre sphère');
  await stop('Colour and picture');
  await back();
  await back();
  await press('Sphère dans une organisation');
  await press('Continuer');
  await stop('Choice of an organization');
  await press('Créer une organisation');
  await select('Usage du réseau', 'Association');
  await select('Taille du réseau', 'Petit');
  await type("Nom de l'organisation", 'Atelier du port');
  await stop('New organization');
  await press('Valider');
  await stop('First spheres');
  await back();
  await back();
  await select('Choisir une organisation', 'Harbour Makers');
  await press('Utiliser cette organisation');
  await type('Nom de votre sphère', 'Voiles');
  await stop('New sphere in an organization');
  await press('Continuer');
  await stop('Privacy of a sphere');
  await open('ManagerPendingValidation');
  await stop('Waiting for a manager');
};

const ownProfiles: Walk = async ({ stop, stopAllTheWayDown, press, type, open, back }) => {
  await press('Mon compte', 'tab');
  await stop('Account');
  await open('Followers');
  await stop('Contacts');
  await back();
  await press('Mes profils');
  await stop('Own profiles');
  await press('Créer un nouveau profil');
  await stop('New profile');
  await back();
  await press('Nivora');
  await stopAllTheWayDown('Editing a profile');
  await press('En savoir plus', 'link');
  await stop('Explanation');
  await back();
  await type('Poste', 'Consule');
  await back();
  await stop('Giving up a profile');
  await press('Valider');
  await press('Retour');
};

const account: Walk = async ({ stop, see, press, type, open, back }) => {
  await press('Mon compte', 'tab');
  await press('Notifications');
  await stop('Notifications');
  await press('Fréquence des e-mails');
  await stop('Frequency of e-mails');
  await press('Modifier');
  await stop('Choice of a frequency');
  for (const _ of ['menu', 'frequency', 'notifications']) await back();
  await press('Mon compte');
  await stop('Settings of the account');
  await press('Informations personnelles');
  await stop('Personal information');
  await type('Prénom', 'Léna');
  await back();
  await stop('Giving up a form');
  await press('VALIDER');
  await press('Adresses e-mail');
  await stop('Addresses');
  await press('Définir comme principale');
  await stop('Password');
  await back();
  await press('Supprimer:');
  await stop('Question');
  await back();
  await back();
  await press('Suppression de compte');
  await stop('Deleting the account');
  await press('Supprimer mon compte');
  await see('Indiquez le motif');
  await stop('Code for the deletion');
  await back();
  await open('Onboarding', { screen: 'EmailFrequencyOnBoarding' });
  await stop('Onboarding');
};

/** Each begins on the home. A new screen gets a stop in the walk of its feature. */
export const WALKS = {
  home,
  help,
  posts,
  thread,
  events,
  sphere,
  portal,
  people,
  chat,
  search,
  wizard,
  ownProfiles,
  account,
};
