import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '../../store/rootReducer';
import { type ArticleEntity, getOwner } from '../../tables/articles';

type State = Pick<RootState, 'articles'>;
type OrgId = number | undefined;

/** What the home shows of an organization's articles. */
export const getListArticlesByOrgIdSelector = createSelector(
  [({ articles }: State) => articles.list, (_: State, orgId: number) => orgId],
  (list, orgId) => list.filter(({ org_id }) => org_id === orgId),
);

export const getArticleByIdSelector = ({ articles: { data } }: State, id: number) =>
  (data.allIds.includes(id) && data.byId[id]) || null;

/** Another organization's article makes a new list of the same records: read it with `shallowEqual`. */
export const getArticlesByOrgIdSelector = createSelector(
  [({ articles }: State) => articles.data, (_: State, orgId: OrgId) => orgId],
  ({ byId, allIds }, orgId) =>
    allIds.flatMap((id) => byId[id] ?? []).filter((article) => getOwner(article) === orgId),
);

export const getFirstChildrenFromArticleSelector = createSelector(
  [getArticlesByOrgIdSelector, (_: State, __: OrgId, id: number) => id],
  (articles, id) => articles.filter(({ parent_id }) => parent_id === id),
);

/** An article's ancestors, the root first. */
export const getParentsFromArticleSelector = createSelector(
  [getArticlesByOrgIdSelector, (_: State, __: OrgId, id: number) => id],
  (articles, id) => getBreadcrumbTrailArray(articles, id).slice(1).reverse(),
);

/** From an article upwards, as far as they are known. Two may name each other as their parent. */
function getBreadcrumbTrailArray(articles: ArticleEntity[], id: number): ArticleEntity[] {
  const byId = new Map(articles.map((article) => [article.id, article]));
  const trail = new Set<ArticleEntity>();
  let article = byId.get(id);
  while (article && !trail.has(article)) {
    trail.add(article);
    article = article.parent_id ? byId.get(article.parent_id) : undefined;
  }
  return [...trail];
}

/** The page that an organization's tree lacks. The table counts the pages of one tree only. */
export function getNextPage({ articles }: State, orgId: number): number | undefined {
  if (articles.orgId !== orgId) return 1;
  return articles.loadMore ? articles.currentPage + 1 : undefined;
}
