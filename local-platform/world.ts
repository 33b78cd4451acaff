/*
 * Holds the data the platform starts with and the means to find, change, rename and reset it.
 * Features hand their starting data to `seeded`, which registers the object so that resetWorld can
 * restore it and renamePerson can walk through it. That object stays the same one throughout,
 * while a reset replaces its members; code should therefore read `world.spheres` afresh and not
 * hold on to the list. People, organizations and spheres refer to one another by login and id, and
 * the find functions refuse instead of returning undefined.
 */
import { refuse } from './call.ts';
import { clubs } from './clubs.ts';
import { CROWD } from './crowd.ts';

const resets: (() => void)[] = [];
const allData: object[] = [];
const renamings: [former: string, login: string][] = [];

/** A feature's data, as it is at every start. A reset puts it back. */
export function seeded<Data extends object>(seed: () => Data): Data {
  const data = seed();
  allData.push(data);
  // Fills the same object again, since modules hold references to it. Keys that the seed doesn't
  // name would survive, so a seed should name all of them.
  resets.push(() => Object.assign(data, seed()));
  return data;
}

/**
 * If 'lea' became 'lou' and then 'lia', the undoing goes from 'lia' to 'lou' to 'lea'; the other
 * order would stop at 'lou'. It comes before the seeds because objects such as ENTRY_FORM_SETTINGS
 * are handed out again by the next seed. `splice(0)` empties the list, so the next reset starts
 * without old renamings.
 */
export function resetWorld() {
  // Seeds may share lists with the data made of them.
  for (const [former, login] of renamings.splice(0).reverse()) replaceEverywhere(login, former);
  for (const reset of resets) reset();
}

/** All features know people by their login: a new one takes its place in all their data. */
export function renamePerson(former: string, login: string) {
  renamings.push([former, login]);
  replaceEverywhere(former, login);
}

/**
 * Walks all seeded data and swaps strings that equal the login exactly. 'person-lea' and
 * '/pictures/people/lea.png' merely contain it and stay, which is why external ids outlive a
 * renaming. A text that happens to equal a login would be swapped as well.
 */
function replaceEverywhere(former: string, text: string) {
  const seen = new Set<object>();
  const visit = (value: unknown) => {
    // `seen` keeps the walk from going round in circles and from visiting shared objects twice.
    // Buffers are left out, since Object.entries would list them byte by byte.
    if (typeof value !== 'object' || !value || ArrayBuffer.isView(value) || seen.has(value)) return;
    seen.add(value);
    if (value instanceof Set && value.delete(former)) value.add(text);
    // `set` returns the map, so the old key is deleted in the same chain, after its value was
    // copied to the new one. The entry moves to the end of the map.
    if (value instanceof Map && value.has(former))
      value.set(text, value.get(former)).delete(former);
    // Object.entries shows nothing of what a Map or Set holds, so their values are visited here.
    if (value instanceof Map || value instanceof Set) value.forEach(visit);
    for (const [key, member] of Object.entries(value)) {
      if (member === former) Reflect.set(value, key, text);
      else visit(member);
    }
  };
  allData.forEach(visit);
}

/**
 * Whole seconds, not milliseconds. The constants that follow use the same unit, so a DAY is 24 *
 * 60 * 60 = 86400.
 */
export const now = () => Math.floor(Date.now() / 1000);
export const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export type Person = {
  /**
   * What the lists of members, managers and admins hold; it can change through renamePerson.
   */
  login: string;
  /** Names the person where logins may change, such as in discussions. */
  external_id: string;
  firstname: string;
  lastname: string;
  gender: 'MALE' | 'FEMALE' | 'NO_GENDER';
  language: 'french' | 'english' | 'german';
  bio: string;
  /**
   * A path without a host, which the server adds to its JSON answers; empty for a person without a
   * picture.
   */
  avatar: string;
  email: string;
  /** What the home asks of this person. */
  notices: string[];
};

export type Organization = {
  id: number;
  uuid: string;
  name: string;
  description: string;
  color: string;
  /** The address of an uploaded one. */
  logo?: string;
  parent?: number;
  /** Anybody may enter; the others answer requests. */
  isOpen: boolean;
  members: string[];
  managers: string[];
  /** Not only its managers create spheres. */
  letsMembersCreate?: boolean;
  /** Its portal has not even a banner. */
  isBare?: boolean;
  /** Numbered settings, read by the features they belong to. */
  options: Record<string, unknown>;
};

