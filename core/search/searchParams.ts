/** Where a search looks. */
export const UnifiedSearchScope = {
  MY_NETWORK: 'MY_NETWORK',
  KELVARO_NETWORK: 'KELVARO_NETWORK',
  SPHERE: 'SPHERE',
  ORG: 'ORGANIZATION',
} as const;
export type UnifiedSearchScope = (typeof UnifiedSearchScope)[keyof typeof UnifiedSearchScope];

/** What a search looks for, in the order in which screens list it. */
export const UnifiedSearchCategory = {
  ALL: 'all',
  PEOPLE: 'people',
  MESSAGES: 'messages',
  BOXRESOURCES: 'boxresources',
  ARTICLES: 'articles',
} as const;
export type UnifiedSearchCategory =
  (typeof UnifiedSearchCategory)[keyof typeof UnifiedSearchCategory];

export type SearchParams = { scope: UnifiedSearchScope; category: UnifiedSearchCategory };

/** The organization and the sphere that the scopes of these names stand for. */
export type SearchPlace = { orgId?: number; sphereId?: string };
