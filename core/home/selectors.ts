import { createSelector, lruMemoize } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import type { RootState } from '../store/rootReducer';
import { dictionary } from '../tables/dictionary';
import type { OrgEntity } from '../tables/orgs';
import type { SphereEntity } from '../tables/spheres';
import { getOrgsIds } from '../tables/summary';
import { byNews } from './spheresByFamily';
import type { OrgSummary } from './summaryEntries';

/** The active spheres' block holds no more than these. */
const NB_SPHERES_ACTIVES_DISPLAYED = 10;

type Spheres = Record<string, SphereEntity>;

const differOnlyInFeeds = (one: Spheres, other: Spheres) =>
  Object.keys(one).length === Object.keys(other).length &&
  Object.entries(one).every(
    ([id, sphere]) =>
      sphere === other[id] || shallowEqual({ ...sphere, trunes: 0 }, { ...other[id], trunes: 0 }),
  );

/** The home shows no posts: a page that joins a feed over it must not draw it again. */
const getSpheres = createSelector(
  [({ spheres }: RootState) => spheres.byId],
  (byId) => dictionary(byId),
  {
    memoize: lruMemoize,
    memoizeOptions: { resultEqualityCheck: differOnlyInFeeds },
  },
);
const getOrgs = ({ orgs }: RootState) => orgs.byId;

/** Makes a new list only when one of its records is another. */
const listOptions = {
  memoize: lruMemoize,
  memoizeOptions: { resultEqualityCheck: shallowEqual },
} as const;

function pick<Entity>(byId: Record<string, Entity>, ids: readonly (string | number)[] = []) {
  return ids.flatMap((id) => byId[id] ?? []);
}

export const getOrgsFormattedSelector = createSelector(
  [getOrgs, getOrgsIds],
  (byId, ids): OrgEntity[] => pick(byId, ids),
  listOptions,
);

const summaries = new WeakMap<OrgEntity, OrgSummary>();

/** The same summary as before, as long as neither the organization nor one of its spheres changed. */
function summarize(org: OrgEntity, byId: Record<string, SphereEntity>): OrgSummary {
  const spheresData = pick(byId, org.spheres);
  const known = summaries.get(org);
  if (known && shallowEqual(known.spheresData, spheresData)) return known;
  const summary = { ...org, spheresData };
  summaries.set(org, summary);
  return summary;
}

export const getOrgsFormattedWithSpheresSelector = createSelector(
  [getOrgsFormattedSelector, getSpheres],
  (orgs, byId) => orgs.map((org) => summarize(org, byId)),
  listOptions,
);

export const getSpheresIsolateSelector = createSelector(
  [getSpheres, ({ summary }: RootState) => summary.isolate],
  (byId, ids) => byNews(pick(byId, ids)),
  listOptions,
);

/** The table also keeps spheres that the user has left; those count no more. */
export const getSpheresWithNewsSelector = createSelector(
  [getSpheres, ({ spheres }: RootState) => spheres.allIds],
  (byId, ids) => byNews(pick(byId, ids).filter(({ news }) => news > 0)),
  listOptions,
);

export const getSpheresActiveSelector = createSelector(
  [getSpheres, ({ summary }: RootState) => summary.active],
  (byId, ids): SphereEntity[] => pick(byId, ids),
  listOptions,
);

/** Where something new waits, then where the user was lately active. */
export const getAllSpheresActiveSelector = createSelector(
  [getSpheresWithNewsSelector, getSpheresActiveSelector],
  (withNews, active) =>
    [...new Set([...withNews, ...active])].slice(0, NB_SPHERES_ACTIVES_DISPLAYED),
  listOptions,
);

export function selectTotalNewsForOrg(state: RootState, { orgId }: { orgId: number }): number {
  const org = getOrgsFormattedWithSpheresSelector(state).find(({ id }) => id === orgId);
  return org?.spheresData.reduce((total, { news }) => total + (news || 0), 0) ?? 0;
}
