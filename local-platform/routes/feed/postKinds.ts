/*
 * Makes a feed whose posts differ in what they show: pictures, files, a translation, a hidden
 * author, an article, or a text in double brackets. The list runs newest first and holds just the
 * fields that set a post apart; seedKinds fills in the rest, derives id and time from the place in
 * the list and returns the posts oldest first. Fields under more stay apart from the post's own,
 * so an anonymous post keeps its author in owner while more.owner holds a blank login.
 */
import { DAY, findSphere, HOUR, now } from '../../world.ts';
import type { Post } from './postSeed.ts';

/**
 * An owner and a text are required, and other fields of Post may be given as they are. The likes
 * and dislikes are lists of logins, which seedKinds turns into reactions.
 */
type Kind = Partial<Post> &
  Pick<Post, 'owner' | 'text'> & { likes?: string[]; dislikes?: string[] };

const SPHERE = 'lisbonne';
/**
 * The last entry of the list gets this id, however long the list is. The reminders and the link to
 * a message point to it, so a new kind belongs above that entry, or they lead to the new one
 * instead.
 */
const FIRST_ID = 5001;
const SELF_DESTRUCT = 8;

/**
 * Ids count from 1 within one post, so pictures of two posts may have the same id. The three paths
 * name the same file.
 */
const pictures = (...names: string[]) =>
  names.map((name, at) => {
    const path = `/pictures/places/${name}.png`;
    return { id: at + 1, path, medium: path, large: path, title: name };
  });

/** What the platform writes by itself bears the organization's emblem. */
const automatic = (text: string, more: object = {}): Kind => ({
  owner: 'rosa',
  text,
  more: { anonymous: true, owner: { login: '', img: '/pictures/organizations/1.png' }, ...more },
});

