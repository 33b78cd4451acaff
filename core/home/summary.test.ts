import type { FeatureName } from '../config/appConfig';
import { normalizeSummary } from '../orgs/summary';
import { createAppStore } from '../store/store';
import type { SphereEntity } from '../tables/spheres';
import {
  getAllSpheresActiveSelector,
  getOrgsFormattedWithSpheresSelector,
  getSpheresIsolateSelector,
  selectTotalNewsForOrg,
} from './selectors';
import { orderSpheresByFamily, SphereListPage, sortFamilies } from './spheresByFamily';
import { createSummaryData } from './summaryEntries';

type Sphere = Partial<SphereEntity> & { external_id: string };
type Category = { id?: number; spheres: Sphere[] };

const sphere = (external_id: string, more: Partial<Sphere> = {}): Sphere => ({
  external_id,
  name: external_id,
  ...more,
});

/** A store that has loaded this home, with these unread counts and last active spheres. */
function load(categories: Category[], news: Record<string, number> = {}, active: string[] = []) {
  const store = createAppStore();
  const result = { categories };
  store.dispatch({ type: 'LOAD_SUMMARY_SUCCESS', payload: result });
  store.dispatch(normalizeSummary(result));
  store.dispatch({ type: 'SUCCESS_ACTIVE_SPHERE', payload: active.map((id) => sphere(id)) });
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news, total: 0 } });
  return store;
}

/** The home's blocks, each as its id and its spheres. */
function blocks(store: ReturnType<typeof load>, features: FeatureName[] = []) {
  const state = store.getState();
  const content = {
    orgs: getOrgsFormattedWithSpheresSelector(state),
    isolated: getSpheresIsolateSelector(state),
    active: getAllSpheresActiveSelector(state),
  };
  return createSummaryData(content, (name) => features.includes(name)).map(
    ({ id, spheresData }) =>
      `${id}: ${spheresData.map(({ external_id }) => external_id).join(' ')}`,
  );
}

const DIGESTS: FeatureName[] = ['summaryActivesSpheres', 'summaryIsolatedSpheres'];
const alone = { spheres: [sphere('x'), sphere('y'), sphere('z')] };
const one = { id: 7, spheres: [sphere('a'), sphere('b')] };
const other = { id: 3, spheres: [sphere('c')] };

test.each<[string, Category[], Record<string, number>, string[], FeatureName[], string[]]>([
  ['organizations in their order', [one, other, alone], {}, ['a'], [], ['7: a b', '3: c']],
  ['one organization has no active spheres', [one], { a: 2 }, ['b'], DIGESTS, ['7: a b']],
  [
    'most news first, then the last active, each once',
    [one, other, alone],
    { x: 0, y: 5, z: 2 },
    ['c', 'z', 'a'],
    DIGESTS,
    ['-2: y z c a', '-1: y z x', '7: a b', '3: c'],
  ],
  ['nothing new anywhere', [one, other], {}, [], DIGESTS, ['-2: ', '7: a b', '3: c']],
])('%s', (_, categories, news, active, features, expected) => {
  expect(blocks(load(categories, news, active), features)).toEqual(expected);
});

test('no more than ten spheres are active', () => {
  const spheres = Array.from({ length: 12 }, (_, at) => sphere(`s${at}`));
  const news = Object.fromEntries(spheres.map(({ external_id }, at) => [external_id, at + 1]));
  const active = getAllSpheresActiveSelector(load([{ id: 1, spheres }], news, ['s0']).getState());
  expect(active.map((each) => each.news)).toEqual([12, 11, 10, 9, 8, 7, 6, 5, 4, 3]);
});

test('a sphere that changes leaves the other blocks as they are', () => {
  const store = load([one, other]);
  const [before, untouched] = getOrgsFormattedWithSpheresSelector(store.getState());
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { b: 4 }, total: 4 } });
  const [after, stillUntouched] = getOrgsFormattedWithSpheresSelector(store.getState());
  expect(after).not.toBe(before);
  expect(stillUntouched).toBe(untouched);
  const totals = [7, 3, -2].map((orgId) => selectTotalNewsForOrg(store.getState(), { orgId }));
  expect(totals).toEqual([4, 0, 0]);
});

test('loaded again, the home keeps the counts; emptied, the tables keep their records', () => {
  const store = load([one], { a: 3 });
  store.dispatch(normalizeSummary({ categories: [{ ...one, name: 'Renamed' }] }));
  expect(store.getState().spheres.byId.a?.news).toBe(3);
  expect(store.getState().orgs.byId[7]?.name).toBe('Renamed');
  store.dispatch({ type: 'LOAD_SUMMARY_SUCCESS', payload: { categories: [] } });
  store.dispatch(normalizeSummary({ categories: [] }));
  expect(blocks(store)).toEqual([]);
  expect(store.getState().spheres.allIds).toEqual(['a', 'b']);
});

describe('families', () => {
  const official = { 9: 1 } as never;
  const group = (spheres: Sphere[], page?: SphereListPage) =>
    [...orderSpheresByFamily(spheres as SphereEntity[], page)].map(
      ([family, members]) =>
        `${family}: ${members.map(({ external_id }) => external_id).join(' ')}`,
    );

  test.each<[string, Sphere[], SphereListPage, string[]]>([
    [
      'no name, an empty one and none at all make one family',
      [
        sphere('1', { family: 'B', news: 1 }),
        sphere('2'),
        sphere('3', { family: 'constructor' }),
        sphere('4', { family: null }),
        sphere('5', { family: '' }),
        sphere('6', { family: 'B', news: 4 }),
      ],
      SphereListPage.ROOT,
      ['B: 6 1', ': 2 4 5', 'constructor: 3'],
    ],
    [
      'a portal tells official spheres apart',
      [sphere('1'), sphere('2', { options: official })],
      SphereListPage.PORTAL,
      [': 1', 'official-spheres: 2'],
    ],
    [
      'the home does not',
      [sphere('1'), sphere('2', { options: official })],
      SphereListPage.ROOT,
      [': 1 2'],
    ],
  ])('%s', (_, spheres, page, expected) => {
    expect(group(spheres, page).sort()).toEqual(expected.sort());
  });

  test('stand in the order of their names, the nameless last', () => {
    expect(sortFamilies(['', 'Zèbre', 'abeille', '« Écoles »'], 'fr')).toEqual([
      'abeille',
      '« Écoles »',
      'Zèbre',
      '',
    ]);
  });
});
