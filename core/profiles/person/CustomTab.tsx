/*
 * Puts a row of equal-width titles over a pager and keeps the two in step. Both are built from the
 * same `tabs` array in the same order, so an index means the same entry in the bar and among the
 * pages. No state is held here: `Pager` hands `renderBar` the current index and a `select`
 * callback, a press on a title calls `select` with its own index, and the matching title is drawn
 * in the primary colour.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import {
  baseStyles,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_SEPARATOR,
  COLOR_TRANSPARENT,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';
import { Pager } from '../../ui/layout/Pager';
import { textStyles } from '../../ui/styles/textStyles';

type Props = { tabs: { title: string; page: ReactNode }[] };

/** Pages side by side, under a bar of their titles. */
export function CustomTab({ tabs }: Props) {
  const { primary } = useConfigContext().config.color;
  // The title is the React key of both the page and its tab, so titles must differ within one
  // call.
  return (
    <Pager
      style={baseStyles.flex1}
      pages={tabs.map(({ title, page }) => ({ key: title, page }))}
      renderBar={(current, select) => (
        <View accessibilityRole="tablist" style={styles.bar}>
          {tabs.map(({ title }, index) => (
            <Touchable
              key={title}
              accessibilityRole="tab"
              aria-selected={index === current}
              activeOpacity={0.5}
              onPress={() => select(index)}
              style={[styles.tab, index === current && { borderBottomColor: primary }]}
            >
              <KvText
                numberOfLines={1}
                style={[textStyles.h2, styles.title, index === current && { color: primary }]}
              >
                {title}
              </KvText>
            </Touchable>
          ))}
        </View>
      )}
    />
  );
}

/**
 * Every tab has a 2-pixel bottom border from the start, transparent until selected. Selection
 * changes just its colour, so the titles don't shift.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: COLOR_GREY_SEPARATOR },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: 46,
    borderBottomWidth: 2,
    borderBottomColor: COLOR_TRANSPARENT,
  },
  title: { color: COLOR_BLACK_LIGHT, textTransform: 'uppercase' },
});
