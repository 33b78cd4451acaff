/*
 * Defines a post as the feed keeps it and makes a first set of posts from SEEDS. A comment is a
 * Post too, told apart by its parent, so both share one flat list and one run of ids. Going
 * through SEEDS in order, seedPosts numbers a post, then its comments, and works out times from
 * ages in hours, so the posts look equally recent whenever they are made.
 */
import { DAY, findSphere, HOUR, now } from '../../world.ts';
import type { Carried, Event } from '../carried/records.ts';

export type Attachment = { id: number; path: string; title: string };

/**
 * What a post carries sits directly on it, as post.event or post.task. People are given by login
 * in owner, readBy and reactions.
 */
export type Post = Carried & {
  id: number;
  sphere: string;
  /** The post that a comment answers. */
  parent?: number;
  owner: string;
  text: string;
  translation?: string;
  /**
   * In seconds, as are the times of reactions.
   */
  time: number;
  readBy: string[];
  reactions: { login: string; type: 'LIKE' | 'DISLIKE'; time: number }[];
  pictures: Attachment[];
  docs: Attachment[];
  isPrivate?: boolean;
  /** The comment that a comment replies to. */
  attached?: number;
  /** Fields of its record that differ from a plain post's. */
  more?: object;
};

type Comment = [owner: string, text: string];
/**
 * A post in short: age replaces its time and inDays the start of its event, so no fixed date is
 * needed.
 */
type Seed = {
  sphere: string;
  owner: string;
  /** In hours. */
  age: number;
  text: string;
  translation?: string;
  likes?: string[];
  picture?: string;
  event?: { name: string; place: string; inDays: number; places?: number };
  comments?: Comment[];
};

const BOOKS = [
  'Germinal',
  'La Curée',
  'Le Père Goriot',
  'Bel-Ami',
  'Thérèse Raquin',
  'La Mare au diable',
  'Le Rouge et le Noir',
  'Candide',
  'Les Lettres persanes',
  'La Princesse de Clèves',
  'Manon Lescaut',
  'Indiana',
];

/**
 * Sorted from oldest to newest, which a new entry must respect, since ids are given in this order.
 * The twelve books come first, from 360 to 30 days old, and the post after them is 10 days old.
 */
