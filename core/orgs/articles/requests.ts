/*
 * Builds the actions that fetch an organization's articles, a single article or its children. Each
 * carries a load name in its `meta`, under which the article's page later finds in the store's
 * `loads` whether the request is running, done or refused.
 */
import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes, type RequestParams } from '../../api/requestActions';
import { PAGINATION_LIMIT } from '../../tables/articles';
import { Portal, Status } from './layouts';

/**
 * Build the names with these functions on both sides, or a reader misses its request. Article 5
 * and its children load apart, as `article 5` and `article children 5`.
 */
export const stripLoad = (orgId: number) => `article strip ${orgId}`;
export const treeLoad = (orgId: number) => `article tree ${orgId}`;
export const articleLoad = (id: number) => `article ${id}`;
export const childrenLoad = (id: number) => `article children ${id}`;

/**
 * `currentPage` is undefined for the strip, which asks for no page.
 */
function fetchArticles(orgId: number, params: RequestParams, load: string): ApiCallAction {
  return {
    url: apiPath`/organizations/${orgId}/articles`,
    method: 'GET',
    params,
    types: getDefaultTypes('FETCH_ARTICLES'),
    meta: { currentPage: params.page, orgId, load },
  };
}

export function fetchStrip(orgId: number) {
  const params = { portal: Portal.INTERNAL, status: Status.PUBLISHED, depth: 2, mode: 'flat' };
  return fetchArticles(orgId, params, stripLoad(orgId));
}

/**
 * `getNextPage` tells which page is lacking: 1 for another organization's tree, otherwise the one
 * after the current.
 */
export function fetchTreePage(orgId: number, page: number) {
  const params = {
    portal: Portal.INTERNAL,
    with_root_article: 1,
    status: Status.PUBLISHED,
    depth: 2,
    page,
    limit: PAGINATION_LIMIT,
  };
  return fetchArticles(orgId, params, treeLoad(orgId));
}

export const fetchArticle = (id: number): ApiCallAction => ({
  url: apiPath`/articles/${id}`,
  method: 'GET',
  types: getDefaultTypes('FETCH_ARTICLE'),
  meta: { id, load: articleLoad(id) },
});

export const fetchArticleChildren = (id: number): ApiCallAction => ({
  url: apiPath`/articles/${id}/children`,
  method: 'GET',
  types: getDefaultTypes('FETCH_ARTICLE_CHILDREN'),
  meta: { id, load: childrenLoad(id) },
});
