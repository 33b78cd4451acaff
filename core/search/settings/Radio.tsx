/*
 * Draws a row with a label, an optional icon and a round box that is filled when chosen. The row
 * holds no state: the parent says through `value` which one is chosen and learns of a press
 * through `onPress`. A `reason` both disables the row and is printed beneath it.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

/**
 * Shared by the box and the margin of the reason, so that both change together.
 */
const BOX = 25;

type Props = {
  label: string;
  iconName?: IconName;
  value: boolean;
  /** Why it can't be chosen. */
  reason?: string;
  /** Parts it from the row above. */
  hasLine: boolean;
  onPress: () => void;
};

/** One of several choices, as a row. */
export function Radio({ label, iconName, value, reason, hasLine, onPress }: Props) {
  const { primary } = useConfigContext().config.color;
  // Has to be undefined for a choice that is available; any string disables the row.
  const disabled = reason !== undefined;
  const color = disabled ? COLOR_GREY_NIGHT : COLOR_BLACK_DEFAULT;
  // Being chosen outweighs being disabled: such a row keeps the filled box but shows no check
  // mark.
  const fill = value ? { backgroundColor: primary, borderColor: primary } : disabled && styles.off;
  // Pressing the row that is already chosen does nothing, so `onPress` stands for a real change.
  return (
    <>
      {hasLine && <View style={styles.line} />}
      <Touchable
        accessibilityRole="radio"
        aria-checked={value}
        disabled={disabled}
        onPress={() => value || onPress()}
        style={styles.row}
      >
        {iconName && <KvIcon name={iconName} size={18} color={color} />}
        <KvText style={[styles.label, { color }]}>{label}</KvText>
        <View style={[styles.box, fill]}>
          {value && !disabled && <KvIcon name="check" size={12} color={COLOR_WHITE_DEFAULT} />}
        </View>
      </Touchable>
      {disabled && <KvText style={styles.reason}>{reason}</KvText>}
    </>
  );
}

/**
 * Half of `BOX` as radius makes the box a circle. The right margin of `reason` adds up the row's
 * padding, the box and the gap, so the text ends where the label does; the negative top margin
 * draws it closer to its row.
 */
const styles = StyleSheet.create({
  line: { height: 1, marginLeft: SPACING_M, backgroundColor: COLOR_GREY_SEPARATOR },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 50,
    paddingHorizontal: SPACING_M,
  },
  label: { flex: 1 },
  box: {
    width: BOX,
    height: BOX,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: BOX / 2,
    borderColor: COLOR_GREY_MEDIUM,
  },
  off: { backgroundColor: COLOR_GREY_LIGHT },
  reason: {
    marginTop: -6,
    marginBottom: SPACING_S,
    marginLeft: SPACING_M,
    marginRight: SPACING_M + BOX + SPACING_S,
    color: COLOR_GREY_NIGHT,
    fontFamily: FONT_REGULAR,
    fontSize: 13,
  },
});
