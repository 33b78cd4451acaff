/*
 * Gives a few people a fixed number of badges and serves them in pages. The list is rebuilt from
 * the login on each call, so its order holds from one page to the next.
 */
import type { Routes } from '../../call.ts';

const NAMES = [
  'Bienvenue',
  'Bon conseil',
  'Belle plume',
  'Coup de main',
  'Photographe',
  'Grand voyageur',
  'Esprit d’équipe',
];
const EARNED = new Map([
  ['ines', 7],
  ['lea', 2],
  ['kofi', 45],
]);
const PAGE = 20;

/**
 * Past the seven names the position names the badge: index 7 gives `Photo du mois n° 8`. A login
 * without an entry has no badges.
 */
export const badgesOf = (login: string) =>
  Array.from({ length: EARNED.get(login) ?? 0 }, (_, index) => ({
    id: index + 1,
    name: NAMES[index] ?? `Photo du mois n° ${index + 1}`,
    img: `/pictures/badges/${index + 1}.png`,
  }));

export const badgeRoutes: Routes = {
  /** `lastId` is a position in the list. */
  'GET /badge/list': ({ query }) => {
    const all = badgesOf((query.filters as { login?: string } | undefined)?.login ?? '');
    // With 45 badges and a `lastId` of 40, the slice holds 5 and the answer's `lastId` is 45,
    // equal to the total: the list has ended.
    const start = Number(query.lastId ?? 0);
    const badges = all.slice(start, start + PAGE);
    return { badges, pagination: { total: all.length, lastId: start + badges.length } };
  },
};
