import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_GREY_DARK, COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';

type Props = {
  value?: boolean;
  label?: string;
  /** Told the new state. The box changes by itself; `value` overrides it whenever that changes. */
  onPress: (isTicked: boolean) => void;
  disabled?: boolean;
  color?: string;
  /** One of several choices: a radio button. */
  round?: boolean;
  borderWidth?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

export function Checkbox({
  value = false,
  label,
  onPress,
  disabled = false,
  color,
  round = false,
  borderWidth = 2,
  style,
  accessibilityLabel = label,
}: Props) {
  const { config } = useConfigContext();
  const [isTicked, setIsTicked] = useState(value);
  const [givenValue, setGivenValue] = useState(value);
  if (value !== givenValue) {
    setGivenValue(value);
    setIsTicked(value);
  }
  const fill = color ?? config.color.primary;
  const press = () => {
    onPress(!isTicked);
    setIsTicked(!isTicked);
  };
  return (
    <Touchable
      accessibilityRole={round ? 'radio' : 'checkbox'}
      aria-checked={isTicked}
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={press}
      style={[styles.row, style]}
    >
      <View
        style={[
          styles.box,
          { borderRadius: round ? 13 : 5 },
          isTicked
            ? { backgroundColor: fill }
            : { borderWidth, borderColor: disabled ? COLOR_GREY_DARK : fill },
        ]}
      >
        {isTicked && <KvIcon name="check" size={11} color={COLOR_WHITE_DEFAULT} />}
      </View>
      {!!label && <KvText style={styles.label}>{label}</KvText>}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, minWidth: 44 },
  box: {
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  label: { flexShrink: 1, marginLeft: SPACING_S, paddingVertical: 4, lineHeight: 20 },
});
