import { apiPath } from '../api/apiPath';
import { type SearchParams, UnifiedSearchCategory, UnifiedSearchScope } from './searchParams';

export const UnifiedSearchApiEndpoints = {
  SEARCH_ALL: '/search/all',
  SEARCH_MESSAGES: '/search/messages',
  SEARCH_PEOPLE: '/search/people',
  SEARCH_BOXRESOURCES: '/search/boxresources',
  SEARCH_ARTICLES: '/search/articles',
} as const;

const IN_NETWORK: Record<UnifiedSearchCategory, string> = {
  all: UnifiedSearchApiEndpoints.SEARCH_ALL,
  people: UnifiedSearchApiEndpoints.SEARCH_PEOPLE,
  messages: UnifiedSearchApiEndpoints.SEARCH_MESSAGES,
  boxresources: UnifiedSearchApiEndpoints.SEARCH_BOXRESOURCES,
  articles: UnifiedSearchApiEndpoints.SEARCH_ARTICLES,
};

/** What follows the path of a sphere or of an organization. */
const IN_PLACE = {
  all: '/search',
  people: '/people',
  messages: '/messages',
  boxresources: '/boxresources/search',
};

/** The path that answers a search. Both network scopes have the same. */
export function getQueryKey({ scope, category }: SearchParams, orgId?: number, sphereId?: string) {
  if (scope === UnifiedSearchScope.SPHERE) {
    if (!sphereId) throw new Error('ID is required for SPHERE scope');
    if (category === UnifiedSearchCategory.ARTICLES) {
      throw new Error('Articles search is not available in Sphere scope');
    }
    return apiPath`/spheres/${sphereId}` + IN_PLACE[category];
  }
  if (scope === UnifiedSearchScope.ORG) {
    if (!orgId) throw new Error('ID is required for ORG scope');
    return category === UnifiedSearchCategory.ARTICLES
      ? apiPath`/v1.1/organizations/${orgId}/articles`
      : apiPath`/organizations/${orgId}` + IN_PLACE[category];
  }
  return IN_NETWORK[category];
}

export type SearchFilters = { modes?: string[] };

/** Where posts are among the results, each comment is a result of its own. */
export const getFilters = (category: UnifiedSearchCategory): SearchFilters =>
  category === UnifiedSearchCategory.ALL || category === UnifiedSearchCategory.MESSAGES
    ? { modes: ['NO_CONCAT'] }
    : {};
