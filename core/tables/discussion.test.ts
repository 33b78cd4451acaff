/*
 * Sends single actions to the thread's reducer and compares the whole resulting state.
 */
import { discussion, initialDiscussion } from './discussion';

/**
 * Differs from the initial state in two fields, so that a result shows whether each was kept or
 * reset.
 */
const open = { ...initialDiscussion, loadingComments: true, firstChildId: 40 };
const refusal = { code: 1, message: 'no-access' };

test.each([
  ['COMMENT_LOADING_ERROR', refusal, { error: refusal, canLoadMore: false }],
  ['COMMENT_ROLLBACK', refusal, { error: refusal }],
  ['COMMENT_ROLLBACK', 'network-error', { error: null }],
  ['COMMENT_ROLLBACK', new Error('no-access'), { error: { name: 'Error', message: 'no-access' } }],
  ['COMMENTS_NO_CONNECTION', undefined, { firstChildId: 40 }],
])('%s with %j ends the waiting', (type, payload, expected) => {
  const state = discussion(open, { type, payload });
  // Any field that a row leaves out is expected at its initial value.
  expect(JSON.parse(JSON.stringify(state))).toEqual({ ...initialDiscussion, ...expected });
});
