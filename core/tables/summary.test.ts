/*
 * Folds a started load, its answer and a list of active spheres through the reducer, then has the
 * user leave organization 7, so each step is checked on the state the earlier one left.
 */
import { initialSummary, summary } from './summary';

test('the home follows the answer, and an organization that is left goes with its spheres', () => {
  const a = { external_id: 'a' };
  const b = { external_id: 'b' };
  const loaded = [
    { type: 'LOAD_SUMMARY_START' },
    {
      type: 'LOAD_SUMMARY_SUCCESS',
      payload: { categories: [{ id: 7, spheres: [a] }, { spheres: [b] }, { id: 3 }] },
    },
    { type: 'SUCCESS_ACTIVE_SPHERE', payload: [b, a] },
  ].reduce(summary, initialSummary);
  expect(loaded).toEqual({ ...initialSummary, orgs: [7, 3], isolate: ['b'], active: ['b', 'a'] });

  // The id comes as the text '7' while orgs holds the number 7, so this passes only if the reducer
  // converts it.
  const left = { type: 'LEAVE_ORG_SUCCESS', meta: { id: '7', spheresExtId: ['a'] } };
  expect(summary(loaded, left)).toEqual({ ...loaded, orgs: [3], active: ['b'] });
});
