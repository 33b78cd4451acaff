/*
 * Describes people to the app, either in the few fields of shortRecord, which other routes use for
 * authors, or as a full profile. The full one depends on who is asking and on the sphere or
 * organization in which the person is seen. The routes turn the path into a person and such a
 * context, and profile does the rest; for one's own login, two of them answer with readOwn
 * instead.
 */
import type { Routes } from '../call.ts';
import {
  findOrganization,
  findPerson,
  findPersonById,
  findSphere,
  fullName,
  type Organization,
  type Person,
  type Sphere,
  world,
} from '../world.ts';
import { badgesOf } from './people/badges.ts';
import { readOwn } from './people/ownProfiles.ts';
import { shownOf } from './people/shown.ts';
import { rolesOf } from './roles.ts';

/** The author of a post, a host, an administrator: somebody in a few fields. */
export const shortRecord = (person: Person) => ({
  login: person.login,
  avatar: person.avatar,
  img: person.avatar,
  complete_name: fullName(person),
  fullname: fullName(person),
  // The app reads the first name here and the last name in `fname`.
  sname: person.firstname,
  fname: person.lastname,
});

/**
 * Both are optional, and with neither the public profile is built.
 */
type Context = { sphere?: Sphere; organization?: Organization };

/**
 * Fields from `shown` can replace those written before them, but not the badge and the flags that
 * follow. `is_me` compares the objects themselves, so both people must come from the same store.
 */
function profile(person: Person, me: Person, { sphere, organization }: Context = {}) {
  // Outside a sphere this is false, and with it the staff and invitation flags.
  const isAdmin = sphere?.admins.includes(person.login) ?? false;
  // An organization given directly comes before the one the sphere belongs to. A sphere without an
  // organization leaves this undefined, hence no roles and no `org-admin`.
  const home = organization ?? (sphere?.org ? findOrganization(sphere.org) : undefined);
  // The sphere itself counts only when there is no organization behind it. The bio is taken out
  // because it is sent twice: in `person` without its ** marks, and unchanged as `bio_original`.
  const { avatar, bio, ...shown } = shownOf(person, me, home ?? sphere);
  return {
    person: {
      ...shortRecord(person),
      external_id: person.external_id,
      bio: String(bio).replaceAll('**', ''),
      verified: world.organizations.some(({ managers }) => managers.includes(person.login)),
    },
    avatar,
    roles: home ? rolesOf(person, home) : [],
    bio_original: bio,
    ...shown,
    badge: badgesOf(person.login).length > 0,
    is_me: person === me,
    is_in_this_sphere: sphere?.members.includes(person.login) ?? false,
    'org-admin': home?.managers.includes(person.login) ?? false,
    'sphere-admin': isAdmin,
    'sphere-staff': isAdmin,
    can_invite: isAdmin,
  };
}

/**
 * The mini profile falls back to the caller's own when no login is given.
 */
export const profileRoutes: Routes = {
  'GET /person/getMiniProfile': ({ me, query }) =>
    profile(query.login ? findPerson(String(query.login)) : me, me),

  'GET /profiles/:login': ({ me, params }) => profile(findPerson(params.login ?? ''), me),
  /** Without a sphere's id, the public profile. */
  'GET /profiles/:login/spheres/:sphere': ({ me, params }) =>
    profile(
      findPerson(params.login ?? ''),
      me,
      params.sphere ? { sphere: findSphere(params.sphere) } : {},
    ),
  'GET /profiles/:login/organizations/:organization': ({ me, params }) =>
    profile(findPerson(params.login ?? ''), me, {
      organization: findOrganization(params.organization ?? ''),
    }),

  'GET /v1.1/profiles/:person': ({ me, params }) =>
    profile(findPersonById(params.person ?? ''), me),

  // By login these two give one's own profile with its fields, by external id anybody's short one.
  'GET /persons/:person/spheres/:sphere/profiles': ({ me, params }) => {
    const sphere = findSphere(params.sphere ?? '');
    // Only the caller's own login is understood here; anything else is looked up as an external
    // id.
    if (params.person === me.login) return readOwn(me, sphere);
    return profile(findPersonById(params.person ?? ''), me, { sphere });
  },
  'GET /persons/:person/organizations/:organization/profiles': ({ me, params }) => {
    const organization = findOrganization(params.organization ?? '');
    // The same split as for spheres, with the organization as the context.
    if (params.person === me.login) return readOwn(me, organization);
    return profile(findPersonById(params.person ?? ''), me, { organization });
  },

  'POST /person/report': () => true,
};
