/*
 * Makes 1000 posts with their comments for one sphere, by arithmetic on the post's number, turn.
 * Nothing is random: with the same members, the texts, owners and ids come out the same each time,
 * and just the times follow the clock. The pick helper turns a number into an item of a list, and
 * different factors for owners, likes and pictures keep their patterns from running in step.
 */
import { DAY, findSphere, HOUR, MINUTE, now } from '../../world.ts';
import type { Post } from './postSeed.ts';

const SPHERE = 'cafe';
const POSTS = 1000;
const FIRST_ID = 10_001;
/** Each post leaves ids free for its comments. */
const STEP = 100;
/** The newest post's thread fills three pages. */
const LONGEST_THREAD = 47;

/**
 * Eleven cities, seven things and nine texts have no common factor, so the same three meet again
 * only after 693 posts.
 */
const CITIES = [
  'Lisbonne',
  'Dakar',
  'Montréal',
  'Berlin',
  'Hanoï',
  'Lima',
  'Tunis',
  'Oslo',
  'Séoul',
  'Quito',
  'Rabat',
];
const THINGS = [
  'un vélo d’enfant',
  'une table pliante',
  'un dictionnaire',
  'un lit parapluie',
  'une guitare',
  'un ventilateur',
  'une perceuse',
];

const TEXTS: ((city: string, thing: string, login: string) => string)[] = [
  (city) =>
    `Qui connaît un bon pédiatre à ${city} ? Nous arrivons le mois prochain avec deux petits.`,
  (_, thing) => `À donner avant notre départ : **${thing}**, en très bon état.`,
  (city, _, login) =>
    `Merci @${login} pour l’accueil à ${city}. Le dîner était parfait, et la conversation plus encore.`,
  (city) =>
    `Trois choses apprises à ${city} :\n\n1. Tout ferme à midi.\n2. Personne n’arrive à l’heure.\n3. On s’y fait très bien.`,
  (city, thing) =>
    `Nos cartons sont enfin arrivés à ${city}, après onze semaines de mer. Il ne manque rien, sauf ${thing}. L’assurance demande des photos d’avant le départ : pensez à en faire, de chaque pièce et de chaque meuble, cela nous aurait épargné bien des courriers.`,
  (city) => `Le ciel de ${city}, ce soir.`,
  (_, thing) => `Quelqu’un aurait ${thing} à prêter pour le week-end ?`,
  (city) =>
    `> On ne quitte jamais vraiment ${city}.\n\nC’est ce que disait ma voisine, et elle avait _raison_.`,
  (city) =>
    `Le café des nouveaux arrivants de ${city} a lieu jeudi. Tout est sur {origin}/pages/lisbon`,
];

const COMMENTS = [
  'Merci, c’est noté.',
  'Je t’écris en privé.',
  'Nous avons vécu la même chose l’an dernier, courage !',
  'Preneur, si personne ne s’est manifesté.',
  'Demande à l’accueil de l’ambassade, ils tiennent une liste à jour.',
  'Quelle chance !',
  'J’en parle autour de moi et je reviens vers toi demain.',
];

/**
 * The remainder wraps turn around the list, which must not be empty.
 */
const pick = <Item>(list: Item[], turn: number) => list[turn % list.length] as Item;

/** Years of small talk, oldest first: a feed to scroll through. */
export function seedLongFeed(): Post[] {
  const { members } = findSphere(SPHERE);
  // A function, so that each post and comment gets its own arrays.
  const common = () => ({
    sphere: SPHERE,
    readBy: [...members],
    reactions: [],
    pictures: [],
    docs: [],
  });
  return Array.from({ length: POSTS }, (_, turn) => {
    // The last post gets 10001 + 999 * 100 = 109901, and its 47 comments end at 109948, within the
    // 100 ids of a step.
    const id = FIRST_ID + turn * STEP;
    // Posts lie 17 hours apart. The longest thread lasts 47 * 20 minutes, under 16 hours, so a
    // thread ends before the next post begins and the flat list stays in order of time.
    const time = now() - 4 * DAY - (POSTS - turn) * 17 * HOUR;
    const post: Post = {
      ...common(),
      id,
      time,
      owner: pick(members, turn * 5 + (turn >> 3)),
      text: pick(TEXTS, turn)(pick(CITIES, turn), pick(THINGS, turn), pick(members, turn + 1)),
      reactions: members
        .slice(1, 1 + ((turn * 7) % 5))
        .map((login) => ({ login, type: 'LIKE', time })),
      pictures: Array.from({ length: turn % 4 === 1 ? 1 + (turn % 5) : 0 }, (_, at) => ({
        id: id + at,
        path: `/pictures/places/vue-${(turn + at) % 12}.png`,
        title: 'Vue',
      })),
      docs:
        turn % 17 === 3 ? [{ id, path: '/file/whole/Programme.pdf', title: 'Programme.pdf' }] : [],
    };
    // Before the last post, the counts run 0, 3, 2, 1 and start again.
    const count = turn === POSTS - 1 ? LONGEST_THREAD : (turn * 3) % 4;
    // Comments at places 2, 8, 14 and so on reply to the one before them: place 2 has the id id +
    // 3, and its attached is id + 2.
    const comments = Array.from(
      { length: count },
      (_, at): Post => ({
        ...common(),
        id: id + 1 + at,
        parent: id,
        owner: pick(members, turn + at + 2),
        text: pick(COMMENTS, turn + at),
        time: time + (at + 1) * 20 * MINUTE,
        attached: at % 6 === 2 ? id + at : undefined,
      }),
    );
    return [post, ...comments];
  }).flat();
}
