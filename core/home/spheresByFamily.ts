import { nameOrder } from '../i18n/nameOrder';
import type { SphereEntity } from '../tables/spheres';

/** Where spheres are listed. */
export const SphereListPage = { ROOT: 'root', PORTAL: 'portal' } as const;
export type SphereListPage = (typeof SphereListPage)[keyof typeof SphereListPage];

/** The group of the spheres without a family. */
export const NO_FAMILY = '';
export const OFFICIAL_SPHERES = 'official-spheres';

/** An option whose value 1 marks a sphere of the organization itself. */
const OFFICIAL = 9;

export type SphereGroups = Map<string, SphereEntity[]>;

const isOfficial = ({ options }: SphereEntity) => Number(options?.[OFFICIAL]) === 1;

/** Spheres with equal counts keep their order. */
export function byNews(spheres: SphereEntity[]): SphereEntity[] {
  return [...spheres].sort((one, other) => (other.news || 0) - (one.news || 0));
}

/** The spheres of each family, most unread news first. */
export function orderSpheresByFamily(
  spheres: SphereEntity[],
  page: SphereListPage = SphereListPage.ROOT,
): SphereGroups {
  const groups = groupBy(byNews(spheres), ({ family }) => family || NO_FAMILY);
  const isUngrouped = [...groups.keys()].every((family) => family === NO_FAMILY);
  if (page !== SphereListPage.PORTAL || !isUngrouped) return groups;
  return groupBy(groups.get(NO_FAMILY) ?? [], (sphere) =>
    isOfficial(sphere) ? OFFICIAL_SPHERES : NO_FAMILY,
  );
}

function groupBy(spheres: SphereEntity[], getKey: (sphere: SphereEntity) => string): SphereGroups {
  const groups: SphereGroups = new Map();
  for (const sphere of spheres) {
    const key = getKey(sphere);
    const group = groups.get(key);
    if (group) group.push(sphere);
    else groups.set(key, [sphere]);
  }
  return groups;
}

/** Families by name as people sort them, and what has none at the end. */
export function sortFamilies(families: string[], locale: string): string[] {
  const named = families.filter((family) => family !== NO_FAMILY).sort(nameOrder(locale));
  return named.length < families.length ? [...named, NO_FAMILY] : named;
}
