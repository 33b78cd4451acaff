/*
 * Shows scenes as pages of a horizontal pager, with a row of pills above to choose from. The
 * scroll position leads: a pressed pill only scrolls the pager, and the scroll events that follow
 * set the current index, just as a swipe does. All scenes are mounted from the start, so each
 * keeps its state while another is in view. Pills and pages share the order of the routes, which
 * lets one index serve both.
 */
import { type ComponentType, type ReactNode, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { COLOR_GREY_LIGHT, COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M } from '../theme/theme';
import { KvText } from './KvText';
import { Touchable } from './Touchable';
import { touchSlop } from './touchArea';

export type RoundedTab = { key: string; title: string; icon?: string };

type Props<Tab extends RoundedTab> = {
  routes: readonly Tab[];
  /** From a tab's key to its scene. */
  map: Record<string, ComponentType>;
  /**
   * Where this returns null or undefined for a tab, the plain title is drawn.
   */
  renderLabel?: (tab: Tab) => ReactNode;
  centerTabBar?: boolean;
};

/** A few scenes side by side, under a row of pills. */
export function RoundedTabs<Tab extends RoundedTab>({
  routes,
  map,
  renderLabel,
  centerTabBar = false,
}: Props<Tab>) {
  const pager = useRef<ScrollViewInstance>(null);
  // The window's width is a first guess, replaced by the measured one after layout. Page width,
  // scroll target and current index all depend on it, so they must use the same value.
  const [width, setWidth] = useState(useWindowDimensions().width);
  const [current, setCurrent] = useState(0);

  // The nearest page counts as current, so the pill changes halfway through a swipe: at a width of
  // 400, an offset of 190 gives 0 and 250 gives 1.
  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setCurrent(Math.round(nativeEvent.contentOffset.x / width));

  return (
    <View style={styles.tabs} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View accessibilityRole="tablist" style={[styles.bar, centerTabBar && styles.centred]}>
        {routes.map((tab, index) => (
          <Touchable
            key={`${tab.key}-${tab.title}`}
            accessibilityRole="tab"
            aria-label={tab.title}
            aria-selected={index === current}
            disabled={index === current}
            hitSlop={touchSlop(44, 32)}
            onPress={() => pager.current?.scrollTo({ x: index * width })}
            style={[styles.tab, index === current && styles.current]}
          >
            {renderLabel?.(tab) ?? <KvText style={styles.title}>{tab.title}</KvText>}
          </Touchable>
        ))}
      </View>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        onScroll={follow}
        scrollEventThrottle={50}
      >
        {routes.map(({ key, title }) => {
          // A route without a scene still gets an empty page; leaving it out would shift the pages
          // after it away from their pills.
          const Scene = map[key];
          return (
            <View key={`${key}-${title}`} style={{ width }}>
              {Scene && <Scene />}
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexShrink: 1, flexGrow: 1, minHeight: 150 },
  bar: {
    flexDirection: 'row',
    height: 34,
    marginTop: 20,
    marginBottom: 8,
    paddingHorizontal: 20,
    borderRadius: 17,
  },
  centred: { justifyContent: 'center' },
  tab: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: SPACING_M,
    borderRadius: 16,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  current: { backgroundColor: COLOR_GREY_LIGHT },
  title: { color: COLOR_GREY_NIGHT },
});
