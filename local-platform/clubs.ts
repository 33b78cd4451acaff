/*
 * Expands short entries of id, name and kind into whole spheres, deriving colour, picture and
 * members from an entry's position in its list.
 */
import { CROWD } from './crowd.ts';
import type { Sphere } from './world.ts';

const COLORS = ['#2E8B7A', '#A23B56', '#5B5AC9', '#B45309', '#4A5A6A'];

type Club = [id: string, name: string, kind?: Sphere['kind']];

/**
 * Members grow by three from club to club: 1, 4, 7 and so on, up to what the list holds, so with
 * one login each club has one. The first member is the admin, and the sixth club takes the first
 * colour again.
 */
const clubsOf = (org: number, members: string[], clubs: Club[]): Sphere[] =>
  clubs.map(([external_id, name, kind], i) => ({
    external_id,
    name,
    description: '',
    infos: '',
    color: COLORS[i % COLORS.length] ?? '',
    hasPicture: i % 3 === 0,
    org,
    kind,
    members: members.slice(0, 1 + i * 3),
    admins: members.slice(0, 1),
  }));

/** Spheres that fill the portals' directories beyond their first page. */
export const clubs = (): Sphere[] => [
  ...clubsOf(
    1,
    CROWD.map(({ login }) => login),
    [
      ['chorale', 'La chorale', 'open'],
      ['echecs', 'Échecs du jeudi'],
      ['recettes', 'Recettes d’ici et d’ailleurs', 'is_public'],
      ['conjoints', 'Conjoints et conjointes qui cherchent un emploi dans le pays d’accueil'],
      ['randonnees', 'Randonnées', 'open'],
      ['cinema', 'Ciné-club', 'is_open_to_visitors'],
    ],
  ),
  ...clubsOf(
    2,
    ['tom'],
    [
      ['sails', 'Sail repair', 'open'],
      ['forge', 'The forge'],
    ],
  ),
];
