/*
 * Checks which networks are offered a new profile and when an organization counts as the only one.
 * The tables hold just the properties that the selectors read, and the results are compared by
 * profile key.
 */
import type { RootState } from '../../store/rootReducer';
import type { OrgEntity } from '../../tables/orgs';
import { getProfileKey, initialProfilesV2 } from '../../tables/profilesV2';
import type { SphereEntity } from '../../tables/spheres';
import { generateNewProfilesList, getNewProfiles, getSingleOrganization } from './newProfiles';

function tableOf<Entity>(byId: Record<string, Partial<Entity>>) {
  return { byId: byId as Record<string, Entity>, allIds: Object.keys(byId) };
}

// Organization 2 and choir already have profiles. 3 has no list of children, which isn't the same
// as an empty one, 4 has a child, and team belongs to an organization. 5 fails because its option
// is 1 and only true counts; 6 has true and passes despite its parent.
test('networks that stand alone get a profile, and those whose option says so; each only one', () => {
  const orgs = tableOf<OrgEntity>({
    1: { id: 1, children_id_name: [] },
    2: { id: 2, children_id_name: [] },
    3: { id: 3 },
    4: { id: 4, children_id_name: [{}] },
    5: { id: 5, children_id_name: [], has_parent: true, options: { 72: 1 } },
    6: { id: 6, children_id_name: [], has_parent: true, options: { 72: true } },
  });
  const spheres = tableOf<SphereEntity>({
    club: { external_id: 'club' },
    choir: { external_id: 'choir' },
    team: { external_id: 'team', has_org: true },
  });
  const stubs = generateNewProfilesList(['ORGANIZATION_2', 'SPHERE_choir'], orgs, spheres);
  expect(stubs.map(getProfileKey)).toEqual(['ORGANIZATION_1', 'ORGANIZATION_6', 'SPHERE_club']);
});

// Both organizations are in the table, but the summary names only 2, so 1 drops out.
test('an organization that was left gets no profile', () => {
  const org = { children_id_name: [] };
  const state = {
    orgs: tableOf<OrgEntity>({ 1: { id: 1, ...org }, 2: { id: 2, ...org } }),
    spheres: tableOf<SphereEntity>({}),
    profilesV2: initialProfilesV2,
    summary: { orgs: [2] },
  } as unknown as RootState;
  expect(getNewProfiles(state).map(getProfileKey)).toEqual(['ORGANIZATION_2']);
});

// The first row also needs isGateConnexion() to hold where the tests run.
test.each<[Partial<OrgEntity>, boolean]>([
  [{ parent_id: null, children_id_name: [] }, true],
  [{ parent_id: null, children_id_name: [], options: { 72: true } }, false],
  [{ parent_id: null, children_id_name: [{}] }, false],
  [{ parent_id: null }, false],
  [{ parent_id: 3, children_id_name: [] }, false],
])('%j is a single organization: %s', (org, isSingle) => {
  const state = { orgs: tableOf({ 1: org }), summary: { orgs: [1] } } as RootState;
  expect(Boolean(getSingleOrganization(state))).toBe(isSingle);
});
