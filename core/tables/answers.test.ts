import { answers, initialAnswers } from './answers';

const page = (currentPage: number, ...logins: string[]) => ({
  type: 'ADD_ANSWERS',
  payload: {
    answers: logins.map((login) => ({ type: 'ACCEPT', person: { login }, timestamp: 1 })),
    pagination: { total: 9 },
  },
  meta: { type: 'ACCEPT', currentPage },
});

test.each([
  ['a refresh', page(1, 'dan', 'ann'), 4, ['ACCEPT']],
  ['a refresh without news', page(1, 'ann'), 3, ['ACCEPT']],
  ['a later page without a new row', page(3, 'cid'), 3, []],
])('%s leaves the page number as it is', (_, action, rows, loadMore) => {
  const state = [page(1, 'ann', 'bob'), page(2, 'cid'), action].reduce(answers, initialAnswers);
  expect(state).toMatchObject({ page: { ACCEPT: 2 }, loadMore });
  expect(state.data).toHaveLength(rows);
});
