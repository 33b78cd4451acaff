import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import {
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  FONT_BOLD,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { MaybeTouchable } from '../buttons/MaybeTouchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';

type Props = {
  text: string;
  /** Drawn upside down: "chevron-left" points to the right. */
  icon?: string;
  iconColor?: string;
  onPress?: () => void;
  /** What screen readers call the press, where the title doesn't say it. */
  actionLabel?: string;
  showIcon?: boolean;
  disabled?: boolean;
  style?: StyleProp<TextStyle>;
};

/** The title band of a section. With an icon, the whole band can be pressed. */
export function SubHeader({
  text,
  icon,
  iconColor = COLOR_GREY_NIGHT,
  onPress,
  actionLabel,
  showIcon = true,
  disabled = false,
  style,
}: Props) {
  const glyph = showIcon ? icon : undefined;
  return (
    <MaybeTouchable
      onPress={glyph ? onPress : undefined}
      aria-label={actionLabel}
      disabled={disabled}
      style={styles.band}
    >
      <KvText role="heading" style={[styles.title, style]}>
        {text}
      </KvText>
      {glyph && (
        <KvIcon
          name={glyph}
          size={15}
          color={disabled ? COLOR_GREY_NIGHT : iconColor}
          style={[styles.icon, disabled && styles.disabled]}
        />
      )}
    </MaybeTouchable>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 44,
    paddingHorizontal: SPACING_M,
    paddingVertical: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  title: { flex: 1, fontSize: 16, fontFamily: FONT_BOLD },
  icon: { transform: [{ rotate: '180deg' }] },
  disabled: { opacity: 0.4 },
});
