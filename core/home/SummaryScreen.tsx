/*
 * Turns the stored organizations and spheres into the entries of the summary and fills the right
 * side of the header. Three selectors feed one memoized list, filtered by the enabled features,
 * which goes down to the summary. Whether that list is empty also decides if the header gets its
 * buttons. The way to create a network is shared by the header and the list, so both open the same
 * screen.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Feature } from '../config/appConfig';
import { useConfigContext } from '../config/ConfigProvider';
import { HeaderDoubleIconRight } from '../ui/headers/HeaderDoubleIconRight';
import { useSeenSelector } from '../ui/routes/CoverWatch';
import { openRoute } from '../ui/routes/openRoute';
import { Summary } from './Summary';
import {
  getAllSpheresActiveSelector,
  getOrgsFormattedWithSpheresSelector,
  getSpheresIsolateSelector,
} from './selectors';
import { createSummaryData } from './summaryEntries';

/** The first screen of a signed-in user: their organizations and spheres. */
export function SummaryScreen() {
  const { config, isFeatureEnabled } = useConfigContext();
  const { GATE_ORG_ID } = config.env;
  const navigation = useNavigation();
  // Only the sides are padded here, which matters in landscape, where a notch may cover the
  // content.
  const { left, right } = useSafeAreaInsets();
  const orgs = useSeenSelector(getOrgsFormattedWithSpheresSelector);
  const isolated = useSeenSelector(getSpheresIsolateSelector);
  const active = useSeenSelector(getAllSpheresActiveSelector);
  // Built again only when a selector's result or the feature check changes, so other renders hand
  // the same array down.
  const summaryData = useMemo(
    () => createSummaryData({ orgs, isolated, active }, isFeatureEnabled),
    [orgs, isolated, active, isFeatureEnabled],
  );

  // Kept stable because it is a dependency of the header effect, which would otherwise set the
  // options at each render.
  const goToTheNetworkCreation = useCallback(
    () => openRoute(navigation, 'Online', { screen: 'SphereTypeChoice' }),
    [navigation],
  );
  const canCreate = isFeatureEnabled(Feature.NETWORK_CREATION);
  const hasBlocks = summaryData.length > 0;

  // A layout effect, so that the buttons are set before the screen is painted and don't appear a
  // moment later.
  useLayoutEffect(() => {
    // Without entries the effect sets nothing; it runs again as soon as there are some.
    if (!hasBlocks) return;
    // The setting is text while the search takes a number: '42' becomes 42. When it isn't set, the
    // search gets no organization.
    const orgId = GATE_ORG_ID ? Number.parseInt(GATE_ORG_ID, 10) : undefined;
    const search = () =>
      openRoute(navigation, 'Online', { screen: 'UnifiedSearch', params: { orgId } });
    // The search icon comes in both cases, the creation icon only with its feature.
    const headerRight = () => (
      <HeaderDoubleIconRight
        firstIcon={{ icon: 'search', iconSize: 22, onPress: search }}
        secondIcon={
          canCreate
            ? { icon: 'add-sphere', iconSize: 24, onPress: goToTheNetworkCreation }
            : undefined
        }
      />
    );
    navigation.setOptions({ headerRight } as object);
  }, [navigation, hasBlocks, canCreate, GATE_ORG_ID, goToTheNetworkCreation]);

  return (
    <View style={[styles.screen, { paddingLeft: left, paddingRight: right }]}>
      <Summary summaryData={summaryData} goToTheNetworkCreation={goToTheNetworkCreation} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
