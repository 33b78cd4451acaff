/*
 * Describes organizations to the person who asks and handles joining, leaving, naming managers and
 * listing a federation. Members and managers are lists of logins that the handlers change in
 * place, and a record is computed anew from them on each request, so its rights and member type
 * suit the asker. The tree exists only as a `parent` id on the child; children are found by a
 * search. Joining and leaving also reach into the organization's spheres.
 */
import { type Routes, refuse } from '../call.ts';
import {
  addOnce,
  DARK_FORMS,
  findOrganization,
  findPerson,
  type Organization,
  type Person,
  remove,
  world,
} from '../world.ts';
import { askToJoin } from './joinRequests.ts';
import { shortRecord } from './profiles.ts';
import { joinSphere } from './spheres.ts';

const MEMBER = 1;
const VISITOR = 2;

const logo = (organization: Organization) =>
  organization.logo ?? `/pictures/organizations/${organization.id}.png`;

/**
 * The flag selects the one list that is consulted: the members when it is set, otherwise the
 * managers alone.
 */
export const canCreateSpheres = (
  { letsMembersCreate, members, managers }: Organization,
  me: Person,
) => (letsMembersCreate ? members : managers).includes(me.login);

export const organizationRecord = (organization: Organization, me: Person) => {
  const { id, uuid, name, description, color, parent, members, managers, options } = organization;
  // A color counts as light exactly when DARK_FORMS has an entry for it; that entry then serves as
  // both the darker form and the link color. Any other color stands for itself in both places.
  return {
    id,
    uuid,
    name,
    description,
    logo: logo(organization),
    color,
    color_is_light: color in DARK_FORMS,
    color_hexa_darken: DARK_FORMS[color] ?? color,
    color_hexa_links: DARK_FORMS[color] ?? color,
    banners: { portal: organization.isBare ? null : `/pictures/places/${id}.png` },
    nb_of_members: members.length,
    admins: managers.map((login) => shortRecord(findPerson(login))),
    admin: managers.includes(me.login),
    type_member: members.includes(me.login) ? MEMBER : VISITOR,
    right_create_sphere: canCreateSpheres(organization, me),
    options,
    parent_id: parent ?? null,
    has_parent: parent !== undefined,
    children_id_name: childrenOf(id).map((child) => ({ id: child.id, name: child.name })),
  };
};

/**
 * Finds direct children only, not their children in turn. The comparison is strict, so an id taken
 * from a path has to become a number first: the text `3` would match no parent.
 */
const childrenOf = (id: number) => world.organizations.filter(({ parent }) => parent === id);

const federationRecord = (organization: Organization) => ({
  id: organization.id,
  uuid: organization.uuid,
  name: organization.name,
  logo: logo(organization),
  color: organization.color,
});

/** Whoever enters an organization also enters the sphere that speaks to all its members. */
export function joinOrganization(organization: Organization, login: string) {
  addOnce(organization.members, login);
  for (const sphere of world.spheres) {
    // Other kinds of spheres are left alone; entering the organization gives no membership in
    // them.
    if (sphere.org === organization.id && sphere.kind === 'communication')
      joinSphere(sphere, login);
  }
}

export const organizationRoutes: Routes = {
  'GET /organizations/:id': ({ me, params }) =>
    organizationRecord(findOrganization(params.id ?? ''), me),

  'POST /organizations/:id/join': ({ me, params }) => {
    const organization = findOrganization(params.id ?? '');
    // A closed organization still lets its members through, and for them the call enters the
    // communication spheres again.
    if (!organization.isOpen && !organization.members.includes(me.login)) {
      refuse('error-no-permission');
    }
    joinOrganization(organization, me.login);
  },

  'POST /organizations/:id/requests': ({ me, params }) =>
    askToJoin(me.login, { org: findOrganization(params.id ?? '').id }),

  'PUT /organizations/:id/leave': ({ me, params }) => {
    const { id, members, managers } = findOrganization(params.id ?? '');
    // The last manager has to name another through `/org/set_admin` before leaving, or nobody
    // could manage the organization. With two managers either one may go.
    if (managers.length === 1 && managers[0] === me.login) refuse('org-leave-is-last-admin');
    remove(members, me.login);
    remove(managers, me.login);
    // Membership in the organization's spheres ends with membership in the organization. Spheres
    // elsewhere, or outside any organization, keep the person.
    for (const sphere of world.spheres) {
      if (sphere.org === id) remove(sphere.members, me.login);
    }
  },

  'POST /org/set_admin': ({ me, body }) => {
    const { org_id, login } = body as { org_id: number; login: string };
    const { managers, members } = findOrganization(org_id);
    // The right is tested before the membership, so someone who is not a manager does not learn
    // from the refusal whether a login belongs to the organization.
    if (!managers.includes(me.login)) refuse('error-no-permission');
    if (!members.includes(login)) refuse('error-doesnt-exist');
    addOnce(managers, login);
  },

  /** The federation's own organization comes first. */
  'GET /federations/:id/organizations': ({ params }) => {
    const top = findOrganization(params.id ?? '');
    return [top, ...childrenOf(top.id)].map(federationRecord);
  },

  'GET /federations/:id/map': ({ params }) => ({
    siblings: [],
    children: childrenOf(Number(params.id)).map(federationRecord),
  }),
};
