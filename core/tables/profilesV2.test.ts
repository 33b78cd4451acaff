import type { ProfileItem } from './profileItems';
import { initialProfilesV2, type ProfileV2, profilesV2 } from './profilesV2';

const sphere = (name: string) => ({ external_id: name, name });
const meta = { locale: 'fr' };

const profile = (fields: Partial<ProfileV2>): ProfileV2 => ({
  type: 'PUBLIC',
  entity: null,
  items: [],
  ...fields,
});

const list = (...data: ProfileV2[]) =>
  profilesV2(initialProfilesV2, { type: 'FETCH_PROFILES_SUCCESS', payload: { data }, meta });

test('profiles stand by kind, and those of networks by name', () => {
  const state = list(
    profile({ type: 'ENHANCED' }),
    profile({ type: 'ORGANIZATION', entity: { id: 5, name: 'Zeta' } }),
    profile({ type: 'SPHERE', entity: sphere('beta 10') }),
    profile({ type: 'SPHERE', entity: { name: 'no id' } as never }),
    profile({}),
  );
  const one = profile({ type: 'SPHERE', entity: sphere('Beta 2') });
  const more = profilesV2(state, { type: 'FETCH_PROFILE_SUCCESS', payload: { data: one }, meta });
  const sorted = ['PUBLIC', 'SPHERE_Beta 2', 'SPHERE_beta 10', 'ORGANIZATION_5', 'ENHANCED'];
  expect(more.data.allIds).toEqual(sorted);

  const deleted = { type: 'ORGANIZATION', entity: { id: 5 } };
  const rest = profilesV2(more, { type: 'DELETE_PROFILE_SUCCESS', payload: {}, meta: deleted });
  expect(rest.data.allIds).toEqual(sorted.filter((key) => key !== 'ORGANIZATION_5'));
  expect(rest.data.byId).not.toHaveProperty('ORGANIZATION_5');
});

const template: ProfileItem[] = [
  { external_id: 'AVATAR', type: 'picture', value: 'default.png' },
  { external_id: 'CITY', type: 'input', value: 'Paris' },
  { external_id: 'SEX', type: 'select', value: 'N', available_values: ['N', 'F', 'M'] },
  {
    external_id: 'CUSTOM',
    type: 'list',
    value: [
      { external_id: 'team', type: 'input', label: 'Team', value: 'none' },
      { external_id: 'desk', type: 'input', label: 'Desk', value: 'any' },
    ],
  },
];
const data: ProfileItem[] = [
  { external_id: 'AVATAR', value: 'me.png' },
  { external_id: 'CITY', value: 'Lyon', visibility: 'PRIVATE' },
  { external_id: 'SEX', value: null },
  {
    external_id: 'CUSTOM',
    value: [
      { external_id: 'desk', value: '12' },
      { external_id: 'gone', value: 'x' },
    ],
  },
];
const custom = [
  { external_id: 'team', type: 'input', label: 'Team', value: 'none' },
  { external_id: 'desk', type: 'input', label: 'Desk', value: '12' },
];

// The platform answers with a list where the profile stands in one.
const fetched = (items: ProfileItem[]) => ({
  type: 'FETCH_PROFILE_SUCCESS',
  payload: { data: [profile({ items })] },
  meta,
});

test('a template over the data gives each field its type, and keeps what the user has set', () => {
  const state = profilesV2(list(profile({ items: data })), fetched(template));
  expect(state.data.byId.PUBLIC?.items).toEqual([
    { external_id: 'AVATAR', type: 'picture', value: 'me.png', available_values: ['default.png'] },
    { external_id: 'CITY', type: 'input', value: 'Lyon', visibility: 'PRIVATE' },
    { external_id: 'SEX', type: 'select', value: 'N', available_values: ['N', 'F', 'M'] },
    { external_id: 'CUSTOM', type: 'list', value: custom },
  ]);
});

test('data over the template brings values and visibility, and keeps the types', () => {
  const state = profilesV2(profilesV2(initialProfilesV2, fetched(template)), fetched(data));
  expect(state.data.byId.PUBLIC?.items).toEqual([
    { external_id: 'AVATAR', type: 'picture', value: 'me.png' },
    { external_id: 'CITY', type: 'input', value: 'Lyon', visibility: 'PRIVATE' },
    { external_id: 'SEX', type: 'select', value: null, available_values: ['N', 'F', 'M'] },
    { external_id: 'CUSTOM', type: 'list', value: custom },
  ]);
});

test('a network’s own field that was emptied elsewhere is emptied here', () => {
  const emptied = [{ external_id: 'CUSTOM', value: [{ external_id: 'desk', value: null }] }];
  const state = [template, data, emptied].map(fetched).reduce(profilesV2, initialProfilesV2);
  expect(state.data.byId.PUBLIC?.items[0]?.value).toEqual([
    custom[0],
    { ...custom[1], value: null },
  ]);
});

test('a late list keeps the template, drops what it lacks and spares a profile that is being created', () => {
  const club = profile({ type: 'SPHERE', entity: sphere('club'), items: template });
  const drafted = profilesV2(
    profilesV2(list(profile({ type: 'ENHANCED' }), profile({ items: data })), fetched(template)),
    { type: 'FETCH_PROFILE_SUCCESS', payload: { data: club }, meta: { ...meta, isTemplate: true } },
  );
  const payload = { data: [profile({ items: data })] };
  const late = profilesV2(drafted, { type: 'FETCH_PROFILES_SUCCESS', payload, meta });
  expect(late.data.allIds).toEqual(['PUBLIC']);
  expect(Object.keys(late.data.byId)).toEqual(['PUBLIC', 'SPHERE_club']);
  expect(late.data.byId.PUBLIC?.items[1]).toMatchObject({ type: 'input', value: 'Lyon' });

  const saved = { type: 'UPDATE_PROFILE_ITEM_SUCCESS', payload: { data: club }, meta };
  expect(profilesV2(late, saved).data.allIds).toEqual(['PUBLIC', 'SPHERE_club']);
});
