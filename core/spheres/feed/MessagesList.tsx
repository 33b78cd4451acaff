import { useScrollToTop } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RefreshControl } from '../../device/RefreshControl';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { checkIfRefreshing } from '../../tables/ui';
import { isUnsent } from '../../tables/unsentWrites';
import { COLOR_GREY_BG, COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { useSphereColor } from '../useSphereColor';
import { FeedFoot } from './FeedFoot';
import { FeedHead } from './FeedHead';
import { RenderItem } from './RenderItem';
import { fetchFlux, REFRESH_FLUX } from './requests';
import { useMessageIdsToDisplay } from './selectors';
import { useListSight } from './sight';

type Props = { externalId: string; canWrite: boolean; routeKey: string };

/** Whoever is this near the top sees new posts come in; further down the list keeps their place. */
const NEAR_TOP = 40;

const Gap = () => <View style={styles.gap} />;

export function MessagesList({ externalId, canWrite, routeKey }: Props) {
  const dispatch = useAppDispatch();
  const color = useSphereColor(externalId);
  const trunes = useMessageIdsToDisplay(externalId);
  const isRefreshing = useAppSelector(({ ui }) => checkIfRefreshing(ui, REFRESH_FLUX));
  const list = useRef<FlashListRef<number>>(null);
  const { sight, rules } = useListSight();
  const [isAtTop, setIsAtTop] = useState(true);
  const shown = useRef(trunes);
  useScrollToTop(list);

  useEffect(() => {
    const [head = 0] = trunes;
    if (isUnsent(head) && !shown.current.includes(head))
      list.current?.scrollToTop({ animated: false });
    shown.current = trunes;
    // The list reports by places, and the same places may hold other posts now.
    list.current?.recomputeViewableItems();
  }, [trunes]);

  return (
    <View style={styles.screen}>
      <FlashList
        ref={list}
        testID="feed"
        data={trunes}
        keyExtractor={String}
        renderItem={({ item }) => (
          <RenderItem
            item={item}
            externalId={externalId}
            color={color}
            sight={sight}
            routeKey={routeKey}
          />
        )}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={<FeedHead externalId={externalId} color={color} canWrite={canWrite} />}
        ListFooterComponent={
          <FeedFoot
            externalId={externalId}
            trunes={trunes}
            sight={sight}
            isRefreshing={isRefreshing}
          />
        }
        refreshControl={
          <RefreshControl
            color={COLOR_GREY_NIGHT}
            refreshing={isRefreshing}
            onRefresh={() => dispatch(fetchFlux({}, externalId, true))}
          />
        }
        viewabilityConfigCallbackPairs={rules}
        maintainVisibleContentPosition={{ disabled: isAtTop }}
        onScroll={({ nativeEvent }) => setIsAtTop(nativeEvent.contentOffset.y < NEAR_TOP)}
        onMomentumScrollBegin={() => sight.set({ isScrolling: true })}
        onMomentumScrollEnd={() => sight.set({ isScrolling: false })}
        showsVerticalScrollIndicator={false}
        // A survey may ask for a text.
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_GREY_BG },
  gap: { height: SPACING_M },
});