export type Sphere = {
  /**
   * Must be unique, clubs included, since findSphere takes the first match.
   */
  external_id: string;
  name: string;
  description: string;
  infos: string;
  /**
   * DARK_FORMS is searched with this exact text, so '#f2d94e' in small letters would not count as
   * light.
   */
  color: string;
  /**
   * Counts when `image` is absent: sphereRecord then builds the picture's path from `external_id`.
   */
  hasPicture: boolean;
  /** The address of an uploaded picture. */
  image?: string;
  /**
   * Absent for a sphere outside any organization, such as 'club-de-lecture'.
   */
  org?: number;
  family?: string;
  /**
   * One value at most, so the flags that sphereRecord derives from it exclude one another. Of
   * these, 'is_public' is the one that lets people read without being members.
   */
  kind?: 'communication' | 'is_public' | 'is_global' | 'open' | 'is_open_to_visitors';
  members: string[];
  /**
   * Promotion passes over people outside `members`, and leaving takes a person off both lists, so
   * that administrators stay among the members.
   */
  admins: string[];
  /** Only its administrators write posts. */
  isRestricted?: boolean;
  /** Whoever accepts an invitation waits for an administrator. */
  hasValidation?: boolean;
  /** Where it differs from other spheres. */
  options?: Record<string, { enabled: boolean; details?: string }>;
};

/**
 * Fills in what people have in common, deriving avatar and email from the login. `more` is spread
 * last, so it replaces a default such as 'french'.
 */
const person = (
  login: string,
  firstname: string,
  lastname: string,
  gender: Person['gender'],
  bio: string,
  more: Partial<Person> = {},
): Person => ({
  login,
  external_id: `person-${login}`,
  firstname,
  lastname,
  gender,
  bio,
  language: 'french',
  avatar: `/pictures/people/${login}.png`,
  email: `${login}@nivora.test`,
  notices: [],
  ...more,
});

/**
 * A function, so that a reset gets new objects and not those that requests have changed.
 */
const people = (): Person[] => [
  person('lea', 'Léa', 'Moreau', 'FEMALE', 'En poste à Lisbonne. Anime la vie du réseau.'),
  person('sam', 'Sam', 'Okafor', 'MALE', 'Boat builder. Learning French, slowly.', {
    language: 'english',
  }),
  person('mina', 'Mina', 'Sato', 'FEMALE', 'Violon, vélo, voyages.', { notices: ['FILL_NOTIF'] }),
  person('ines', 'Inès', 'Caron', 'FEMALE', 'Institutrice à l’école de Dakar.'),
  person('tom', 'Tom', 'Becker', 'MALE', 'Repairs what others throw away.', {
    language: 'english',
  }),
  person('nora', 'Nora', 'Haddad', 'FEMALE', 'Trois enfants, deux chats, un potager.'),
  person('paul', 'Paul', 'Girard', 'MALE', 'Retraité, lecteur, marcheur.', { avatar: '' }),
  person('lucie', 'Lucie', 'Marchand', 'FEMALE', 'À l’accueil de l’ambassade.'),
  person('otto', 'Otto', 'Berg', 'MALE', '', { language: 'german' }),
  person('hugo', 'Hugo', 'Lefèvre', 'MALE', ''),
  person('alba', 'Alba', 'Ruiz', 'FEMALE', '', { avatar: '' }),
  person('kofi', 'Kofi', 'Mensah', 'MALE', 'Photographe le week-end.'),
  person('yann', 'Yann', 'Le Goff', 'MALE', ''),
  person('rosa', 'Rosa', 'Pinto', 'FEMALE', ''),
  person('emil', 'Emil', 'Novak', 'NO_GENDER', ''),
  person('gwen', 'Gwen', 'Davies', 'FEMALE', '', { language: 'english' }),
  ...CROWD.map(({ login, firstname, lastname }) =>
    person(login, firstname, lastname, 'NO_GENDER', ''),
  ),
];

/**
 * Who belongs to organization 1 from the start. It is copied with a spread where it is used: joins
 * push into `members`, and a shared list would add the newcomer to other spheres too and keep them
 * after a reset.
 */
const INSIDE = [
  'lea',
  'sam',
  'mina',
  'ines',
  'tom',
  'nora',
  'paul',
  'lucie',
  'kofi',
  ...CROWD.map(({ login }) => login),
];

/**
 * A child of organization 1 whose manager is at first its sole member. The uuid follows the id: 11
 * gives 'community-11'.
 */
const community = (
  id: number,
  name: string,
  color: string,
  manager: string,
  isOpen = true,
): Organization => ({
  id,
  uuid: `community-${id}`,
  name: `Communauté de ${name}`,
  description: `Les familles et les collègues en poste à ${name}.`,
  color,
  parent: 1,
  isOpen,
  members: [manager],
  managers: [manager],
  options: {},
});