/** Newest first, as the feed shows them. */
const kinds = (): Kind[] => [
  {
    owner: 'kofi',
    text: 'Un balcon plein sud se libère à Graça. @nora, tu fais visiter samedi ?',
    pictures: pictures('balcon', 'salon'),
    likes: ['nora', 'mina', 'lucie'],
    dislikes: ['paul'],
  },
  {
    owner: 'nora',
    text: 'Le guide des quartiers est à jour, avec les loyers moyens : {origin}/pages/lisbon',
    likes: ['lea', 'kofi', 'mina', 'lucie', 'paul', 'sam', 'ines'],
  },
  {
    owner: 'lucie',
    text: 'Le bail signé et l’état des lieux. À garder entre nous jusqu’à lundi.',
    isPrivate: true,
    docs: [
      {
        id: 1,
        path: '/file/whole/Bail.pdf',
        title: 'Bail signé, rua das Flores 14, deuxième étage.pdf',
      },
      { id: 2, path: '/file/slow/Etat-des-lieux.docx', title: 'État des lieux.docx' },
    ],
  },
  {
    owner: 'sam',
    text: 'We have a van until Sunday. Who needs a sofa moved?',
    translation: 'Nous avons une camionnette jusqu’à dimanche. Qui a un canapé à déplacer ?',
    likes: ['ines', 'kofi', 'nora'],
    more: { style: 'ws-style-question' },
  },
  {
    owner: 'ines',
    text: 'Clés trouvées au deuxième étage, je les laisse au gardien.',
    more: { anonymous: true, anonymous_type: 1, owner: { login: '', img: '' } },
  },
  {
    owner: 'ines',
    text: 'Visite faite ce matin : lumineux, calme, et la cuisine est neuve.',
    pictures: pictures('cuisine', 'salon', 'rue', 'jardin', 'cave'),
    likes: ['nora', 'kofi'],
  },
  {
    owner: 'mina',
    text: 'La vue, au petit déjeuner.',
    pictures: pictures('tage'),
    likes: ['paul'],
  },
  {
    ...automatic('[[welcome:hugo:Hugo Lefèvre]]'),
    pictures: [{ id: 1, path: '/pictures/people/hugo.png', title: '' }],
  },
  automatic('[[box_file_added|lucie|Plan des cartons.pdf|12|Vivre à Lisbonne]]', {
    options: { [SELF_DESTRUCT]: 6 * DAY },
  }),
  automatic(
    `[[event_reminder::@lea @nora:::Pique-nique à Belém:::${now() + DAY}:::${SPHERE}:::${FIRST_ID}]]`,
  ),
  automatic(`[[task_reminder::@kofi:::Rendre les clés:::${SPHERE}:::${FIRST_ID}]]`),
  {
    owner: 'lucie',
    text: 'À relire avant de rendre les clés.',
    likes: ['nora', 'mina'],
    more: {
      article: {
        id: 302,
        layout: 1,
        title: 'Préparer son départ',
        content:
          '<p>Trois mois avant : prévenir le <b>propriétaire</b>, réserver le camion, trier.</p>',
        thumbnail: '/pictures/places/valise.png',
      },
    },
  },
  {
    owner: 'lea',
    text: 'Visite groupée des écoles : rendez-vous devant la gare.',
    more: { scheduled_at: now() + DAY },
  },
  {
    owner: 'nora',
    text: '## Le marché du samedi\n\nOn y trouve **tout**, et _presque_ pas cher :\n\n- des sardines\n- du fromage d’Azeitão\n- ~~des places de parking~~\n\n> Venez avant dix heures.\n\nCode du portail : `1755`. Voir aussi [la page du marché]({origin}/pages/plain) :smile:',
    more: { links_disabled: ['{origin}/pages/plain'] },
  },
  {
    owner: 'lea',
    text: '@@parents le consulat ferme lundi. @@role-Accueil des familles prend les urgences ; suivi dans NIV-42.',
    more: { style: 'ws-style-important', dislike_disabled: true },
  },
  {
    owner: 'kofi',
    text: 'Le tram 28, de bout en bout : https://www.youtube.com/watch?v=tram28lisbo',
  },
  { owner: 'kofi', text: '', pictures: pictures('alfama', 'belem', 'chiado') },
  {
    owner: 'mina',
    text: 'Quatre saisons depuis la même fenêtre.',
    pictures: pictures('printemps', 'ete', 'automne', 'hiver'),
    more: { style: 'ws-style-love' },
  },
  {
    owner: 'paul',
    text: 'La visite en vidéo, pour ceux qui sont encore loin.',
    docs: [{ id: 1, path: '/file/whole/Visite.mp4', title: 'Visite.mp4' }],
  },
  {
    owner: 'paul',
    text: 'Question naïve : faut-il vraiment un garant portugais ?',
    more: { anonymous: true, owner: { login: '', img: '' } },
  },
  {
    owner: 'rosa',
    text: 'Grève du métro jeudi, de 6 h à 10 h.',
    more: { flow: { name: 'Infos transports' }, dislike_disabled: null },
  },
  { owner: 'nora', text: `Tout est expliqué ici : {origin}/sphere/${SPHERE}/message/${FIRST_ID}` },
  { owner: 'lea', text: 'Cette sphère rassemble tout ce qui aide à vivre à Lisbonne.' },
];

/** One post of each kind that a feed can show. */
export function seedKinds(): Post[] {
  // Copied for each post below, so that marking one as read leaves the others and the sphere
  // alone.
  const { members } = findSphere(SPHERE);
  // The likes and dislikes are taken out here so that the spread of kind does not bring them into
  // the post. That spread comes last, so that a kind's own pictures and docs replace the empty
  // lists.
  return kinds()
    .map(({ likes = [], dislikes = [], ...kind }, place, all): Post => {
      // The first kind is 3 days old, and each next one 5 hours older.
      const time = now() - 3 * DAY - place * 5 * HOUR;
      // Ids rise as posts get newer: with 23 kinds, the first gets 5023 and the last 5001. Likes
      // and dislikes are joined in one list, a minute apart, and the place gives the type: after 3
      // likes, place 3 is a DISLIKE.
      return {
        id: FIRST_ID + all.length - 1 - place,
        sphere: SPHERE,
        time,
        readBy: [...members],
        reactions: [...likes, ...dislikes].map((login, at) => ({
          login,
          type: at < likes.length ? 'LIKE' : 'DISLIKE',
          time: time + at * 60,
        })),
        pictures: [],
        docs: [],
        ...kind,
      };
    })
    .reverse();
}
