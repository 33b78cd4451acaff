/*
 * Builds the posts that carry events, tasks, gifts, ads and surveys, for two spheres. Small
 * helpers fill in what varies little and return a Seed; toPosts then adds the id, the time and the
 * empty lists that make it a Post. The lists are functions, so dates are reckoned from the moment
 * of the call and a new call gives new posts. Ids come from a seed's place in its list, so adding
 * one in the middle moves those after it.
 */
import { DAY, findSphere, HOUR, MINUTE, now } from '../../world.ts';
import type { Post } from '../feed/postSeed.ts';
import type { Carried, Event, EventAnswer, Question, Survey } from './records.ts';

type Seed = Carried & { owner: string; text: string };

/** That hour of the day that lies so many days ahead. */
function at(days: number, hour: number) {
  // Date takes the hour in local time and carries days over the ends of a month, so days may be
  // negative or pass the 31st. getTime gives milliseconds, and the division turns them into
  // seconds.
  const date = new Date();
  return (
    new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, hour).getTime() / 1000
  );
}

/** Places by login; 0 declines. */
const answers = (booked: Record<string, number> = {}): EventAnswer[] =>
  Object.entries(booked).map(([login, places], i) => ({
    login,
    places,
    type: places > 0 ? 'ACCEPT' : 'DECLINE',
    time: now() - DAY + i * MINUTE,
  }));

const event = (
  owner: string,
  text: string,
  fields: Omit<Event, 'answers'>,
  booked?: Record<string, number>,
): Seed => ({ owner, text, event: { ...fields, answers: answers(booked) } });

/**
 * The car is full, with 2 and 1 places booked out of 3. The exhibition began yesterday and is
 * still open. The picnic has 12 people coming and 2 who decline, yet 16 of its 24 places are
 * taken, so its accept count is 12 in the feed and 16 in the calendar.
 */
const events = (): Seed[] => [
  event(
    'ines',
    'Merci à tous d’être venus si nombreux !',
    {
      name: 'La chorale des petits chante les saisons du port',
      type: 2,
      from: at(-3, 18),
      to: at(-3, 20),
    },
    { lea: 1, nora: 1 },
  ),
  event('nora', 'La salle est à nous toute la journée.', {
    name: 'Grand troc d’hiver',
    type: 22,
    from: at(9, 0),
    to: at(10, 0) - MINUTE,
    place: 'Maison du réseau',
  }),
  event(
    'kofi',
    'Trois places dans ma voiture, coffre compris.',
    {
      name: 'Covoiturage pour la mer',
      type: 42,
      from: at(5, 8),
      to: at(5, 11),
      place: 'Devant la gare',
      placeTo: 'Plage de Guincho',
      places: 3,
    },
    { mina: 2, tom: 1 },
  ),
  event('lucie', 'On se retrouve en ligne, le lien s’ouvre une demi-heure avant.', {
    name: 'Préparer son retour',
    type: 7,
    from: now() + 2 * HOUR,
    to: now() + 3 * HOUR,
    isOnline: true,
  }),
  event(
    'mina',
    'Nos photos de l’année, sur place et en ligne.',
    {
      name: 'Exposition des membres',
      type: 30,
      from: at(-1, 9),
      to: at(2, 17),
      place: 'Maison Nivora, salle du Tage',
      places: 8,
      isOnline: true,
    },
    { kofi: 2, tom: 1, paul: 0 },
  ),
  event(
    'ines',
    'Les inscriptions sont ouvertes. Chacun apporte un plat, l’école s’occupe des boissons.',
    {
      name: 'Pique-nique de fin d’année',
      type: 41,
      from: at(3, 11),
      to: at(3, 16),
      place: 'Parc Eduardo VII, entrée nord',
      places: 24,
    },
    {
      otto: 1,
      hugo: 1,
      alba: 1,
      yann: 1,
      rosa: 2,
      emil: 1,
      gwen: 1,
      ines: 2,
      lucie: 1,
      kofi: 1,
      paul: 2,
      mina: 2,
      sam: 0,
      tom: 0,
    },
  ),
];

/**
 * The days may be negative or a fraction: -0.2 puts the deadline 4.8 hours in the past.
 */
const task = (
  owner: string,
  label: string,
  status: number,
  days: number,
  ...assignees: string[]
): Seed => ({
  owner,
  text: '',
  task: { label, status, assignees, deadline: now() + days * DAY },
});

/**
 * The first task is written out because the helper above sets a deadline and takes no ownStatus.
 */
const tasks = (): Seed[] => [
  {
    owner: 'lea',
    text: '',
    task: { label: 'Relire la charte', status: 7, ownStatus: 'En relecture', assignees: ['lucie'] },
  },
  task('paul', 'Trier les archives', 6, -40, 'paul'),
  task('nora', 'Louer un minibus', 5, -10, 'nora'),
  task('lea', 'Commander les gobelets', 4, -6, 'ines', 'nora', 'kofi', 'tom'),
  task('kofi', 'Tirer les affiches', 3, -0.2, 'kofi'),
  task('tom', 'Rendre les clés de la salle', 2, -2.5, 'tom'),
  task('mina', 'Réviser les six vélos de prêt', 2, 8.5, 'tom', 'mina', 'lea', 'paul', 'kofi'),
];

