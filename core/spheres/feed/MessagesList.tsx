import { useBottomTabBarHeight } from '@react-navigation/bottom-tabs';
import { useIsFocused, useScrollToTop } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { checkIfRefreshing } from '../../tables/ui';
import { isUnsent } from '../../tables/unsentWrites';
import { COLOR_GREY_BG, COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { useKeyboardOverlap } from '../../ui/layout/AboveKeyboard';
import { useSphereColor } from '../useSphereColor';
import { FeedFoot } from './FeedFoot';
import { FeedHead } from './FeedHead';
import { RenderItem } from './RenderItem';
import { fetchFlux, REFRESH_FLUX } from './requests';
import { useMessageIdsToDisplay } from './selectors';
import type { ListSight } from './sight';
import { useOneByOne } from './useOneByOne';

type Props = ListSight & { externalId: string; canWrite: boolean; routeKey: string };

/** Whoever is this near the top sees new posts come in; further down the list keeps their place. */
const NEAR_TOP = 40;

const Gap = () => <View style={styles.gap} />;

/** Goes to the top for a post that the user has just written, once the composer has left the screen. */
function useShowOwnPost(list: RefObject<FlashListRef<number> | null>, trunes: number[]) {
  const isFocused = useIsFocused();
  const before = useRef(trunes);
  const isDue = useRef(false);
  useEffect(() => {
    const [head = 0] = trunes;
    if (isUnsent(head) && !before.current.includes(head)) isDue.current = true;
    before.current = trunes;
    if (!isDue.current || !isFocused) return;
    isDue.current = false;
    list.current
      ?.scrollToIndex({ index: 0, animated: false })
      .then(() => list.current?.scrollToTop({ animated: false }));
  }, [list, trunes, isFocused]);
}

export function MessagesList({ externalId, canWrite, routeKey, sight, rules }: Props) {
  const dispatch = useAppDispatch();
  const color = useSphereColor(externalId);
  const trunes = useMessageIdsToDisplay(externalId);
  const drawn = useOneByOne(trunes);
  const isRefreshing = useAppSelector(({ ui }) => checkIfRefreshing(ui, REFRESH_FLUX));
  const list = useRef<FlashListRef<number>>(null);
  const [isAtTop, setIsAtTop] = useState(true);
  // A survey may ask for a text.
  const paddingBottom = useKeyboardOverlap(useBottomTabBarHeight());
  useScrollToTop(list);
  useShowOwnPost(list, trunes);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the list reports by places, and the same places may hold other posts now
  useEffect(() => {
    // Of a rule that no row meets any more, the list says nothing.
    sight.set({ whole: [], large: [], visible: [] });
    list.current?.recomputeViewableItems();
  }, [trunes, sight]);

  return (
    <View style={[styles.screen, { paddingBottom }]}>
      <FlashList
        ref={list}
        testID="feed"
        data={drawn}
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
            onRefresh={() => void dispatch(fetchFlux({}, externalId, true))}
          />
        }
        viewabilityConfigCallbackPairs={rules}
        maintainVisibleContentPosition={{ disabled: isAtTop }}
        onScroll={({ nativeEvent }) => setIsAtTop(nativeEvent.contentOffset.y < NEAR_TOP)}
        onMomentumScrollBegin={() => sight.set({ isScrolling: true })}
        onMomentumScrollEnd={() => sight.set({ isScrolling: false })}
        // A finger that catches the list ends its flight without the event above.
        onScrollEndDrag={() => sight.set({ isScrolling: false })}
        showsVerticalScrollIndicator={false}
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
