/*
 * Answers what the home screen asks for: the person's spheres by organization or by latest
 * activity, the unread counts and the open invitations. Everything starts from the spheres that
 * have the person as a member; the records and counts come from the other route modules.
 */
import type { Routes } from '../call.ts';
import { type Person, type Sphere, world } from '../world.ts';
import { countNews, lastPostTime } from './feed/posts.ts';
import { countPending } from './invitations.ts';
import { organizationRecord } from './organizations.ts';
import { sphereRecord } from './spheres.ts';

const spheresOf = ({ login }: Person) =>
  world.spheres.filter(({ members }) => members.includes(login));

/** The home's blocks: the person's organizations, then the spheres outside any. */
function categories(me: Person) {
  const spheres = spheresOf(me);
  const records = (isInside: (sphere: Sphere) => boolean) =>
    spheres.filter(isInside).map((sphere) => sphereRecord(sphere, me));
  const organizations = world.organizations.filter(({ members }) => members.includes(me.login));
  // Only spheres without an organization. Their block is left out when there are none, whereas an
  // organization keeps its block even with no spheres.
  const isolated = records(({ org }) => org === undefined);
  return [
    ...organizations.map((organization) => ({
      ...organizationRecord(organization, me),
      spheres: records(({ org }) => org === organization.id),
    })),
    ...(isolated.length ? [{ spheres: isolated }] : []),
  ];
}

/**
 * The sort by activity works in place, which leaves the world's own order alone because spheresOf
 * returns a new array each time.
 */
export const homeRoutes: Routes = {
  'GET /person/getSpheres': ({ me }) => ({ categories: categories(me) }),

  'GET /sphere/lastActive': ({ me }) =>
    spheresOf(me)
      .sort((a, b) => lastPostTime(b) - lastPostTime(a))
      .map((sphere) => sphereRecord(sphere, me)),

  'GET /person/howManyNews': ({ me }) => {
    const news = Object.fromEntries(
      spheresOf(me).map((sphere) => [sphere.external_id, countNews(sphere, me)]),
    );
    // Counts of 2 and 3 give a total of 5; somebody without spheres gets 0.
    return { news, total: Object.values(news).reduce((total, count) => total + count, 0) };
  },

  /** Type 1 counts the invitations that wait for an answer. */
  'GET /person/getFlags': ({ me }) => ({ flags: [{ type: 1, total: countPending(me.login) }] }),
};