const SEEDS: Seed[] = [
  ...BOOKS.map((book, i) => ({
    sphere: 'club-de-lecture',
    owner: i % 3 ? 'paul' : 'lucie',
    age: (BOOKS.length - i) * 30 * 24,
    text: `Le livre du mois : **${book}**. Rendez-vous le dernier jeudi, comme toujours.`,
    likes: i % 2 ? ['lea'] : [],
  })),
  {
    sphere: 'accueil',
    owner: 'lea',
    age: 240,
    text: 'Le réseau a un an aujourd’hui. Nous étions douze, nous sommes trois cents. **Merci à vous.**',
    likes: ['mina', 'nora', 'kofi', 'paul'],
    picture: 'anniversaire',
    comments: [
      ['nora', 'Et dire que tout a commencé dans une cage d’escalier.'],
      ['paul', 'Bravo à toute l’équipe.'],
    ],
  },
  {
    sphere: 'logement',
    owner: 'nora',
    age: 72,
    text: 'Il nous reste quarante cartons solides, déjà pliés. À prendre chez nous avant dimanche.',
    comments: [['ines', 'Je prends ! Je passe samedi matin.']],
  },
  {
    sphere: 'workshop',
    owner: 'sam',
    age: 60,
    text: 'The band saw is back. New blade, new guard, same old noise.',
    translation: 'La scie à ruban est de retour. Nouvelle lame, nouveau capot, même vieux bruit.',
    likes: ['tom', 'lea'],
    comments: [['tom', 'Finally. My shelves have been waiting since spring.']],
  },
  {
    sphere: 'tool-library',
    owner: 'tom',
    age: 50,
    text: 'Two clamps are missing. No questions asked, just put them back.',
  },
  {
    sphere: 'club-de-lecture',
    owner: 'paul',
    age: 49,
    text: 'Ce mois-ci, **Les Misérables**. Oui, en entier. Non, le film ne compte pas.',
    likes: ['lucie'],
  },
  {
    sphere: '1-velo-pour-tous',
    owner: 'mina',
    age: 30,
    text: 'Balade le long du canal dimanche : vingt kilomètres, tout plat, goûter à mi-chemin.',
    event: { name: 'Balade le long du canal', place: 'Devant la gare', inDays: 4, places: 12 },
    likes: ['paul'],
    comments: [
      ['paul', 'J’apporte la pompe et les rustines.'],
      ['kofi', 'Et moi l’appareil photo.'],
    ],
  },
  {
    sphere: 'ecoles',
    owner: 'ines',
    age: 28,
    text: 'Les inscriptions à la cantine ferment vendredi. Le formulaire est au secrétariat, pas en ligne.',
    comments: [['nora', 'Merci, j’allais l’oublier.']],
  },
  {
    sphere: 'open-evenings',
    owner: 'tom',
    age: 26,
    text: 'Next open evening: we launch the small dinghy. Bring boots.',
    event: { name: 'Open evening', place: 'Old harbour, gate 3', inDays: 6 },
  },
  {
    sphere: 'logement',
    owner: 'ines',
    age: 20,
    text: 'Quelqu’un connaît un plombier qui rappelle ? La cuisine flotte.',
    comments: [
      ['nora', 'Le nôtre est lent mais honnête. Je t’envoie son numéro.'],
      ['kofi', 'En attendant, ferme l’arrivée sous l’évier, à droite.'],
      ['ines', 'Trouvé. On a de nouveau pied.'],
    ],
  },
  {
    sphere: 'workshop',
    owner: 'tom',
    age: 9,
    text: 'Look what the tide brought: one oar, no boat. Does it belong to anybody?',
    translation: 'Voyez ce que la marée a apporté : une rame, pas de bateau. À qui est-elle ?',
    picture: 'harbour',
    likes: ['sam'],
    comments: [['sam', 'Check the blue skiff, it goes in circles.']],
  },
  {
    sphere: 'accueil',
    owner: 'lea',
    age: 3,
    text: 'Nouveaux arrivants : le café d’accueil a lieu jeudi à 18 h. Venez comme vous êtes, avec vos questions.',
    event: { name: 'Café d’accueil', place: 'Maison du réseau', inDays: 2, places: 30 },
    likes: ['nora'],
    comments: [['mina', 'J’apporte un gâteau au sésame.']],
  },
  {
    sphere: 'ecoles',
    owner: 'nora',
    age: 2,
    text: 'Garde partagée le mercredi : il reste une place, quartier du port.',
  },
  {
    sphere: 'logement',
    owner: 'kofi',
    age: 1,
    text: 'Deux pièces lumineux à reprendre en mars, balcon plein sud, voisins charmants (c’est nous).',
    picture: 'balcon',
  },
];

/** Everybody has read what is older. */
const READ_AGE = 2 * DAY;

/**
 * The event starts at the present time of day, inDays ahead. Without places the field stays
 * undefined, which the event's record shows as null.
 */
const event = ({ inDays, ...fields }: NonNullable<Seed['event']>): Event => {
  const from = now() + inDays * DAY;
  return { ...fields, from, to: from + 2 * HOUR, answers: [] };
};

export function seedPosts(): Post[] {
  // Counts posts and comments together: the books take 1001 to 1012, the next post 1013, its two
  // comments 1014 and 1015, and the post after that 1016.
  let nextId = 1001;
  return SEEDS.flatMap((seed) => {
    const { sphere, owner, age, text, translation, likes = [], picture, comments = [] } = seed;
    // Taken before the comments are made, since they need it as their parent.
    const id = nextId++;
    const time = now() - age * HOUR;
    const { members } = findSphere(sphere);
    // The age of the post decides for its comments too: at 49 hours all members have read them, at
    // 30 hours just the author of each. The comparison is strict, so a post of exactly 48 hours is
    // still unread by the others.
    const readers = (author: string) => (age * HOUR > READ_AGE ? [...members] : [author]);
    // Likes come half an hour after the post, so a seed with likes has to be older than that.
    const post: Post = {
      id,
      sphere,
      owner,
      text,
      translation,
      time,
      readBy: readers(owner),
      reactions: likes.map((login) => ({ login, type: 'LIKE', time: time + HOUR / 2 })),
      pictures: picture ? [{ id, path: `/pictures/places/${picture}.png`, title: picture }] : [],
      docs: [],
      event: seed.event && event(seed.event),
    };
    // Comments follow a quarter of an hour apart, so the third comes 45 minutes after the post.
    // With more than four for each hour of age, the last ones would lie in the future.
    const answers = comments.map(
      ([author, words], i): Post => ({
        id: nextId++,
        sphere,
        parent: id,
        owner: author,
        text: words,
        time: time + (i + 1) * (HOUR / 4),
        readBy: readers(author),
        reactions: [],
        pictures: [],
        docs: [],
      }),
    );
    return [post, ...answers];
  });
}
