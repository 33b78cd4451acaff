import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';

/** The white block of a widget, set apart from the one above. */
export function WidgetContainer({ children }: { children: ReactNode }) {
  return <View style={styles.block}>{children}</View>;
}

const styles = StyleSheet.create({
  block: { marginTop: SPACING_S, backgroundColor: COLOR_WHITE_DEFAULT },
});
