import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_GREY_MEDIUM, COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvText } from '../KvText';

type Props = {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  labelStyle?: StyleProp<TextStyle>;
};

/** A label and its on/off switch. The whole row takes the press. */
export function SwitchRow({ label, value, onChange, disabled = false, labelStyle }: Props) {
  const { config } = useConfigContext();
  const track = {
    backgroundColor: value ? config.color.primary : COLOR_GREY_MEDIUM,
    alignItems: value ? 'flex-end' : 'flex-start',
    opacity: disabled ? 0.5 : 1,
  } as const;
  return (
    <Touchable
      accessibilityRole="switch"
      aria-label={label}
      aria-checked={value}
      activeOpacity={0.8}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={styles.row}
    >
      <KvText style={[styles.label, labelStyle]}>{label}</KvText>
      <View style={[styles.track, track]}>
        <View style={styles.thumb} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_S, minHeight: 44 },
  label: { flex: 1, fontSize: 15 },
  track: { width: 50, height: 30, padding: 2, borderRadius: 15 },
  thumb: { width: 26, height: 26, borderRadius: 13, backgroundColor: COLOR_WHITE_DEFAULT },
});
