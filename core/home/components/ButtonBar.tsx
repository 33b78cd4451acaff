/*
 * Draws a full-width bar with an organization icon, a label and a chevron, all of it one touch
 * target.
 */
import { StyleSheet } from 'react-native';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_LIGHT, SPACING_M, SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

/**
 * Without an iconColor the icon gets undefined and its colour is left to KvIcon.
 */
type Props = { label: string; iconColor?: string; onPress: () => void };

export function ButtonBar({ label, iconColor, onPress }: Props) {
  return (
    <Touchable onPress={onPress} style={styles.bar}>
      <KvIcon name="org" size={18} color={iconColor} />
      <KvText style={styles.label}>{label}</KvText>
      <KvIcon name="chevron-right" size={14} color={COLOR_BLACK_DEFAULT} />
    </Touchable>
  );
}

/**
 * The label's flex takes the room between the icons and so holds the chevron at the right edge. A
 * minimum height instead of a fixed one lets the bar grow with a long label.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 44,
    marginHorizontal: SPACING_M,
    paddingHorizontal: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  label: { flex: 1, fontSize: 14, color: COLOR_BLACK_DEFAULT },
});
