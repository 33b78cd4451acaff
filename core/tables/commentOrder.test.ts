/*
 * Merges a page into a held list and compares the resulting order; negative ids are unsent
 * comments, which stay in front.
 */
import { type CommentsPlace, mergeComments } from './commentOrder';

type Case = [what: string, held: number[], page: Partial<CommentsPlace>, after: number[]];

// In the first case the page meets the held 40, so 39 and 38 stay behind it. In the third it meets
// none, and 12 and 11 go because comments between may be missing.
test.each<Case>([
  ['the newest page', [-5, 40, 39, 38], { ids: [41, 40] }, [-5, 41, 40, 39, 38]],
  ['the only page', [-5, 40, 39, 38], { ids: [41, 40], lastPage: true }, [-5, 41, 40]],
  ['a newest page after a long absence', [-5, 12, 11], { ids: [41, 40] }, [-5, 41, 40]],
  ['a newest page without deleted ones', [42, 41, 40, 39], { ids: [42, 40] }, [42, 40, 39]],
  [
    'a newest page that a live comment overtook',
    [42, 40, 39],
    { ids: [41, 40], lastPage: true, newestHeld: 40 },
    [42, 41, 40],
  ],
  [
    'an older page',
    [-5, 41, 40, 39, 38, 37],
    { ids: [39, 38], after: 40 },
    [-5, 41, 40, 39, 38, 37],
  ],
  [
    'the last page after live comments',
    [43, 42, 41, 40, 7],
    { ids: [39, 38], after: 40, lastPage: true },
    [43, 42, 41, 40, 39, 38],
  ],
  ['a page after a comment that is gone', [41, 12], { ids: [39, 38], after: 40 }, [41, 39, 38, 12]],
])('%s finds its place', (_, held, page, after) => {
  expect(mergeComments(held, { ids: [], lastPage: false, ...page })).toEqual(after);
});
