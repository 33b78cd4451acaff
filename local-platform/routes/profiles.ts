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
} from '../world.ts';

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

type Context = { sphere?: Sphere; organization?: Organization };

function profile(person: Person, me: Person, { sphere, organization }: Context = {}) {
  const isAdmin = sphere?.admins.includes(person.login) ?? false;
  return {
    person: {
      ...shortRecord(person),
      external_id: person.external_id,
      bio: person.bio,
      verified: organization?.managers.includes(person.login) ?? false,
    },
    avatar: person.avatar,
    roles: [],
    bio_original: person.bio,
    improved: [],
    profile_detail_show: false,
    custom_fields: [],
    nb_trunies: 0,
    badge: false,
    is_me: person === me,
    is_in_this_sphere: sphere?.members.includes(person.login) ?? false,
    'org-admin': organization?.managers.includes(person.login) ?? false,
    'sphere-admin': isAdmin,
    'sphere-staff': isAdmin,
    can_invite: isAdmin,
  };
}

export const profileRoutes: Routes = {
  'GET /person/getMiniProfile': ({ me, query }) =>
    profile(query.login ? findPerson(String(query.login)) : me, me),

  'GET /profiles/:login': ({ me, params }) => profile(findPerson(params.login ?? ''), me),
  'GET /profiles/:login/spheres/:sphere': ({ me, params }) =>
    profile(findPerson(params.login ?? ''), me, { sphere: findSphere(params.sphere ?? '') }),
  'GET /profiles/:login/organizations/:organization': ({ me, params }) =>
    profile(findPerson(params.login ?? ''), me, {
      organization: findOrganization(params.organization ?? ''),
    }),

  'GET /v1.1/profiles/:person': ({ me, params }) =>
    profile(findPersonById(params.person ?? ''), me),
  'GET /persons/:person/spheres/:sphere/profiles': ({ me, params }) =>
    profile(findPersonById(params.person ?? ''), me, { sphere: findSphere(params.sphere ?? '') }),
  'GET /persons/:person/organizations/:organization/profiles': ({ me, params }) =>
    profile(findPersonById(params.person ?? ''), me, {
      organization: findOrganization(params.organization ?? ''),
    }),

  'POST /person/report': () => true,
};
