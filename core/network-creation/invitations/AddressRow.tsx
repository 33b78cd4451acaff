import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { COLOR_GREY_SEPARATOR, SPACING_M } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { SelectedMarker } from './SelectedMarker';

/** The chosen addresses, each once, in the order of choice. */
export type Selection = { selected: string[]; onToggle: (address: string) => void };

type Props = Selection & {
  address: string;
  /** Whose address it is, for screen readers. */
  owner?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A row that takes its address into the selection, or out of it. */
export function AddressRow({ address, owner, selected, onToggle, style, children }: Props) {
  const isSelected = selected.includes(address);
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-label={owner ? `${owner}, ${address}` : address}
      aria-checked={isSelected}
      activeOpacity={1}
      onPress={() => onToggle(address)}
      style={[styles.row, style]}
    >
      {children}
      <SelectedMarker isSelected={isSelected} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_M,
    height: 44,
    borderBottomWidth: 1,
    borderColor: COLOR_GREY_SEPARATOR,
  },
});
