import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { COLOR_RED_BRIGHT, COLOR_WHITE_DEFAULT, FONT_BOLD } from '../theme/theme';
import { KvText } from './KvText';

type Props = { children: number | string; style?: StyleProp<ViewStyle> };

/** How a count is written where there is room for two digits. */
export const cappedCount = (count: number) => (count > 99 ? '+99' : count);

/** The red count of unread news at the corner of a logo. */
export function NewsBadge({ children, style }: Props) {
  return (
    <View style={[styles.pill, style]}>
      <KvText style={styles.count}>{children}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    position: 'absolute',
    minWidth: 20,
    height: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_RED_BRIGHT,
  },
  count: { color: COLOR_WHITE_DEFAULT, fontFamily: FONT_BOLD, fontSize: 12 },
});