/** The entry form reads here which of its questions ask for what. */
const ENTRY_FORM_SETTINGS = {
  lienMinistereQuestionId: 101,
  lienMinistereValues: [
    { label: 'Agent du ministère', accepted: true },
    { label: 'Conjoint ou conjointe d’un agent', accepted: true },
    { label: 'Retraité du ministère', accepted: true },
    { label: 'Aucun lien', accepted: false },
  ],
  lienMinistereConjointValue: 'Conjoint ou conjointe d’un agent',
  nomConjointQuestionId: 102,
  prenomConjointQuestionId: 103,
  communauteQuestionId: 104,
};

/**
 * The ids are fixed, since spheres name them in `org` and communities in `parent`. Managers are
 * listed among the members as well.
 */
const organizations = (): Organization[] => [
  {
    id: 1,
    uuid: 'gate',
    name: 'Nivora',
    description: 'Le réseau des agents en poste à l’étranger et de leurs familles.',
    color: '#1B6E8C',
    isOpen: true,
    members: [...INSIDE],
    managers: ['lea'],
    options: { 102: { purgatoryFormSettings: ENTRY_FORM_SETTINGS }, 108: true },
  },
  {
    id: 2,
    uuid: 'harbour',
    name: 'Harbour Makers',
    description: 'A shared workshop by the old harbour: wood, boats and bicycles.',
    color: '#C2571A',
    isOpen: false,
    members: ['sam', 'tom', 'lea', 'kofi'],
    managers: ['sam'],
    letsMembersCreate: true,
    // Public spheres are the managers', who validate the others; invitations name a role.
    options: { 85: false, 88: true, 108: true, 119: true },
  },
  community(11, 'Lisbonne', '#2F7D4F', 'rosa'),
  { ...community(12, 'Montréal', '#8A3FA0', 'yann'), isBare: true },
  community(13, 'Dakar', '#F2D94E', 'emil'),
  community(14, 'Berlin', '#4A5A6A', 'gwen', false),
];

/**
 * Between them these spheres cover cases the routes tell apart: with and without an organization,
 * a kind, a restriction, a validation or options of their own.
 */
