import { findKeyword, insertMention } from './keyword';
import { search, toSuggestions } from './requests';

test.each([
  ['@', '@'],
  ['Hi @jd', '@jd'],
  ['Hi\n@jé', '@jé'],
  ['Hi @jd.', '@jd'],
  ['@ana,@bo', '@bo'],
  ['Hi @@', '@@'],
  ['Hi @@role-ad', '@@role-ad'],
  ['@ana@example', '@ana'],
  ['ab@', undefined],
  ['write to ana@example.org', undefined],
  ['Hi @jd ', undefined],
  ['', undefined],
])('the keyword of %j is %j', (text, keyword) => {
  expect(findKeyword(text)?.keyword).toBe(keyword);
});

test.each([
  ['Hi @jd', '@jdoe', 'Hi @jdoe '],
  ['Hi @jé', '@jdoe', 'Hi @jdoe '],
  ['Hi @jd.', '@jdoe', 'Hi @jdoe '],
  ['@ana and @@te', '@@Team A', '@ana and @@Team A '],
])('%j with %j chosen', (text, mention, after) => {
  expect(insertMention(text, mention)).toBe(after);
});

test.each([
  ['@jd', 1, '/elasticsearch/get_persons', { query: '@jd', autocomplete: true }],
  ['@jdo', 1, '/elasticsearch/get_persons', { spheres_id: ['a/b'], autocomplete: false }],
  ['@@te', 1, '/spheres/a%2Fb/groups/search', { name_like: 'te' }],
  ['@@role-ad', 1, '/organizations/1/roles', { label_like: 'ad' }],
  ['@@role-ad', null, '/spheres/a%2Fb/groups/search', { name_like: 'role-ad' }],
])('%s in organization %s asks %s', (keyword, orgId, url, params) => {
  expect(search(keyword, { externalId: 'a/b', orgId })).toMatchObject({ url, params });
});

test('people show the picture they have in the sphere, and their login when a name is missing', () => {
  const profile = { default: { avatar: 'plain' }, sphere: { here: { avatar: 'own' } } };
  const hits = [
    { login: 'ana', sname: 'Ana', fname: 'Diaz', profile },
    { login: 'bo', sname: 'Bo', profile: { ...profile, sphere: {} } },
  ];
  expect(toSuggestions({ hits }, 'here')).toEqual([
    { mention: '@ana', person: { name: 'Ana Diaz', avatar: 'own' } },
    { mention: '@bo', person: { avatar: 'plain' } },
  ]);
});
