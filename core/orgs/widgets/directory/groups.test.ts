/*
 * Checks how a widget's groups are merged with their loaded pages: which spheres end up in the
 * list, and when hasMore turns false.
 */
import { concatWidgetSpheresDataByFamily } from './groups';

/**
 * Each character becomes one sphere, so 'ab' stands for two rows with the ids a and b.
 */
const spheres = (ids: string) => [...ids].map((id) => ({ external_id: id, name: id }));
const pages = (ids: string, isComplete = false) => ({
  spheres: spheres(ids),
  pagination: {},
  isComplete,
});

test.each([
  ['a family takes its pages, each sphere once', { id: 4, type: 'FAMILY', total: 5 }, 'abc', true],
  ['the total ends it', { id: 4, type: 'FAMILY', total: 3 }, 'abc', false],
  ['so does a page without a new row', { id: 5, type: 'FAMILY', total: 5 }, 'ab', false],
  ['the spheres without a family have theirs', { type: 'NO_FAMILY', total: 5 }, 'abz', true],
  ['another group without an id has none', { type: 'OFFICIAL', total: 5 }, 'ab', false],
])('%s', (_, family, ids, hasMore) => {
  // The first group has a sphere but a total of 0, so it must drop out; the expected array has one
  // entry.
  const data = [
    { type: 'NONE', total: 0, list: spheres('x') },
    { ...family, list: spheres('ab') },
  ];
  // Family 4 repeats b and adds c, family 5 is complete without a row, and z must reach NO_FAMILY
  // but not OFFICIAL.
  const families = { 4: pages('bc'), 5: pages('', true), NO_FAMILY: pages('z') };
  expect(concatWidgetSpheresDataByFamily({ data }, families)).toMatchObject([
    { list: spheres(ids), hasMore },
  ]);
});

test('groups and their spheres may come as records, which have a gap', () => {
  const list = { 0: { external_id: 'a' }, 2: { external_id: 'b' } };
  const data = { 1: { type: 'NONE', total: 2, list } } as never;
  expect(concatWidgetSpheresDataByFamily({ data })).toMatchObject([{ list: Object.values(list) }]);
});
