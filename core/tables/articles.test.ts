/*
 * Checks how the articles table joins pages, which organization the paging counts for, how an
 * article's owner is chosen and what a refusal removes.
 */
import { type ArticleEntity, articles, initialArticles } from './articles';

const page = (currentPage: number, total: number, ...data: ArticleEntity[]) => ({
  type: 'FETCH_ARTICLES_SUCCESS',
  payload: { data, pagination: { total } },
  meta: { currentPage, orgId: 7 },
});

const own = (id: number, more?: object) => ({ id, org_id: 7, ...more });

test('pages follow each other until the total is reached, or one is empty', () => {
  // 1 × 25 is below the total of 60, so another page is expected.
  const first = articles(initialArticles, page(1, 60, own(5, { title: 'Old' }), own(4)));
  expect(first.loadMore).toBe(true);
  // The total has dropped to 50, which 2 × 25 reaches, so paging ends. Article 5 comes again: it
  // keeps its place in the list but is replaced whole, which is why its title is gone.
  const second = articles(first, page(2, 50, own(3), own(5, { logo: 'l' })));
  expect(second.data.allIds).toEqual([5, 4, 3]);
  expect(second.data.byId[5]).toEqual(own(5, { logo: 'l', organization: { id: 7 } }));
  expect(second.loadMore).toBe(false);
  // Here 50 is still below 60, and it is the empty page that ends the paging.
  expect(articles(first, page(2, 60)).loadMore).toBe(false);
});

test("a first page replaces its own organization's articles, and ends the pages of another", () => {
  const ofOther = (currentPage: number, id: number) => ({
    ...page(currentPage, 99, { id, org_id: 8 }),
    meta: { currentPage, orgId: 8 },
  });
  // Article 6 replaces 5, and 80 of organization 8 stays. Organization 7's first page came last,
  // so the second page of organization 8 is ignored and 81 never enters.
  const state = [page(1, 1, own(5)), ofOther(1, 80), page(1, 1, own(6)), ofOther(2, 81)].reduce(
    articles,
    initialArticles,
  );
  expect(state.data.allIds).toEqual([80, 6]);
  expect(state).toMatchObject({ orgId: 7, currentPage: 1, loadMore: false });
});

test.each([
  [7, 7],
  [null, 9],
])('an article of organization %s, sent with organization 9, belongs to %d', (org_id, expected) => {
  // A null `org_id` falls back to the organization sent along, while a 7 wins over its 9.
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
