/*
 * Draws an accordion control around a header supplied by the caller, with the whole row as the
 * area to press. The open state and the chevron's movement come from the accordion.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { AccordionChevron, type AccordionControl } from './AccordionChevron';

type Props = AccordionControl & {
  header?: ReactNode;
  /**
   * Only spoken, never drawn: the header is what can be seen.
   */
  label?: string;
  iconSize?: number;
  iconColor?: string;
};

export function CustomAccordionMode({
  isOpen,
  onPress,
  chevron,
  disabled,
  header,
  label,
  iconSize,
  iconColor,
}: Props) {
  // A disabled row loses its chevron, so it doesn't look as if it could open.
  return (
    <Touchable
      aria-label={label}
      aria-expanded={isOpen}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.header}>{header}</View>
      {!disabled && (
        <AccordionChevron {...chevron} name="chevron-right" size={iconSize} color={iconColor} />
      )}
    </Touchable>
  );
}

/**
 * The height is fixed, so a taller header doesn't stretch the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 45,
    paddingHorizontal: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  header: { flexShrink: 1 },
});
