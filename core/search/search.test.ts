/*
 * Pins down the paths, the paging, the building of rows and the rules for scopes. The request
 * tests run the real query function against a fake dispatch that resolves to a fixed answer, so
 * they look at what becomes of an answer and not at how it is fetched. The scope tests write to
 * the shared `NativeConfig` and put it back after each case.
 */
import { NativeConfig } from '../config/nativeConfig';
import type { AppDispatch } from '../store/store';
import { getQueryKey } from './endpoints';
import { getQueryFn } from './requests';
import {
  getGateOrgId,
  offeredScopes,
  profileContextOf,
  whyUnavailable,
  withinReach,
} from './scopes';
import type { UnifiedSearchCategory } from './searchParams';

describe('paths', () => {
  // Slash and question mark are encoded, so '../a?b' turns into '..%2Fa%3Fb' and can neither climb
  // the path nor start a query string.
  test('an id stays one segment', () => {
    expect(getQueryKey({ scope: 'SPHERE', category: 'boxresources' }, 12, '../a?b')).toBe(
      '/spheres/..%2Fa%3Fb/boxresources/search',
    );
  });

  // These pairs throw instead of giving a path. The organization id is 0 in all three, and 0
  // counts as no id: the sphere id 'ab12' does not stand in for it in the last row.
  test.each([
    ['SPHERE', undefined, 'ID is required for SPHERE scope'],
    ['SPHERE', 'ab12', 'Articles search is not available in Sphere scope'],
    ['ORGANIZATION', 'ab12', 'ID is required for ORG scope'],
  ] as const)('articles in %s with the sphere %s have none', (scope, sphereId, message) => {
    expect(() => getQueryKey({ scope, category: 'articles' }, 0, sphereId)).toThrow(message);
  });
});

describe('pages', () => {
  // The query function takes its parameters first and dispatch second. This dispatch ignores what
  // it is handed and resolves to `answer`.
  const read = (category: UnifiedSearchCategory, answer: unknown, page = 1) =>
    getQueryFn(category)({ url: '/search', query: 'a', page })((async () => answer) as AppDispatch);

  // 45 records at 20 a page make three pages, so page 1 leads to 2 and page 3 to nothing; 40 fill
  // two pages exactly, so none follows the second. In the second row the answer claims to be page
  // 1 although page 3 was asked for: the page asked for counts, or the list would go back to page
  // 2.
  test.each([
    [1, { per_page: 20, total: 45 }, 2],
    [3, { per_page: 20, total: 45, page: 1 }, undefined],
    [2, { per_page: 20, total: 40 }, undefined],
    [1, undefined, undefined],
  ])('after page %i of %j comes %s', async (page, pagination, next) => {
    expect(await read('all', { pagination }, page)).toMatchObject({ rows: [], next });
  });

  // Differs from an answer that merely lacks `data`, which gives an empty page in the cases above.
  test('an answer without a result is a failure', async () => {
    await expect(read('all', undefined)).rejects.toThrow('No error and no result');
  });

  // Equal external ids mark the same person and the first record wins, so 'ann2' drops out. 'bob'
  // and 'cy' both lack that id; comparing the two missing values would lose 'cy'.
  test('a person stands once, and those without an id are not taken for each other', async () => {
    const data = [
      { login: 'ann', external_id: 'a', fullname: 'Ann Lee', profile: { avatar: 'ann.png' } },
      { login: 'ann2', external_id: 'a' },
      { login: 'bob' },
      { login: 'cy', profile: null },
    ];
    const { rows } = await read('people', { data });
    expect(rows.map(({ key, value }) => `${key}: ${value}`)).toEqual([
      'ann: Ann Lee',
      'bob: bob',
      'cy: cy',
    ]);
    expect(rows[0]?.meta).toMatchObject({ avatar: 'ann.png', externalId: 'a' });
  });

  // Article and file share the id 57, hence the kind in the key. An unfamiliar kind and a message
  // without its entity still get a row each, while null gets none.
  test('kinds keep equal ids apart, and an odd record spoils no other', async () => {
    const data = [
      { type: 'POLL', entity: { id: 57 } },
      { type: 'MESSAGE' },
      null,
      { type: 'ARTICLE', entity: { id: 57, title: 'Visas' } },
      { type: 'BOXRESOURCE', entity: { id: 57, name: 'Lease', type: 2 } },
    ];
    const { rows } = await read('all', { data });
    expect(rows.map(({ key, meta }) => [key, meta?.type])).toEqual([
      ['unknown-0', undefined],
      ['unknown-1', undefined],
      ['ARTICLE-57', 'ARTICLE'],
      ['BOXRESOURCE-57', 'BOXRESOURCE'],
    ]);
  });
});

