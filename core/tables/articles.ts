/*
 * Keeps articles in two places: a table by id for the portals' trees and single articles, and a
 * flat list for the home's strips. `FETCH_ARTICLES_SUCCESS` feeds both, and the presence of
 * `meta.currentPage` decides which. A tree page goes through `addPage`, which removes what a first
 * page replaces, adds the new entities and works out whether more follow. An organization's first
 * page must come before its later ones, as these are accepted only while `orgId` is still theirs.
 */
import type { ApiErrorBody } from '../api/errors';
import {
  createTable,
  dropRecords,
  type EntityTable,
  listOf,
  mergeItems,
  patch,
} from './entityTable';

export type ArticleEntity = {
  id: number;
  parent_id?: number | null;
  org_id?: number | null;
  /**
   * Articles from pages and children lists have this id settled by `buildById`; a single article
   * keeps what was sent, so read the owner through `getOwner`.
   */
  organization?: { id?: number; [sentByPlatform: string]: unknown };
  title?: string;
  content?: string;
  column?: string;
  banner?: string;
  logo?: string;
  thumbnail?: string;
  color?: string;
  layout?: number;
  /** Absent while not known. */
  nb_of_children?: number;
  creation_timestamp?: number;
  lastupdate_timestamp?: number;
  creator?: { fullname?: string; avatar?: string; login?: string };
  editor?: { fullname?: string; profile?: { avatar?: string }; login?: string };
  cloudfiles?: { file_name: string; public_url: string }[];
  stamps?: { id: number; label: string; hexa_color?: string }[];
};

export type ArticlesState = {
  /** The article trees of the portals, and every article fetched by itself. */
  data: EntityTable<ArticleEntity>;
  /** The strips of the home, of all organizations together. */
  list: ArticleEntity[];
  error: ApiErrorBody | null;
  isFetching: boolean;
  /** The organization whose first page came last: the numbers below count its pages. */
  orgId: number | null;
  total: number;
  currentPage: number;
  per_page: number;
  loadMore: boolean;
};

type Refusal = { payload: ApiErrorBody };
type TreePage = {
  payload: { data: ArticleEntity[]; pagination?: { total: number } };
  meta: { currentPage: number; orgId: number };
};
/**
 * `currentPage` is declared as absent so that the type guard can read it on both kinds of action.
 */
type Strip = { payload: { articles: ArticleEntity[] }; meta?: { currentPage?: undefined } };

export type ArticlesActions = {
  FETCH_ARTICLES_START: object;
  FETCH_ARTICLES_SUCCESS: TreePage | Strip;
  FETCH_ARTICLES_ERROR: Refusal;
  FETCH_ARTICLE_CHILDREN_START: object;
  FETCH_ARTICLE_CHILDREN_SUCCESS: { payload: ArticleEntity[]; meta: { id: number } };
  FETCH_ARTICLE_CHILDREN_ERROR: Refusal;
  FETCH_ARTICLE_START: object;
  FETCH_ARTICLE_SUCCESS: { payload: ArticleEntity };
  FETCH_ARTICLE_ERROR: Refusal & { meta: { id: number } };
};

export const PAGINATION_LIMIT = 25;

export const initialArticles: ArticlesState = {
  data: { byId: {}, allIds: [] },
  list: [],
  error: null,
  isFetching: false,
  orgId: null,
  total: 0,
  currentPage: 1,
  per_page: PAGINATION_LIMIT,
  loadMore: false,
};

/**
 * The last error stays while a new request runs; the answer clears it.
 */
const started = (state: ArticlesState) => patch(state, { isFetching: true });
const refused = (state: ArticlesState, { payload }: Refusal) =>
  patch(state, { error: payload, isFetching: false });
const received = (state: ArticlesState, changes: Partial<ArticlesState>) => ({
  ...state,
  ...changes,
  error: null,
  isFetching: false,
});

