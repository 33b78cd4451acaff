/*
 * Creates organizations and spheres in the shared world and offers a fixed list of network types
 * with spheres to start from. A lone sphere goes through createSphere, which tests its fields, the
 * limit and the name before addSphere stores it. A new organization tests its whole list of
 * spheres first and then calls addSphere directly, so that a refusal leaves nothing half created.
 * Both paths number what they create from the same counters.
 */
import { type Routes, refuse } from '../call.ts';
import { findOrganization, type Person, type Sphere, seeded, world } from '../world.ts';
import { canCreateSpheres, organizationRecord } from './organizations.ts';
import { sphereRecord } from './spheres.ts';

/** In one organization, and outside any for one person. */
const MAX_SPHERES = 20;

const SUGGESTED_COLORS = ['#267ff1', '#f2840b', '#5b5ac9'];

/**
 * Names and colors are paired by position, so a list may not be longer than SUGGESTED_COLORS: a
 * fourth name would have no color.
 */
const usage = (external_id: string, ...names: string[]) => ({
  external_id,
  suggested_spheres: names.map((name, index) => ({ name, color: SUGGESTED_COLORS[index] })),
});

const NETWORK_TYPES = {
  usages: [
    usage('SCHOOL', 'teachers', 'classroom-a', 'classroom-b'),
    usage('DEFAULT'),
    usage('ENTERPRISE', 'directorate', 'workforce', 'project'),
    usage('ASSOCIATION', 'adherents', 'culture'),
    usage('CLUB', 'sport'),
    usage('PRIVATE'),
  ],
  sizes: ['SMALL', 'MEDIUM', 'LARGE', 'XLARGE'],
};

/**
 * Both counters are raised before use: from zero, the first sphere is `created-1` and the first
 * organization gets the id 1001.
 */
const created = seeded(() => ({ spheres: 0, organizations: 0 }));

type AskedSphere = {
  name: string;
  color: string;
  description?: string;
  public?: boolean;
  global?: boolean;
  /** 1: new members read what was written before them. */
  options?: { 1?: boolean };
};

const isSameName = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/**
 * The pattern takes lowercase digits only: `#267ff1` passes, `#267FF1` is refused. A missing color
 * is tested as an empty text and refused too.
 */
function check({ name, color }: { name?: string; color?: string }) {
  if (!name || name.length > 50 || !/^#[\da-f]{6}$/.test(color ?? '')) refuse('error-arg-missing');
}

/**
 * Tests nothing itself, so callers check fields, limit and name beforehand. If a sphere is asked
 * to be both public and global, the later spread wins and its kind is `is_global`. History is on
 * unless option 1 is sent as false.
 */
function addSphere(asked: AskedSphere, me: Person, org?: number) {
  const sphere: Sphere = {
    external_id: `created-${++created.spheres}`,
    name: asked.name,
    description: asked.description ?? '',
    infos: '',
    color: asked.color,
    hasPicture: false,
    org,
    ...(asked.public && { kind: 'is_public' }),
    ...(asked.global && { kind: 'is_global' }),
    members: [me.login],
    admins: [me.login],
    options: { SHOW_HISTORY: { enabled: asked.options?.[1] ?? true } },
  };
  world.spheres.push(sphere);
  return sphereRecord(sphere, me);
}

function createSphere(asked: AskedSphere, me: Person, org?: number) {
  check(asked);
  // Inside an organization the limit and the names are shared by all its spheres, whoever made
  // them. Outside any, `org` is undefined on both sides and only the spheres that this person
  // administers count.
  const neighbours = world.spheres.filter(
    (sphere) => sphere.org === org && (org !== undefined || sphere.admins.includes(me.login)),
  );
  if (neighbours.length >= MAX_SPHERES) refuse('sphere-max-limit');
  // This refusal comes in the place of the result.
  if (neighbours.some(({ name }) => isSameName(name, asked.name))) {
    return { code: 1, message: 'sphere-exists' };
  }
  return addSphere(asked, me, org);
}

export const networkRoutes: Routes = {
  'POST /networks/types': () => NETWORK_TYPES,

  'POST /spheres': ({ me, body }) => createSphere(body as AskedSphere, me),

  'POST /organizations/:id/spheres': ({ me, params, body }) => {
    const asked = body as AskedSphere;
    const organization = findOrganization(params.id ?? '');
    // An option that was never set counts as permission; only an explicit false reserves public
    // spheres for managers.
    const mayBePublic =
      organization.options[85] !== false || organization.managers.includes(me.login);
    if (!canCreateSpheres(organization, me) || (asked.public && !mayBePublic)) {
      refuse('error-no-permission');
    }
    return createSphere(asked, me, organization.id);
  },

  'POST /organizations': ({ me, body }) => {
    const asked = body as { name: string; color: string; spheres?: AskedSphere[] };
    const { name, color, spheres = [] } = asked;
    [asked, ...spheres].forEach(check);
    if (spheres.length > MAX_SPHERES) refuse('sphere-max-limit');
    // Names that differ only in case fall together in the set: `Sport` and `sport` leave one entry
    // for two spheres, and 1 < 2 refuses them.
    const names = new Set(spheres.map((sphere) => sphere.name.toLowerCase()));
    if (names.size < spheres.length) refuse('duplicate-name');

    const id = 1000 + ++created.organizations;
    const organization = {
      id,
      uuid: `created-${id}`,
      name,
      description: '',
      color,
      isOpen: false,
      members: [me.login],
      managers: [me.login],
      options: {},
    };
    world.organizations.push(organization);
    return {
      ...organizationRecord(organization, me),
      spheres: spheres.map((sphere) => addSphere(sphere, me, id)),
    };
  },
};
