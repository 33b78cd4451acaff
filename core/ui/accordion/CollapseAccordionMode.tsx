/*
 * Draws a centred row that tells whether a press will show more or less. It holds no state of its
 * own and takes the open flag, the handler and the chevron's movement from the accordion.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_DARK, COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { BaseText } from '../BaseText';
import { Touchable } from '../buttons/Touchable';
import { AccordionChevron, type AccordionControl } from './AccordionChevron';

type Props = AccordionControl & { label: string };

/** Stands under a clipped preview and shows more or less of it. */
export function CollapseAccordionMode({ isOpen, onPress, chevron, disabled, label }: Props) {
  const { t } = useTranslationContext();
  // An empty label counts as none, and that is what the accordion passes by default. A label that
  // is given stays the same whether open or closed.
  const text = label || t(isOpen ? 'common-show-less' : 'common-show-more');
  return (
    <Touchable
      aria-expanded={isOpen}
      aria-label={text}
      disabled={disabled}
      onPress={onPress}
      style={styles.row}
    >
      <BaseText numberOfLines={1} style={styles.text}>
        {text}
      </BaseText>
      <AccordionChevron {...chevron} name="chevron-left" color={COLOR_GREY_DARK} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    gap: SPACING_S,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  text: { flexShrink: 1, fontSize: 15, color: COLOR_GREY_DARK },
});
