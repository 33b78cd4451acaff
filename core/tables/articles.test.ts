import { type ArticleEntity, articles, initialArticles } from './articles';

const page = (currentPage: number, total: number, ...data: ArticleEntity[]) => ({
  type: 'FETCH_ARTICLES_SUCCESS',
  payload: { data, pagination: { total } },
  meta: { currentPage },
});

test('the tree asks for pages until it has them all, or the network fails', () => {
  const first = articles(initialArticles, page(1, 30, { id: 5, title: 'Old' }, { id: 4 }));
  expect(first.loadMore).toBe(true);
  const second = articles(first, page(2, 30, { id: 3 }, { id: 5, logo: 'l' }));
  expect(second.data.allIds).toEqual([5, 4, 3]);
  expect(second.data.byId[5]).toEqual({ id: 5, logo: 'l', organization: {} });
  expect(second.loadMore).toBe(false);
  expect(articles(second, page(1, 1, { id: 9 })).data.allIds).toEqual([9]);

  const asked = articles(first, { type: 'FETCH_ARTICLES_START' });
  const failed = articles(asked, { type: 'API_NO_CONNECTION' });
  expect(failed).toMatchObject({ isFetching: false, loadMore: false });
});

test.each([
  [7, 7],
  [null, 9],
])('an article of organization %s, sent with organization 9, belongs to %d', (org_id, expected) => {
  const state = articles(initialArticles, page(1, 1, { id: 5, org_id, organization: { id: 9 } }));
  expect(state.data.byId[5]?.organization?.id).toBe(expected);
});

test('an article without children says so, and one that is refused goes', () => {
  const held = articles(initialArticles, page(1, 1, { id: 5, title: 'A' }));
  const opened = articles(held, {
    type: 'FETCH_ARTICLE_CHILDREN_SUCCESS',
    payload: [],
    meta: { id: 5 },
  });
  expect(opened.data.byId[5]).toMatchObject({ title: 'A', nb_of_children: 0 });
  const refusal = {
    type: 'FETCH_ARTICLE_ERROR',
    payload: { code: 1, message: 'x' },
    meta: { id: 5 },
  };
  expect(articles(opened, refusal).data).toEqual(initialArticles.data);
});
