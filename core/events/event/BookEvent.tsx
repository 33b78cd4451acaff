import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { COLOR_WHITE_DEFAULT, SPACING_L, SPACING_M, SPACING_XL } from '../../theme/theme';
import { KvButton } from '../../ui/buttons/KvButton';
import { Modal } from '../../ui/dialogs/Modal';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { modalStyles } from '../../ui/styles/modalStyles';
import { textStyles } from '../../ui/styles/textStyles';
import { getEventSelector, getRemainingPlaces } from './eventRules';
import { QuantityButton, usePlacesToBook } from './QuantityButton';

export type BookEventRouteParams = {
  remainingPlaces: number;
  /** With it the remaining places follow the event while the dialog is open. */
  eventId?: number;
  accept?: (places: number) => void;
};

const DISC = 50;

/** Asks how many places to book. */
export function BookEvent({ route }: ScreenProps<BookEventRouteParams>) {
  const { eventId = 0, remainingPlaces, accept } = route.params;
  const { t } = useTranslationContext();
  const color = useConfigContext().config.color.primary;
  const { close } = useClosing();
  const event = useAppSelector((state) => getEventSelector(state, eventId));
  const quantity = usePlacesToBook(event ? getRemainingPlaces(event) : remainingPlaces);
  const count = quantity.placesToBook;
  return (
    <Modal onClose={() => close()}>
      <View style={styles.disc}>
        <KvIcon name="ticket" size={35} color={color} />
      </View>
      <View style={styles.card}>
        {quantity.remainingPlaces > 0 ? (
          <>
            <KvText role="heading" style={[textStyles.h2, textStyles.center]}>
              {t('event-how-many-places')}
            </KvText>
            <QuantityButton {...quantity} color={color} />
            <KvButton
              onPress={() => close(() => accept?.(count))}
              style={[styles.book, { borderColor: color }]}
            >
              <KvText style={{ color }}>{t('event-book-places', { count })}</KvText>
            </KvButton>
          </>
        ) : (
          <KvText style={textStyles.center}>{t('error-nb-of-places-exceeded')}</KvText>
        )}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  disc: {
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    width: DISC,
    height: DISC,
    marginBottom: -DISC / 2,
    borderRadius: DISC / 2,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  card: {
    ...modalStyles.container,
    alignItems: 'center',
    gap: SPACING_M,
    padding: SPACING_M,
    paddingTop: SPACING_XL,
    paddingBottom: SPACING_L,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  book: { width: '90%', borderWidth: 1 },
});
