import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
} from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { touchSlop } from '../buttons/touchArea';
import { KvText } from '../KvText';
import { Pager } from './Pager';

export type RoundedTab = { key: string; title: string; icon?: string };

type Props<Tab extends RoundedTab> = {
  routes: readonly Tab[];
  /** From a tab's key to its scene. */
  map: Record<string, ComponentType>;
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
  const pages = routes.map(({ key }) => {
    const Scene = map[key];
    return { key, page: Scene && <Scene /> };
  });
  return (
    <Pager
      style={styles.tabs}
      pages={pages}
      renderBar={(current, select) => (
        <View accessibilityRole="tablist" style={[styles.bar, centerTabBar && styles.centred]}>
          {routes.map((tab, index) => (
            <Touchable
              key={`${tab.key}-${tab.title}`}
              accessibilityRole="tab"
              aria-label={tab.title}
              aria-selected={index === current}
              hitSlop={touchSlop(44, 32)}
              onPress={() => select(index)}
              style={[styles.tab, index === current && styles.current]}
            >
              {renderLabel?.(tab) ?? <KvText style={styles.title}>{tab.title}</KvText>}
            </Touchable>
          ))}
        </View>
      )}
    />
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
