/*
 * Builds one request function per category from a shared factory, and hands them out by category.
 * Each function takes a path, a query and a page, and returns a thunk that asks the platform,
 * drops null and repeated results, and turns the rest into list items. The page it resolves to
 * also carries the total and the number of the next page, which is how paging goes on.
 */
import { RequestMethod } from '../api/requestActions';
import { askPlatform } from '../store/askPlatform';
import type { QueryPage } from '../store/pagedQuery';
import type { AppDispatch } from '../store/store';
import { appendNew } from '../tables/entityTable';
import type { SearchFilters } from './endpoints';
import type { UnifiedSearchCategory } from './searchParams';
import {
  articleItem,
  boxResourceItem,
  type Found,
  mixedItem,
  personItem,
  type SearchItem,
} from './searchResults';

/**
 * Serves as the page size asked for and as the step between the ranks of two pages, so both have
 * to change together.
 */
const LIMIT = 20;

type PageRequest = { url: string; query: string; page?: number; filters?: SearchFilters };

type Answer<Result> = {
  data?: (Result | null)[] | null;
  pagination?: { per_page: number; total: number } | null;
};

export type SearchPage = QueryPage<SearchItem, number>;

/** Fetches one page of what a search finds. */
export type SearchFunction = (
  request: PageRequest,
  signal?: AbortSignal,
) => (dispatch: AppDispatch) => Promise<SearchPage>;

/**
 * The distinct step sees a single page at a time and by default keeps everything.
 */
function searching<Result>(
  method: RequestMethod,
  toItem: (result: Result, rank: number) => SearchItem,
  distinct = (results: Result[]) => results,
): SearchFunction {
  return ({ url, query, page = 1, filters }, signal) =>
    async (dispatch) => {
      // The filters are spread last, so one named like a parameter before it would win.
      const params = { query, page, limit: LIMIT, sort: 'score', ...filters };
      const answer = await dispatch(askPlatform<Answer<Result>>({ url, method, params }, signal));
      // Rejecting here lets the caller see a failure instead of an empty page.
      if (!answer) throw new Error('No error and no result - should never happen');
      const { data, pagination } = answer;
      // Nulls go first, because the distinct step and toItem both expect real results.
      const results = distinct((data ?? []).filter((result) => result !== null));
      // Ranks run on across pages: index 4 on page 3 gets 2 * 20 + 4 = 44. The next page follows
      // from the platform's own numbers, not from the rows left after filtering. With 20 per page
      // and 45 in all, page 2 gives 40 < 45 and so 3, while page 3 gives 60 and ends the list.
      // Without pagination there is no next page.
      return {
        rows: results.map((result, index) => toItem(result, (page - 1) * LIMIT + index)),
        total: pagination?.total,
        next: pagination && page * pagination.per_page < pagination.total ? page + 1 : undefined,
      };
    };
}

/** The platform finds a person once for each profile that matches. */
const eachPersonOnce = (people: Found['PERSON'][]) =>
  appendNew([], people, (person) => person.external_id || person);

export const searchPeople = searching(RequestMethod.POST, personItem, eachPersonOnce);

const SEARCHES: Record<UnifiedSearchCategory, SearchFunction> = {
  all: searching(RequestMethod.POST, mixedItem),
  people: searchPeople,
  messages: searching(RequestMethod.GET, mixedItem),
  boxresources: searching(RequestMethod.POST, boxResourceItem),
  articles: searching(RequestMethod.GET, articleItem),
};

/**
 * The functions are made once, when the module loads, so a category gives the same reference on
 * every render.
 */
export const getQueryFn = (category: UnifiedSearchCategory) => SEARCHES[category];