describe('scopes', () => {
  // A copy, because `build` changes the original in place.
  const settings = { ...NativeConfig };
  const build = (isGate: boolean, GATE_ORG_ID: string) =>
    Object.assign(NativeConfig, {
      API_BASIC_URL: 'https://own.test',
      PUBLIC_API_URLS: isGate ? 'https://public.test' : 'https://own.test',
      GATE_ORG_ID,
    });
  // Without this, the settings of the last case would leak into the tests that follow.
  afterEach(() => Object.assign(NativeConfig, settings));

  // An empty gate id takes away both the organization scope and the `entityId`, but the profile
  // type stays. Outside a gate build the '7' has no effect on either result.
  test.each([
    [true, '7', ['MY_NETWORK', 'ORGANIZATION'], { type: 'ORG_PROFILE', entityId: '7' }],
    [true, '', ['MY_NETWORK'], { type: 'ORG_PROFILE' }],
    [false, '7', ['MY_NETWORK', 'KELVARO_NETWORK'], { type: 'PUBLIC_PROFILE' }],
  ])('from nowhere, gate %s with the organization "%s"', (isGate, gateOrgId, scopes, profile) => {
    build(isGate, gateOrgId);
    const place = { orgId: getGateOrgId() };
    expect(offeredScopes(place)).toEqual(scopes);
    expect(profileContextOf('MY_NETWORK', place)).toEqual(profile);
  });

  // The place has an organization but no sphere. The scope falls back and the category is kept.
  test('a scope without its place gives way to the network', () => {
    const kept = withinReach({ scope: 'SPHERE', category: 'people' }, { orgId: 1 });
    expect(kept).toEqual({ scope: 'MY_NETWORK', category: 'people' });
  });

  const on = { enabled: true };
  // Without options a sphere blocks neither people nor files, but once some are set, the matching
  // one has to be among them: BOX alone rules out people. HIDE_USERS outweighs SHOW_LIST_MEMBERS.
  // The options of the sphere have no say in the other two scopes.
  test.each([
    ['SPHERE', 'articles', {}, 'search-article-not-available'],
    ['SPHERE', 'people', {}, undefined],
    ['SPHERE', 'people', { SHOW_LIST_MEMBERS: on }, undefined],
    ['SPHERE', 'people', { BOX: on }, 'search-people-not-available-sphere'],
    [
      'SPHERE',
      'people',
      { SHOW_LIST_MEMBERS: on, HIDE_USERS: on },
      'search-people-not-available-sphere',
    ],
    ['SPHERE', 'boxresources', { AGENDA: on }, 'search-files-not-available-sphere'],
    ['ORGANIZATION', 'people', {}, 'search-people-not-available-org'],
    ['ORGANIZATION', 'boxresources', { AGENDA: on }, undefined],
    ['MY_NETWORK', 'people', { AGENDA: on }, undefined],
  ] as const)('%s, %s, sphere %j, no directory: %s', (scope, category, sphere, reason) => {
    expect(whyUnavailable({ scope, category }, { sphere, org: { 39: true } })).toBe(reason);
  });
});
