/*
 * Takes a code, sends it as the confirmation of the deletion, then ends the session on the device.
 * The dialog can be used as it is, or a caller can add questions as children, with a reason to
 * send along and a check that decides when the delete button may be pressed. The typed code lives
 * in this component's state; the caller sees it only through isComplete. The order in confirm
 * matters: platform first, then message, then sign-out.
 */
import { type ReactNode, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { loggedOutAsync } from '../../session/signOut';
import { useAppDispatch } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { COLOR_RED_BRIGHT, SPACING_L } from '../../theme/theme';
import { DoubleButton } from '../../ui/buttons/DoubleButton';
import { DialogCard, DialogText, DialogTitle } from '../../ui/dialogs/DialogCard';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';
import { Modal } from '../../ui/dialogs/Modal';
import { FormTextInput } from '../../ui/forms/FormTextInput';
import { Size, Spacer } from '../../ui/layout/Spacer';
import { useClosing } from '../../ui/routes/useClosing';
import { changeAccount } from '../requests';

const DELETING = 'account deletion';

type Props = {
  /** A build's own questions, under the code. */
  children?: ReactNode;
  reason?: string;
  /**
   * Called with the current code at each render. Only an answer of false disables the button: when
   * the function is left out, the optional call gives undefined and the button stays enabled.
   */
  isComplete?: (code: string) => boolean;
};

/** Takes the code that confirms the deletion of the account, and ends its session. */
export function DeletionDialog({ children, reason, isComplete }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const isDeleting = useIsPressed(DELETING);
  // Kept as text, since a number would lose leading zeros: "0420" must not become 420.
  const [code, setCode] = useState('');

  const confirm = async () => {
    const deletion = changeAccount('accountDeletionConfirmed', { secret: code, reason });
    // A refusal closes the dialog and is thrown again. The throw keeps the success message and the
    // sign-out below from running, and passes the failure on to press.
    await dispatch(deletion).catch((failure) => {
      close();
      throw failure;
    });
    DropDownHolder.showSuccessMessage(t('delete-account-success'));
    // Signing out comes last, once the platform has accepted the deletion; a failed attempt leaves
    // the user signed in.
    await dispatch(loggedOutAsync());
  };

  return (
    <Modal onClose={Keyboard.dismiss} onBack={() => close()}>
      <DialogCard
        footer={
          <DoubleButton
            textDecline={t('cancel')}
            textAccept={t('delete')}
            color={COLOR_RED_BRIGHT}
            disabled={isComplete?.(code) === false}
            isLoading={isDeleting}
            decline={() => close()}
            accept={() => press(DELETING, confirm)}
          />
        }
      >
        <DialogTitle>{t('delete-account-confirm-title')}</DialogTitle>
        <Spacer size={Size.XXL} />
        <DialogText>{t('delete-account-confirm-description')}</DialogText>
        <FormTextInput
          valid
          autoFocus
          aria-label={t('delete-account-confirm-title')}
          keyboardType="numeric"
          returnKeyType="done"
          autoComplete="one-time-code"
          textContentType="oneTimeCode"
          maxFontSizeMultiplier={1}
          value={code}
          onChangeText={setCode}
          style={styles.code}
        />
        {children}
      </DialogCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  code: {
    alignSelf: 'center',
    width: 120,
    height: 50,
    marginTop: SPACING_L,
    fontSize: 17,
    textAlign: 'center',
  },
});