export const articles = createTable<ArticlesState, ArticlesActions>(
  initialArticles,
  {
    FETCH_ARTICLES_START: started,
    FETCH_ARTICLES_SUCCESS: (state, action) =>
      isFetchArticlesWithPagination(action)
        ? addPage(state, action)
        : received(state, { list: mergeItems(state.list, listOf(action.payload.articles), 'id') }),
    FETCH_ARTICLES_ERROR: refused,

    FETCH_ARTICLE_CHILDREN_START: started,
    // An empty answer is stored as a count of 0 on the article itself, since an absent count means
    // unknown. Otherwise the children join the table like those of a page.
    FETCH_ARTICLE_CHILDREN_SUCCESS: (state, { payload, meta }) =>
      received(state, {
        data:
          listOf(payload).length === 0
            ? setFields(state.data, meta.id, { nb_of_children: 0 })
            : addArticles(state.data, listOf(payload)),
      }),
    FETCH_ARTICLE_CHILDREN_ERROR: refused,

    FETCH_ARTICLE_START: started,
    FETCH_ARTICLE_SUCCESS: (state, { payload }) => {
      // The answer is merged over the held article, so fields that it lacks stay. A page, in
      // contrast, replaces its entities whole.
      const { byId, allIds } = setFields(state.data, payload.id, payload);
      return received(state, { data: { byId, allIds: [...new Set([...allIds, payload.id])] } });
    },
    // This refusal also takes the article out of the table; the other refusals leave the data as
    // it was.
    FETCH_ARTICLE_ERROR: (state, { payload, meta }) =>
      patch(state, {
        data: dropRecords(state.data, [meta.id]),
        error: payload,
        isFetching: false,
      }),
  },
  { isFetching: false },
);

/** The tree asks for pages, the strips of the home don't. */
const isFetchArticlesWithPagination = (action: TreePage | Strip): action is TreePage =>
  action.meta?.currentPage !== undefined;

/** A first page takes the place of all that its organization had, and of nothing else. */
function addPage(state: ArticlesState, { payload, meta: { currentPage, orgId } }: TreePage) {
  const { byId, allIds } = state.data;
  const isFirst = currentPage === 1;
  // While `orgId` is 7, page 2 of organization 8 would spoil the counts. Its articles are left
  // out, but the request still counts as ended.
  if (!isFirst && orgId !== state.orgId) return received(state, {});
  // Everything held for the organization goes, also children and articles fetched singly. An
  // article whose owner isn't known matches no organization and stays.
  const replaced = isFirst ? allIds.filter((id) => getOwner(byId[id]) === orgId) : [];
  const page = listOf(payload.data);
  // Without pagination the total is taken as 25, so a first page gives 25 < 25 and paging stops.
  const total = payload.pagination?.total ?? PAGINATION_LIMIT;
  // Page 2 with a total of 60 gives 50 < 60, so there is more to load; page 3 gives 75 and ends
  // it.
  return received(state, {
    data: addArticles(dropRecords(state.data, replaced), page),
    orgId,
    currentPage,
    total,
    loadMore: page.length > 0 && currentPage * state.per_page < total,
  });
}

/** The id of an article's organization. */
export const getOwner = (article?: ArticleEntity | null) =>
  article?.org_id ?? article?.organization?.id;

/**
 * Held ids keep their place and new ones go to the end: [5, 4] with a page of 3 and 5 gives [5, 4,
 * 3].
 */
const addArticles = ({ byId, allIds }: ArticlesState['data'], page: ArticleEntity[]) => ({
  byId: { ...byId, ...buildById(page) },
  allIds: [...new Set([...allIds, ...buildAllIds(page)])],
});

/**
 * `allIds` comes back as it was, so a caller that may bring a new id has to add it, as
 * `FETCH_ARTICLE_SUCCESS` does.
 */
const setFields = (
  { byId, allIds }: ArticlesState['data'],
  id: number,
  changes: Partial<ArticleEntity>,
) => ({ byId: { ...byId, [id]: { ...byId[id], ...changes } as ArticleEntity }, allIds });

/**
 * Both builders take their key from here, so map and list agree even for an article without an id,
 * which goes under 0.
 */
const getKey = ({ id }: ArticleEntity) => id ?? 0;

export const buildAllIds = (page: ArticleEntity[]) => page.map(getKey);

export const buildById = (page: ArticleEntity[]): Record<string, ArticleEntity> =>
  Object.fromEntries(
    page.map((article) => {
      const { organization, org_id } = article;
      // The id comes after the spread so that `org_id` wins over the organization's own; null and
      // undefined fall through to the latter.
      const ofOrg = { ...organization, id: org_id ?? organization?.id };
      return [getKey(article), { ...article, organization: ofOrg }];
    }),
  );
