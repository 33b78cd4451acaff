/*
 * Maps scopes and categories to translation keys and icons, and builds the function that names a
 * scope. The maps are keyed by the enums' values, not by their member names. The hook reads names
 * from the store, so its labels change once an organization or sphere is loaded.
 */
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { getOrgSelector } from '../orgs/selectors';
import { getNameSelector } from '../spheres/selectors';
import { useAppSelector } from '../store/hooks';
import type { IconName } from '../ui/KvIcon';
import { type SearchPlace, type UnifiedSearchCategory, UnifiedSearchScope } from './searchParams';

const UnifiedSearchScopeI18n: Record<UnifiedSearchScope, string> = {
  MY_NETWORK: 'my-networks',
  KELVARO_NETWORK: 'all-app',
  SPHERE: 'sphere',
  ORGANIZATION: 'organization',
};

/**
 * Partial on purpose of its type: the two network scopes have no icon here, and whoever reads the
 * map has to supply a fallback.
 */
export const UnifiedSearchScopeIcon: Partial<Record<UnifiedSearchScope, IconName>> = {
  SPHERE: 'sphere',
  ORGANIZATION: 'org',
};

/**
 * The full Record makes a new category a type error until it has a text here.
 */
export const UnifiedSearchCategoryI18n: Record<UnifiedSearchCategory, string> = {
  all: 'all-categories',
  people: 'people',
  messages: 'messages',
  boxresources: 'files',
  articles: 'articles',
};

export const UnifiedSearchCategoryIcon: Record<UnifiedSearchCategory, IconName> = {
  all: 'all',
  people: 'directory',
  messages: 'post',
  boxresources: 'file',
  articles: 'article',
};

/** What each scope is called: an organization and a sphere go by their names once those are known. */
export function useScopeLabel({ orgId, sphereId }: SearchPlace) {
  const { t } = useTranslationContext();
  const app = useConfigContext().config.env.APP_NAME;
  const orgName = useAppSelector((state) => getOrgSelector(state, { orgId })?.name);
  const sphereName = useAppSelector((state) => getNameSelector(state, { externalId: sphereId }));
  // A missing or empty name falls through to the translated word, so a sphere reads as the general
  // term first and by its name later. The app name goes along with each translation, for the texts
  // that use it.
  return (scope: UnifiedSearchScope) =>
    (scope === UnifiedSearchScope.ORG && orgName) ||
    (scope === UnifiedSearchScope.SPHERE && sphereName) ||
    t(UnifiedSearchScopeI18n[scope], { app });
}
