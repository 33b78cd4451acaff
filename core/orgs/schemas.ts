import { normalize, schema } from 'normalizr';
import { spheres } from '../spheres/schemas';
import { listOf } from '../tables/entityTable';
import type { OrgEntity } from '../tables/orgs';
import type { SphereEntity } from '../tables/spheres';

/** What stands outside any organization comes without an id. */
export const NO_ORG = '0';

export const orgs = new schema.Entity(
  'orgs',
  { spheres: [spheres] },
  {
    idAttribute: ({ id }: { id?: number }) => String(id || NO_ORG),
    processStrategy: (org) =>
      'spheres' in org ? { ...org, spheres: listOf(org.spheres) } : { ...org },
  },
);

export type OrgTables = {
  orgs?: Record<string, OrgEntity>;
  spheres?: Record<string, SphereEntity>;
};

/** Parts organizations, as the platform nests them, into the store's tables. */
export function normalizeOrgs(list: unknown[]) {
  const { entities, result } = normalize(list, [orgs]);
  return { tables: entities as OrgTables, ids: result as string[] };
}
