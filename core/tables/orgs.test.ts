import { initialOrgs, type OrgEntity, orgs } from './orgs';

const org = (changes: Partial<OrgEntity> = {}): OrgEntity => ({
  id: 12,
  name: 'Twelve',
  ...changes,
});

test('a created organization is the one that the home brings later', () => {
  const roles = [{ id: 1, label: 'Nurse', color: '#fff' }];
  const state = [
    { type: 'CREATE_ORG', payload: { id: 12, org: org() } },
    { type: 'CREATE_ORG', payload: { id: 12, org: org() } },
    { type: 'FETCH_ROLES_SUCCESS', payload: { roles }, meta: { id: 12 } },
    { type: 'SET_ORGS', entities: { 12: org({ name: '12', org: {} }) } },
  ].reduce(orgs, initialOrgs);
  expect(state).toEqual({ byId: { 12: org({ name: '12', roles }) }, allIds: ['12'] });
});
