/*
 * Sets a page's main button, and a link if there is one, on a white bar with a shadow along its
 * upper edge.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M, SPACING_S } from '../../theme/theme';

/** A page's button, and perhaps a link under it, which stay in view. */
export function BottomBar({ link, children }: { link?: ReactNode; children: ReactNode }) {
  // Any falsy link counts as none, so callers may pass the result of a condition. The bar then
  // adds its own space at the bottom.
  return (
    <View style={[styles.bar, !link && styles.withoutLink]}>
      {children}
      {link}
    </View>
  );
}

/**
 * The negative offset casts the shadow upwards. The appended 33 is a hex alpha of 51 / 255 = 0.2,
 * which needs a colour of six hex digits before it.
 */
const styles = StyleSheet.create({
  bar: {
    paddingTop: SPACING_S,
    paddingHorizontal: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
    boxShadow: `0 -6px 6px -4px ${COLOR_GREY_NIGHT}33`,
  },
  withoutLink: { paddingBottom: SPACING_M },
});
