import { appendNew, listOf } from '../../../tables/entityTable';
import type { FamiliesState, FamilyKey, FamilySphere } from '../../../tables/families';

export const FamilyType = {
  FAMILY: 'FAMILY',
  NO_FAMILY: 'NO_FAMILY',
  OFFICIAL: 'OFFICIAL',
  NONE: 'NONE',
} as const;

/** The directory calls a sphere's picture its logo. */
export type DirectorySphere = Omit<FamilySphere, 'image'> & { logo?: string };

type SphereFamily = {
  id?: number | string;
  name?: string;
  type: string;
  total: number;
  list?: DirectorySphere[];
};

export type SphereDirectoryWidgetData = { data?: SphereFamily[] };

export type Group = Omit<SphereFamily, 'list'> & {
  key: FamilyKey;
  list: DirectorySphere[];
  hasMore: boolean;
};

const buildWidgetSphereData = ({ image, ...sphere }: FamilySphere): DirectorySphere => ({
  ...sphere,
  logo: image,
});

/** The groups that have spheres, each with the further pages loaded for it. */
export function concatWidgetSpheresDataByFamily(
  { data }: SphereDirectoryWidgetData,
  families: FamiliesState['data'] = {},
): Group[] {
  return listOf(data)
    .filter(({ total, list }) => total > 0 && listOf(list).length > 0)
    .map((family) => {
      const key = family.id || FamilyType.NO_FAMILY;
      // The pages under "NO_FAMILY" are one group's: another without an id can't have more.
      const canPage = !!family.id || family.type === FamilyType.NO_FAMILY;
      const pages = canPage ? families[key] : undefined;
      const further = listOf(pages?.spheres).map(buildWidgetSphereData);
      const list = appendNew(listOf(family.list), further, ({ external_id }) => external_id);
      const hasMore = canPage && list.length < family.total && !pages?.isComplete;
      return { ...family, key, list, hasMore };
    });
}
