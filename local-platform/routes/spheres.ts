/*
 * Answers requests about spheres: reading one, joining or leaving it, and naming administrators.
 * Handlers that show a sphere's record, options, members or administrators fetch it through
 * findReadable, which refuses outsiders before anything is built; those that change membership use
 * findSphere and make their own checks. They work on the live lists of the world, so a change made
 * by one request is what the next one reads. Both ways of joining directly end in joinSphere,
 * which also tells the members.
 */
import { type QueryValue, type Routes, refuse } from '../call.ts';
import { publishToPeople } from '../live.ts';
import {
  addOnce,
  DARK_FORMS,
  findOrganization,
  findPerson,
  findSphere,
  type Person,
  remove,
  type Sphere,
} from '../world.ts';
import { askToJoin } from './joinRequests.ts';
import { shortRecord } from './profiles.ts';
import { rolesOf } from './roles.ts';

/**
 * The record depends on who asks: in a restricted sphere a plain member gets `write_access:
 * false`, an administrator among the members true. A light colour such as '#F2D94E' gets '#7A6A10'
 * as its dark form and sets `color_hexa_ligth`; '#1B6E8C' isn't in DARK_FORMS and stands for
 * itself.
 */
export function sphereRecord(sphere: Sphere, me: Person) {
  const { external_id, name, description, color, org, kind, family, members, admins } = sphere;
  // findOrganization refuses what it can't find, so a sphere without `org` must not reach it.
  const organization = org === undefined ? undefined : findOrganization(org);
  const isAdmin = admins.includes(me.login);
  return {
    external_id,
    name,
    description,
    image: sphere.image ?? (sphere.hasPicture ? `/pictures/spheres/${external_id}.png` : ''),
    color_hexa: color,
    color_hexa_lighten: color,
    color_hexa_darken: DARK_FORMS[color] ?? color,
    color_hexa_ligth: color in DARK_FORMS,
    color_hexa_white: false,
    in_staff: isAdmin,
    write_access: members.includes(me.login) && (isAdmin || !sphere.isRestricted),
    max_file_size: 20,
    org_id: org ?? null,
    org: organization ? { id: organization.id, name: organization.name } : null,
    has_org: organization !== undefined,
    communication: kind === 'communication',
    is_public: kind === 'is_public',
    is_global: kind === 'is_global',
    open: kind === 'open',
    is_open_to_visitors: kind === 'is_open_to_visitors',
    family: family ?? null,
  };
}

/** Members read a sphere; a public one is read by anybody. */
export function findReadable(externalId: string, me: Person) {
  const sphere = findSphere(externalId);
  if (sphere.kind !== 'is_public' && !sphere.members.includes(me.login)) {
    refuse('error-no-permission');
  }
  return sphere;
}

export function joinSphere(sphere: Sphere, login: string) {
  if (sphere.members.includes(login)) return;
  // The newcomer is added first, so the list that is told includes them.
  sphere.members.push(login);
  publishToPeople(sphere.members, 'addMember', { externalId: sphere.external_id, owner: login });
}

const rights = ({ members, admins }: Sphere, login: string) =>
  [
    members.includes(login) && 'MEMBER',
    admins.includes(login) && 'ADMIN',
    admins.includes(login) && 'STAFFER',
  ].filter(Boolean);

/**
 * Takes the sphere first and returns the function that `map` calls for each login. The logins must
 * all belong to people, since findPerson refuses otherwise and the whole page fails with it.
 */
const memberRecord = (sphere: Sphere) => (login: string) => {
  const person = findPerson(login);
  const { avatar, firstname, lastname } = person;
  const organization = sphere.org ? findOrganization(sphere.org) : undefined;
  const isManager = organization?.managers.includes(login);
  return {
    avatar,
    login,
    firstname,
    lastname,
    macaron_role: (organization && rolesOf(person, organization)[0]) ?? null,
    rights: { sphere: rights(sphere, login), organization: [isManager ? 'MANAGER' : 'MEMBER'] },
  };
};