const spheres = (): Sphere[] => [
  {
    external_id: 'accueil',
    name: 'Bienvenue à bord',
    description: 'Les nouvelles du réseau, pour tous ses membres.',
    infos: 'Une question ? Écrivez à **Léa**, elle répond dans la journée.',
    color: '#1B6E8C',
    hasPicture: true,
    org: 1,
    family: 'Vie du réseau',
    kind: 'communication',
    members: [...INSIDE],
    admins: ['lea'],
    isRestricted: true,
  },
  {
    external_id: 'logement',
    name: 'Logement et déménagement',
    description: 'Cartons, baux, quartiers : tout ce qu’on aurait aimé savoir avant.',
    infos: '',
    color: '#D9822B',
    hasPicture: false,
    org: 1,
    family: 'Vie du réseau',
    members: ['lea', 'mina', 'ines', 'nora', 'lucie', 'kofi'],
    admins: ['lea', 'nora'],
    options: { VISIOSPHERE: { enabled: true, details: 'bbb' } },
  },
  {
    external_id: 'ecoles',
    name: 'Écoles et enfants',
    description: 'Inscriptions, gardes partagées, sorties en famille.',
    infos: '',
    color: '#7A4FBF',
    hasPicture: true,
    org: 1,
    family: 'Familles',
    members: ['ines', 'nora', 'sam', 'kofi'],
    admins: ['ines'],
  },
  {
    external_id: '1-velo-pour-tous',
    name: 'Un vélo pour tous',
    description: 'Prêt, réparation et balades à deux roues.',
    infos: '',
    color: '#F2D94E',
    hasPicture: false,
    org: 1,
    kind: 'open',
    members: ['lea', 'mina', 'tom', 'paul', 'kofi'],
    admins: ['mina'],
  },
  {
    external_id: 'lisbonne',
    name: 'Vivre à Lisbonne',
    description: 'Adresses, visites et bons plans au bord du Tage.',
    infos: '',
    color: '#2F7D4F',
    hasPicture: true,
    org: 1,
    family: 'Vie du réseau',
    members: [...INSIDE],
    admins: ['lea'],
  },
  {
    external_id: 'cafe',
    name: 'Le café du réseau',
    description: 'On y parle de tout, depuis des années.',
    infos: '',
    color: '#6B4A2F',
    hasPicture: false,
    org: 1,
    family: 'Vie du réseau',
    members: [...INSIDE],
    admins: ['nora'],
  },
  {
    external_id: 'potager',
    name: 'Le potager partagé',
    description: 'Graines, outils et tours d’arrosage.',
    infos:
      '**Bienvenue au potager !**\n\nLa grille ouvre le samedi de 10 h à 13 h, derrière la gare. Les outils prêtés reviennent **propres et secs**, à leur clou. Le dernier parti ferme l’eau et rend la clé au gardien.',
    color: '#4F7A28',
    hasPicture: false,
    org: 1,
    family: 'Familles',
    members: ['lea', 'nora', 'paul'],
    admins: ['nora'],
  },
  {
    external_id: 'projets',
    name: 'Sorties et projets',
    description: 'Ce qu’on organise ensemble : sorties, tâches, annonces et sondages.',
    infos: '',
    color: '#2F7D4F',
    hasPicture: false,
    org: 1,
    members: [...INSIDE],
    admins: ['lea'],
  },
  {
    external_id: 'maison',
    name: 'Maison du réseau',
    description: 'Cours, ateliers et permanences, du matin au soir.',
    infos: '',
    color: '#5B5AC9',
    hasPicture: false,
    org: 1,
    members: ['lea', 'lucie', 'kofi'],
    admins: ['lucie'],
  },
  {
    external_id: 'workshop',
    name: 'The workshop',
    description: 'Opening hours, broken tools and finished boats.',
    infos: 'Last one out **turns off the compressor**.',
    color: '#C2571A',
    hasPicture: true,
    org: 2,
    members: ['sam', 'tom', 'lea', 'kofi'],
    admins: ['sam'],
    options: { VISIOSPHERE: { enabled: true, details: 'whereby' } },
  },
  {
    external_id: 'open-evenings',
    name: 'Open evenings',
    description: 'Every first Friday: come, look, try.',
    infos: '',
    color: '#2E8B7A',
    hasPicture: false,
    org: 2,
    kind: 'is_public',
    members: ['sam', 'tom'],
    admins: ['tom'],
  },
  {
    external_id: 'tool-library',
    name: 'Tool library',
    description: 'Borrow a saw, bring it back sharp.',
    infos: '',
    color: '#555F6B',
    hasPicture: false,
    org: 2,
    members: ['sam', 'tom'],
    admins: ['sam'],
    hasValidation: true,
  },
  {
    external_id: 'club-de-lecture',
    name: 'Club de lecture',
    description: 'Un livre par mois, un thé par page.',
    infos: '',
    color: '#A23B56',
    hasPicture: true,
    members: ['lea', 'paul', 'lucie', 'sam', 'kofi'],
    admins: ['paul'],
    options: {
      SHOW_HISTORY: { enabled: false },
      SHOW_LIST_MEMBERS: { enabled: false },
      VISIOSPHERE: { enabled: true, details: 'glowbl' },
      BOX: { enabled: false },
    },
  },
];

export const world = seeded(() => ({
  people: people(),
  organizations: organizations(),
  spheres: [...spheres(), ...clubs()],
}));

export const findPerson = (login: string) =>
  world.people.find((each) => each.login === login) ?? refuse('error-doesnt-exist');

export const findPersonById = (externalId: string) =>
  world.people.find((each) => each.external_id === externalId) ?? refuse('error-doesnt-exist');

/**
 * Route parameters bring ids as text, so '11' and 11 find the same organization; 'abc' becomes
 * NaN, which equals nothing, and is refused.
 */
export const findOrganization = (id: number | string) =>
  world.organizations.find((each) => each.id === Number(id)) ??
  refuse('object-organization-not-found');

export const findSphere = (externalId: string) =>
  world.spheres.find((each) => each.external_id === externalId) ?? refuse('error-doesnt-exist');

/** The colours too light for text, with their dark forms. */
export const DARK_FORMS: Record<string, string> = { '#F2D94E': '#7A6A10', '#D9822B': '#B45309' };

export const fullName = ({ firstname, lastname }: Person) => `${firstname} ${lastname}`;

/** A text as searches compare it: without accents and capitals. */
export const plain = (text: string) =>
  text.normalize('NFD').replaceAll(/\p{M}/gu, '').toLowerCase();

/** Puts what is missing at the end of a list, once. */
export function addOnce<Item>(list: Item[], item: Item) {
  // Compares with `includes`, so two objects count as the same when they are one object, not when
  // they look alike.
  if (!list.includes(item)) list.push(item);
}

export function remove<Item>(list: Item[], item: Item) {
  const index = list.indexOf(item);
  // indexOf gives -1 for a missing item, and splice(-1, 1) would take the last one out instead.
  if (index >= 0) list.splice(index, 1);
}
