/*
 * Shows a wheel of values in a dialog and reports each new choice to the route's `action` while
 * the dialog stays open. Local state holds the chosen value so that the wheel can mark its row.
 * There is no accept step, so closing takes back nothing that was already reported.
 */
import { useState } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_BLACK_LIGHT, COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { CloseButton } from '../buttons/CloseButton';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { Modal } from './Modal';
import { WheelPicker } from './WheelPicker';

export type SelectPickerRouteParams = {
  values: { label: string; value: string | number }[];
  /**
   * Has to equal one of the parsed values; otherwise the wheel starts on its first row with no row
   * marked.
   */
  initialValue: number;
  /** Receives each newly chosen value at once. */
  action: (value: number) => void;
  width?: DimensionValue;
  /** Of the values that aren't chosen. */
  color?: string;
};

export function SelectPicker({ route }: ScreenProps<SelectPickerRouteParams>) {
  const { config } = useConfigContext();
  const { close } = useClosing();
  const { values, initialValue, action, width = '50%', color = COLOR_BLACK_LIGHT } = route.params;
  const [value, setValue] = useState(initialValue);
  // The wheel works with numbers, so text is parsed in base 10: '15' becomes 15, and 2.5 is cut to
  // 2. `action` receives the parsed number.
  const items = values.map((item) => ({
    label: item.label,
    value: Number.parseInt(String(item.value), 10),
  }));
  return (
    <Modal onClose={() => close()}>
      <View style={[styles.card, { width }]}>
        <CloseButton onPress={() => close()} />
        <WheelPicker
          items={items}
          value={value}
          onChange={(next) => {
            setValue(next);
            action(next);
          }}
          color={color}
          selectedColor={config.color.primary}
        />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: {
    maxHeight: '80%',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
});
