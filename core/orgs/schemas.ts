import { normalize, schema } from 'normalizr';
import { dictionary } from '../tables/dictionary';
import { listOf } from '../tables/entityTable';
import type { OrgEntity } from '../tables/orgs';
import type { SphereEntity } from '../tables/spheres';

/** What stands outside any organization comes without an id. */
export const NO_ORG = '0';

type Nesting = { spheres?: SphereEntity[] | null };

export const orgs = new schema.Entity(
  'orgs',
  {},
  {
    idAttribute: ({ id }: { id?: number }) => String(id || NO_ORG),
    processStrategy: (org: Nesting) =>
      'spheres' in org
        ? { ...org, spheres: listOf(org.spheres).map(({ external_id }) => external_id) }
        : { ...org },
  },
);

export type OrgTables = {
  orgs?: Record<string, OrgEntity>;
  spheres?: Record<string, SphereEntity>;
};

/** Parts organizations, as the platform nests them, into the store's tables. */
export function normalizeOrgs(list: unknown[]) {
  const { entities, result } = normalize(list, [orgs]);
  const tables: OrgTables = { ...entities, spheres: gatherSpheres(list as Nesting[]) };
  return { tables, ids: result as string[] };
}

/** By hand: the library keeps ids as keys of plain objects, and fails on a sphere "constructor". */
function gatherSpheres(list: Nesting[]) {
  const nested = list.flatMap((org) => listOf(org.spheres));
  if (nested.length === 0) return undefined;
  const spheres = dictionary<SphereEntity>();
  for (const sphere of nested) {
    spheres[sphere.external_id] = {
      ...spheres[sphere.external_id],
      ...sphere,
      news: 0,
      trunes: [],
    };
  }
  return spheres;
}
