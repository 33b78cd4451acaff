/*
 * Suggests people and groups while somebody types a mention. Both routes go through findReadable
 * for the sphere and compare names after passing both sides through plain.
 */
import type { Routes } from '../call.ts';
import { findPerson, plain } from '../world.ts';
import { findReadable } from './spheres.ts';

/** Every sphere has the same groups. */
const GROUPS = ['admins', 'staff', 'Nouveaux arrivants'];

/** Whom a text may mention. */
export const mentionRoutes: Routes = {
  'POST /elasticsearch/get_persons': ({ me, body }) => {
    const { query, spheres_id } = body as { query: string; spheres_id: string[] };
    const beginning = plain(query.replace('@', ''));
    // Only the first sphere of the list is searched.
    const people = findReadable(spheres_id[0] ?? '', me).members.map(findPerson);
    // The beginning of the login, first name or last name has to match. In the answer `sname`
    // carries the first name and `fname` the last name.
    const hits = people
      .filter(({ login, firstname, lastname }) =>
        [login, firstname, lastname].some((name) => plain(name).startsWith(beginning)),
      )
      .map(({ login, firstname, lastname, avatar }) => ({
        login,
        sname: firstname,
        fname: lastname,
        profile: { default: { avatar }, sphere: {} },
      }));
    return { hits };
  },

  'GET /spheres/:id/groups/search': ({ me, params, query }) => {
    // Called for its check alone, as the groups do not depend on the sphere.
    findReadable(params.id ?? '', me);
    // Unlike people, groups match anywhere in the name.
    const piece = plain(String(query.name_like ?? ''));
    return {
      groups: GROUPS.filter((name) => plain(name).includes(piece)).map((name) => ({ name })),
    };
  },
};
