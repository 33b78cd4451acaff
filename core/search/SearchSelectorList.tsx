/*
 * Runs a people search whose place, title and callback all come from the route, and lets the user
 * pick from what it finds. The search hook supplies the rows and the paging, this screen takes out
 * the person who isn't offered, and DynamicSelectorList draws the rest through PersonChoice. The
 * selection itself is state of this screen.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { type SelectorItem, SelectorType } from '../ui/forms/selector';
import { HeaderLeft } from '../ui/headers/HeaderLeft';
import type { ScreenProps } from '../ui/routes/useClosing';
import { getQueryKey } from './endpoints';
import { PersonChoice } from './PersonChoice';
import { getQueryFn } from './requests';
import type { SearchParams, SearchPlace } from './searchParams';
import { DynamicSelectorList } from './selection/DynamicSelectorList';
import { useUnifiedSearch } from './useUnifiedSearch';

export type SearchSelectorListParams = SearchPlace & {
  title: string;
  searchParams: SearchParams;
  /** The login of somebody who isn't offered. */
  without?: string;
  /** Receives a list of the one person chosen. */
  action: (people: SelectorItem[]) => void;
};

/** Picks one of the people of an organization or a sphere. */
export function SearchSelectorList({ route }: ScreenProps<SearchSelectorListParams>) {
  const { title, searchParams, orgId, sphereId, without, action } = route.params;
  const navigation = useNavigation();
  const [selectedData, setSelectedData] = useState<SelectorItem[]>([]);
  const search = useUnifiedSearch(
    getQueryKey(searchParams, orgId, sphereId),
    getQueryFn(searchParams.category),
  );

  const others = search.data.filter(({ key }) => key !== without);
  // Lowers the total by the rows filtered out so far: 45 in all with 20 loaded, one of them left
  // out, gives 45 - 20 + 19 = 44. Until that person's row is loaded, the total still counts them.
  // An undefined or zero total passes through unchanged.
  const totalCount = search.totalCount && search.totalCount - search.data.length + others.length;

  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerLeft: () => <HeaderLeft icon="close" iconSize={15} />,
    });
  }, [navigation, title]);

  // The spread has to come first: the filtered rows and the corrected total then replace those of
  // the search.
  return (
    <DynamicSelectorList
      {...search}
      data={others}
      totalCount={totalCount}
      type={SelectorType.SELECT}
      selectedData={selectedData}
      setSelectedData={setSelectedData}
      action={action}
      OverrideRenderItem={PersonChoice}
    />
  );
}
