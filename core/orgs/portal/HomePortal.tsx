import { useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useLayoutEffect } from 'react';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { Banner } from '../../ui/media/Banner';
import { getBannerPortalSelector, getNameOrgSelector } from '../selectors';
import { useOrgColor } from '../useOrgColor';
import { loadPortalWidgets } from '../widgets/requests';
import { getWidgetsWithDataSelector } from '../widgets/selectors';
import { WidgetList } from '../widgets/WidgetList';
import { loadOrg } from './requests';
import { SearchButton } from './SearchButton';

/** The first tab of a portal: the organization's banner and its widgets. */
export function HomePortal({ orgId }: { orgId: number }) {
  const { key: place } = useRoute();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const color = useOrgColor(orgId);
  const name = useAppSelector((state) => getNameOrgSelector(state, { orgId }));
  const banner = useAppSelector((state) => getBannerPortalSelector(state, { orgId }));
  const widgets = useAppSelector((state) => getWidgetsWithDataSelector(state, place, orgId));

  useLayoutEffect(() => {
    navigation.setOptions({
      title: name,
      headerRight: () => <SearchButton orgId={orgId} category="all" />,
    });
  }, [navigation, name, orgId]);

  const load = useCallback(
    (isPull = false) => {
      dispatch(loadOrg(orgId));
      // The header's bar tells that it runs: a pull has no spinner to keep.
      dispatch(loadPortalWidgets(place, orgId, isPull));
    },
    [dispatch, place, orgId],
  );

  return (
    <WidgetList widgets={widgets} owner={{ place, orgId, color }} onLoad={load}>
      {!!banner && <Banner uri={banner} />}
    </WidgetList>
  );
}
