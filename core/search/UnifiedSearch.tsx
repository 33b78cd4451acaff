/*
 * Joins a search field, two chips, a result count and a result list around one search state. The
 * chosen scope and category are state here; on each render they are checked against the place,
 * turned into a path and a request function, and given to the search hook. The field changes the
 * hook's query, while the settings route changes the scope and category through the setter it
 * receives.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { AboveKeyboard } from '../ui/layout/AboveKeyboard';
import { openRoute } from '../ui/routes/openRoute';
import type { ScreenProps } from '../ui/routes/useClosing';
import { UnifiedSearchChips } from './components/UnifiedSearchChips';
import { UnifiedSearchHeader } from './components/UnifiedSearchHeader';
import { getFilters, getQueryKey } from './endpoints';
import { getQueryFn } from './requests';
import { UnifiedSearchList } from './results/UnifiedSearchList';
import { SearchCount } from './SearchCount';
import { getGateOrgId, withinReach } from './scopes';
import {
  type SearchParams,
  type SearchPlace,
  UnifiedSearchCategory,
  UnifiedSearchScope,
} from './searchParams';
import { useUnifiedSearch } from './useUnifiedSearch';

const MIN_QUERY_LENGTH = 3;

export type UnifiedSearchRouteParams = (Partial<SearchParams> & SearchPlace) | undefined;

/** People, posts, files and articles, found from one field. */
export function UnifiedSearch({ route: { params } }: ScreenProps<UnifiedSearchRouteParams>) {
  const navigation = useNavigation();
  // An organization from the route wins over the gate's own; without either, the organization
  // scope is not offered.
  const orgId = params?.orgId || getGateOrgId();
  const sphereId = params?.sphereId;
  // Route params only seed this state on the first render. Later changes come through the setter.
  const [chosen, setSearchParams] = useState<SearchParams>({
    scope: params?.scope ?? UnifiedSearchScope.MY_NETWORK,
    category: params?.category ?? UnifiedSearchCategory.ALL,
  });
  // The choice is stored untouched and corrected on every render, before getQueryKey sees it,
  // because that function throws on an organization or sphere scope without its id.
  const searchParams = withinReach(chosen, { orgId, sphereId });
  const { scope, category } = searchParams;
  const search = useUnifiedSearch(
    getQueryKey(searchParams, orgId, sphereId),
    getQueryFn(category),
    {
      minQueryLength: MIN_QUERY_LENGTH,
      filters: getFilters(category),
    },
  );
  // Passes the corrected params, not the stored ones, so the settings start from what is really
  // being searched.
  const openSettings = () =>
    openRoute(navigation, 'UnifiedSearchParams', {
      orgId,
      sphereId,
      searchParams,
      setSearchParams,
    });

  // The list is keyed by the search's resultsKey: when that changes, React mounts a new list, and
  // nothing such as the scroll position carries over from the old one.
  return (
    <AboveKeyboard>
      {/* Drawn here, not by the navigator: that one would hand the field its text a frame late. */}
      <UnifiedSearchHeader
        searchQuery={search.searchQuery}
        onSearchChange={search.setSearchQuery}
        onSettingsPress={openSettings}
      />
      <UnifiedSearchChips
        searchParams={searchParams}
        orgId={orgId}
        sphereId={sphereId}
        onChipPress={openSettings}
      />
      <SearchCount totalCount={search.totalCount} />
      <UnifiedSearchList
        key={search.resultsKey}
        search={search}
        scope={scope}
        orgId={orgId}
        sphereId={sphereId}
      />
    </AboveKeyboard>
  );
}
