/*
 * Draws the default control of an accordion, a full-width row with a title and a turning chevron.
 * It holds no state: whether it is open, the press handler and the chevron's movement all come
 * from the accordion.
 */
import { StyleSheet } from 'react-native';
import { COLOR_BLACK_DEFAULT, COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { BaseText } from '../BaseText';
import { Touchable } from '../buttons/Touchable';
import { AccordionChevron, type AccordionControl } from './AccordionChevron';

type Props = AccordionControl & { label: string };

export function ClassicAccordionMode({ isOpen, onPress, chevron, disabled, label }: Props) {
  return (
    <Touchable
      aria-expanded={isOpen}
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      <BaseText numberOfLines={1} style={styles.label}>
        {label}
      </BaseText>
      <AccordionChevron {...chevron} name="chevron-left" />
    </Touchable>
  );
}

/**
 * The label may shrink, so a long title is cut short instead of pushing the chevron out of the
 * row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 45,
    paddingHorizontal: SPACING_M,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  label: { flexShrink: 1, fontSize: 18, color: COLOR_BLACK_DEFAULT },
});
