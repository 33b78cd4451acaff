import {
  findGone,
  initialSpheres,
  mergeMessages,
  type SphereEntity,
  type SpheresState,
  spheres,
} from './spheres';

const sphere = (external_id: string, changes: Partial<SphereEntity> = {}): SphereEntity => ({
  external_id,
  name: external_id,
  news: 0,
  trunes: [],
  ...changes,
});

const holding = (...entities: SphereEntity[]): SpheresState => ({
  ...initialSpheres,
  byId: Object.fromEntries(entities.map((entity) => [entity.external_id, entity])),
  allIds: entities.map(({ external_id }) => external_id),
});

const options = { SHOW_LIST_MEMBERS: { enabled: true } };

test('a summary lists exactly its spheres and keeps what the phone knows of them', () => {
  const b = sphere('b', { news: 4, trunes: [9, 8], options });
  const state = spheres(holding(sphere('a'), b), {
    type: 'SET_SPHERES',
    entities: { c: sphere('c', { options }), b: sphere('b', { name: 'B', options: {} }) },
  });
  expect(state.allIds).toEqual(['b', 'c']);
  expect(state.byId).toEqual({ a: sphere('a'), b: { ...b, name: 'B' }, c: sphere('c') });
});

test('a sphere joined by an invitation can hold posts at once, and is listed once', () => {
  const created = {
    type: 'CREATE_SPHERE',
    externalId: 'a',
    sphere: { external_id: 'a', name: 'a' },
  };
  const state = [created, created, { type: 'SPHERE_ADD_MESSAGE', externalId: 'a', id: 3 }].reduce(
    spheres,
    initialSpheres,
  );
  expect(state).toEqual(holding(sphere('a', { trunes: [3] })));
});

test.each([
  [
    [-5, 9, 8, 7],
    [9, 8, 7],
    [6, 5],
    [-5, 9, 8, 7, 6, 5],
  ],
  [[-5, 9, 8, 7], [], [10, 9], [-5, 10, 9, 8, 7]],
  [
    [31, -9, 2, 30, 29, 3],
    [31, 2, 30],
    [29, 28],
    [-9, 31, 2, 30, 29, 28, 3],
  ],
  [
    [9, 4, 8],
    [9, 4],
    [4, 8, 7],
    [9, 4, 8, 7],
  ],
])('the feed %j takes, behind %j, the page %j', (feed, ahead, page, expected) => {
  expect(mergeMessages(feed, page, ahead)).toEqual(expected);
});

// Post 5 was published long after it was written, at the time of 100.
test.each([
  ['one between its posts', [9, 8, 7], [9, 7], true, [8]],
  ['none of what may follow it', [9, 8, 7], [9], true, []],
  ['all behind the last page', [9, 8, 7], [9], false, [8, 7]],
  ['one published late, above it', [5, 9, 8], [9, 8], true, [5]],
  ['none below one published late', [9, 8], [5], true, []],
  ['none, where more follows an empty one', [9, 8], [], true, []],
])('of the held posts, a page shows as deleted %s', (_, held, page, hasMore, gone) => {
  const timeOf = (id: number) => (id === 5 ? 100 : id);
  const posts = page.map((id) => ({ id, timestamp: timeOf(id) }));
  expect(findGone(held, posts, hasMore, timeOf)).toEqual(gone);
});

const meta = { sphereExtId: 'a', idTmp: -5, truneId: 9 };
const commit = { type: 'TRUNE_COMMIT', payload: { trune_id: 12 }, meta };

test.each([
  ['a post was accepted', [commit], [12, 9, 8]],
  [
    'its live event overtook the answer',
    [{ type: 'SPHERE_ADD_MESSAGE', externalId: 'a', id: 12 }, commit],
    [12, 9, 8],
  ],
  [
    'a newer post overtook the answer',
    [{ type: 'SPHERE_ADD_MESSAGE', externalId: 'a', id: 13, ahead: [] }, commit],
    [13, 12, 9, 8],
  ],
  ['a post was refused', [{ ...commit, payload: { trune_id: -1 } }], [-5, 9, 8]],
  ['the answer has no id', [{ ...commit, payload: undefined }], [-5, 9, 8]],
  [
    'a post never got through',
    [{ type: 'TRUNE_ROLLBACK', payload: 'network-error', meta }],
    [-5, 9, 8],
  ],
  ['an earlier try had arrived', [{ type: 'TRUNE_ROLLBACK', meta }], [9, 8]],
  [
    'a deletion was refused',
    [
      { type: 'TRUNE_MARK_DELETE', sphereExtId: 'a', truneId: 8 },
      { type: 'TRUNE_DELETE_ROLLBACK', meta: { ...meta, truneId: 8 } },
    ],
    [8, -5, 9],
  ],
])('the feed after %s', (_, actions, trunes) => {
  const state = holding(sphere('a', { trunes: [-5, 9, 8] }));
  expect(actions.reduce(spheres, state).byId.a?.trunes).toEqual(trunes);
});

test.each([
  [{ type: 'DECREMENT_NEWS', payload: { sphereExtId: 'a', nb: 3 } }, 0],
  [{ type: 'SPHERE_MARK_READ', payload: { sphereExtId: 'a', nb: 0 } }, 0],
  [{ type: 'SPHERE_READ_ROLLBACK', meta: { externalId: 'a', nb: 2 } }, 4],
  [{ type: 'SUCCESS_NEWS', payload: { news: { a: 7, unknown: 3 } } }, 7],
  [{ type: 'SUCCESS_NEWS', payload: { news: { unknown: 3 } } }, 2],
])('2 unread items after %j are %d', (action, news) => {
  expect(spheres(holding(sphere('a', { news: 2 })), action)).toEqual(
    holding(sphere('a', { news })),
  );
});
