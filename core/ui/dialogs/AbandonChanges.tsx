/*
 * Draws the confirmation dialog shared by `AbortForm` and `CancelProfileEdition`, which pass their
 * route parameters on as props. Declining only closes the dialog, while accepting hands `onAccept`
 * to `close`. `Modal` gets no handlers here, so a press beside the card does nothing, and going
 * back closes without `onAccept`.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_KELVARO_INDIGO, SPACING_M } from '../../theme/theme';
import { DoubleButton } from '../buttons/DoubleButton';
import { KvText } from '../KvText';
import { useClosing } from '../routes/useClosing';
import { DialogCard, DialogText } from './DialogCard';
import { Modal } from './Modal';

export type AbandonChangesRouteParams = {
  /** Leaves the form. */
  onAccept: () => void;
};

type Props = AbandonChangesRouteParams & { isUpperCase?: boolean };

/** Asks whether a form's changes are to be dropped. */
export function AbandonChanges({ onAccept, isUpperCase = false }: Props) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  // Capitals are for the two button labels only; the title and the description keep the
  // catalogue's spelling. With `isUpperCase`, "Cancel" becomes "CANCEL".
  const label = (key: string) => (isUpperCase ? t(key).toLocaleUpperCase() : t(key));
  return (
    <Modal>
      <DialogCard
        footer={
          <DoubleButton
            textDecline={label('cancel')}
            textAccept={label('validate')}
            decline={() => close()}
            accept={() => close(onAccept)}
          />
        }
      >
        <KvText role="heading" style={styles.title}>
          {t('cancel-changes-title')}
        </KvText>
        <DialogText>{t('cancel-changes-description')}</DialogText>
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  title: {
    color: COLOR_KELVARO_INDIGO,
    fontSize: 22,
    lineHeight: 29,
    textAlign: 'center',
    marginTop: 12,
    marginBottom: SPACING_M,
  },
});
