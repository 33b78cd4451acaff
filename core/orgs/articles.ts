/*
 * Describes the request for an organization's articles, gives a layout its icon, and selects one
 * organization's articles from the store's list. `fetchArticles` sends nothing itself: it returns
 * an action to dispatch.
 */
import { createSelector } from '@reduxjs/toolkit';
import { apiPath } from '../api/apiPath';
import { type ApiCallAction, getDefaultTypes, type RequestParams } from '../api/requestActions';
import type { RootState } from '../store/rootReducer';

export const Portal = { INTERNAL: 1, EXTERNAL: 2 } as const;
export const Status = { DRAFT: 1, PUBLISHED: 2 } as const;

export const Layout = { DEFAULT: 1, FAQ: 2, FAQ_CATEGORY: 3, FAQ_QUESTION: 4 } as const;

const LAYOUT_ICONS: Partial<Record<number, string>> = {
  [Layout.FAQ]: 'forum-sphere',
  [Layout.FAQ_CATEGORY]: 'md-bulleted-list',
  [Layout.FAQ_QUESTION]: 'question-circle',
};

/**
 * `DEFAULT` has no entry in the map, so a missing layout, 1 and any unlisted number all give
 * `article`, while 2 gives `forum-sphere`.
 */
export const getLayoutIcon = (layout: number = Layout.DEFAULT) => LAYOUT_ICONS[layout] ?? 'article';

export function fetchArticles(orgId: number, params: RequestParams): ApiCallAction {
  // The action types are the same for every organization; the id in this name tells the requests
  // apart, as in `FETCH_ARTICLES_7`.
  const name = `FETCH_ARTICLES_${orgId}`;
  return {
    url: apiPath`/organizations/${orgId}/articles`,
    method: 'GET',
    params,
    types: getDefaultTypes('FETCH_ARTICLES'),
    meta: { currentPage: params.page, orgId, loadingAction: name, errorAction: name },
  };
}

/** What the home shows of an organization's articles. */
export const getListArticlesByOrgIdSelector = createSelector(
  [({ articles }: RootState) => articles.list, (_: RootState, orgId: number) => orgId],
  (list, orgId) => list.filter(({ org_id }) => org_id === orgId),
);