/**
 * The sphere's own options come last and replace a default entry whole, so `BOX: { enabled: false
 * }` in a sphere wins over the default.
 */
const options = ({ isRestricted = false, org, options: own }: Sphere) => ({
  SHOW_HISTORY: { enabled: true },
  EVERYONE_CAN_INVITE: { enabled: false },
  ALLOW_VISITORS: { enabled: org !== undefined },
  RESTRICTED: { enabled: isRestricted },
  RESTRICTED_STAFF: { enabled: false },
  SHOW_LIST_MEMBERS: { enabled: true },
  AGENDA: { enabled: true },
  BOX: { enabled: true },
  ...own,
});

const DEFAULT_PAGE = 25;

/**
 * Pages count from 1: page 3 with a limit of 10 starts at (3 - 1) * 10 = 20 and takes items 20 to
 * 29. Beyond the end of the list the page is empty.
 */
const pageOf = <Item>(list: Item[], { page, limit }: Record<string, QueryValue>) => {
  const size = Number(limit ?? DEFAULT_PAGE);
  const start = (Number(page ?? 1) - 1) * size;
  return list.slice(start, start + size);
};

export const sphereRoutes: Routes = {
  'GET /spheres/:id': ({ me, params }) => sphereRecord(findReadable(params.id ?? '', me), me),
  'GET /v1.1/spheres/:id': ({ me, params }) => {
    const sphere = findReadable(params.id ?? '', me);
    return { ...sphereRecord(sphere, me), infos: sphere.infos };
  },

  'POST /me/spheres/:id/rights': ({ me, params }) => ({
    default: rights(findSphere(params.id ?? ''), me.login),
  }),

  'GET /sphere/getOptions': ({ me, query }) => options(findReadable(String(query.external_id), me)),

  'GET /spheres/:id/members': ({ me, params, query }) => {
    const sphere = findReadable(params.id ?? '', me);
    return {
      data: pageOf(sphere.members, query).map(memberRecord(sphere)),
      pagination: { total: sphere.members.length },
    };
  },

  'GET /spheres/:id/admins': ({ me, params }) => {
    const { admins } = findReadable(params.id ?? '', me);
    return { data: admins.map((login) => shortRecord(findPerson(login))) };
  },

  /** An open sphere takes anybody; the others answer requests. */
  'POST /spheres/:id/join': ({ me, params }) => {
    const sphere = findSphere(params.id ?? '');
    // A sphere without a kind refuses newcomers here. Somebody who is a member already gets
    // through, and joinSphere then changes nothing.
    if (!sphere.kind && !sphere.members.includes(me.login)) refuse('error-no-permission');
    joinSphere(sphere, me.login);
  },

  'POST /sphere/addMember': ({ me, body }) => {
    const sphere = findSphere((body as { sphere_id: string }).sphere_id);
    if (sphere.kind !== 'is_public') refuse('error-no-permission');
    joinSphere(sphere, me.login);
  },

  'POST /spheres/:id/requests': ({ me, params }) =>
    askToJoin(me.login, { sphere: findSphere(params.id ?? '').external_id }),

  'POST /sphere/leave_shared_sphere': ({ me, body }) => {
    const { members, admins } = findSphere((body as { sphere_id: string }).sphere_id);
    // Checked before either removal, so that a refusal leaves both lists as they were. With a
    // second administrator, the first may go.
    if (admins.length === 1 && admins[0] === me.login) refuse('need_new_admin');
    remove(members, me.login);
    remove(admins, me.login);
  },

  'POST /sphere/add_user_group': ({ me, body }) => {
    const ADMIN = 1;
    const { sphere_id, type, logins } = body as { sphere_id: string; type: number; logins: string };
    const { admins, members } = findSphere(sphere_id);
    if (!admins.includes(me.login)) refuse('error-no-permission');
    // Logins that aren't members are passed over without a refusal, and addOnce keeps a second
    // promotion from doubling a login.
    for (const login of logins.split(',')) {
      if (Number(type) === ADMIN && members.includes(login)) addOnce(admins, login);
    }
  },
};
