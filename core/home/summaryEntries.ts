import { Feature, type FeatureName } from '../config/appConfig';
import type { OrgEntity } from '../tables/orgs';
import type { SphereEntity } from '../tables/spheres';

/** How each block shows its spheres: one below the other, or tiles in a row. */
export const SUMMARY_MODE = { ROW: 'row', COLUMN: 'column' } as const;
export type SummaryMode = (typeof SUMMARY_MODE)[keyof typeof SUMMARY_MODE];

/** Two blocks of the home are no organizations; their ids lie below 0. */
export const ACTIVE_SPHERES = -2;
export const ISOLATED_SPHERES = -1;

export type OrgSummary = OrgEntity & { spheresData: SphereEntity[] };

/** One block of the home. */
export type SummaryEntry = Pick<OrgSummary, 'id' | 'name' | 'logo' | 'color' | 'spheresData'>;

type Content = {
  orgs: OrgSummary[];
  isolated: SphereEntity[];
  active: SphereEntity[];
};

/** The blocks of the home, in their order. */
export function createSummaryData(
  { orgs, isolated, active }: Content,
  isFeatureEnabled: (name: FeatureName) => boolean,
): SummaryEntry[] {
  const hasActive = isFeatureEnabled(Feature.SUMMARY_ACTIVES_SPHERES) && orgs.length > 1;
  const hasIsolated = isFeatureEnabled(Feature.SUMMARY_ISOLATED_SPHERES) && isolated.length > 0;
  return [
    ...(hasActive ? [digest(ACTIVE_SPHERES, 'sphere-actives', active)] : []),
    ...(hasIsolated ? [digest(ISOLATED_SPHERES, 'sphere-isolates', isolated)] : []),
    ...orgs,
  ];
}

const digest = (id: number, name: string, spheresData: SphereEntity[]): SummaryEntry => ({
  id,
  name,
  logo: '',
  spheresData,
});