const ads = (): Seed[] => [
  {
    owner: 'paul',
    text: 'Cartons de livres à donner',
    ad: { body: 'Tout est parti, merci.', city: '', zipcode: 0, tags: [], status: 1 },
  },
  {
    owner: 'lea',
    text: 'Remorque pour deux enfants, à prêter tout l’été',
    ad: {
      body: 'Elle s’accroche à **tous** les vélos. À prendre au local, le jeudi ou le samedi matin.',
      city: 'Lisbonne',
      zipcode: 1250,
      tags: [['cosharing'], ['transportation', 'local-life'], ['sport', 'good-deals', 'childcare']],
      status: 0,
    },
  },
];

/**
 * The receivers are one string, with a space between logins.
 */
const gift = (type: string, receivers: string, data: object): Seed => ({
  owner: 'mina',
  text: '',
  gift: { type, receivers, data },
});

const gifts = (): Seed[] => [
  gift('badge', 'nora', { badge: { name: 'Bon conseil', img: '/pictures/badges/conseil.png' } }),
  gift('trunies', 'ines kofi lucie', { trunies: 50 }),
  gift('points', 'tom paul', { points: 30, points_name: 'coups de pédale' }),
];

/**
 * The defaults are made anew at each call, so questions that leave out responses do not share one
 * object. If they did, a response to one would show up under the others.
 */
const ask = (
  text: string,
  kind: Question['kind'],
  labels: string[] = [],
  responses: Question['responses'] = {},
): Question => ({
  text,
  kind,
  labels,
  responses,
});

const settings = (anonymous: boolean, show_instant_res: boolean, show_res_before: string) => ({
  anonymous,
  show_instant_res,
  show_res_before,
});

/**
 * The fields come after the default status so that they can replace OPEN.
 */
const survey = (
  owner: string,
  text: string,
  fields: Partial<Survey>,
  ...questions: Question[]
): Seed => ({
  owner,
  text,
  survey: { status: 'OPEN', ...fields, questions },
});

/**
 * Two questions hold this same array, so it must not be changed in place.
 */
const SCALE = ['0', '1', '2', '3'];

/**
 * Responses hold places in labels, counted from 0: [0, 2] means Mercredi and Samedi.
 */
const surveys = (): Seed[] => [
  survey(
    'nora',
    'Le vote est clos, merci.',
    { status: 'CLOSE' },
    ask('Quel nom pour le journal ?', 'ONE_CHOICE', ['L’Escale', 'Le Fanal'], {
      lea: [0],
      tom: [0],
      ines: [1],
    }),
  ),
  survey(
    'kofi',
    'Seuls les administrateurs voient déjà les réponses.',
    { settings: settings(true, false, 'MASTER') },
    ask('L’accueil vous a-t-il plu ?', 'SATISFACTION', SCALE),
  ),
  survey(
    'lea',
    'Vote à bulletin secret.',
    { settings: settings(true, false, 'OFF') },
    ask('Quels jours ouvrir le local ?', 'MULTI_CHOICE', ['Mercredi', 'Jeudi', 'Samedi'], {
      tom: [0, 2],
    }),
  ),
  survey(
    'paul',
    'Trois questions avant l’été. On vote jusqu’à dimanche.',
    { settings: settings(false, true, 'OFF') },
    ask(
      'Quel livre pour juillet ?',
      'ONE_CHOICE',
      ['La Maison du phare', 'L’Été des orages', 'Petites marées'],
      { paul: [0], lucie: [0], kofi: [1], nora: [2] },
    ),
    ask('Un livre par mois, est-ce le bon rythme ?', 'SATISFACTION', SCALE, {
      paul: [3],
      lucie: [1],
    }),
    ask('Un livre à nous conseiller ?', 'TEXT'),
  ),
];

const LESSONS = ['Portugais', 'Yoga', 'Couture', 'Échecs', 'Chorale', 'Poterie', 'Permanence'];

/** A full month: 300 events on its first 25 days. */
const timetable = (): Seed[] =>
  Array.from({ length: 300 }, (_, i) => {
    // Twelve events a day, on the hour from 8 to 19. Taking off today's day of the month makes the
    // count start on the 1st: on the 10th, i = 0 gives at(-9, 8). The last, i = 299, falls on the
    // 25th at 19.
    const from = at(1 + Math.floor(i / 12) - new Date().getDate(), 8 + (i % 12));
    // With seven lessons for twelve hours, a lesson changes its hours from one day to the next.
    const name = `${LESSONS[i % LESSONS.length]} ${i + 1}`;
    return event('lucie', '', {
      name,
      type: 5,
      from,
      to: from + HOUR,
      places: i % 3 ? undefined : 6,
    });
  });

/** Oldest first, and read by everybody. */
function toPosts(sphere: string, firstId: number, seeds: Seed[]): Post[] {
  // The last seed is 4 days and 1 hour old, and each one before it an hour older. Since readBy is
  // a copy, a reader added to one post does not join the sphere or the other posts. The 300
  // timetable posts take ids 101 to 400, short of the 501 where the next list begins.
  return seeds.map((seed, i) => ({
    ...seed,
    id: firstId + i,
    sphere,
    time: now() - 4 * DAY - (seeds.length - i) * HOUR,
    readBy: [...findSphere(sphere).members],
    reactions: [],
    pictures: [],
    docs: [],
  }));
}

/** The posts of the two spheres where people plan things. Their ids lie below all others. */
export const seedCarriers = (): Post[] => [
  ...toPosts('maison', 101, timetable()),
  ...toPosts('projets', 501, [...gifts(), ...tasks(), ...ads(), ...surveys(), ...events()]),
];
