/*
 * Asks for a numeric code and sends it to confirm that the account is to be deleted. Pressing the
 * button first runs a check of the connection, then the deletion, whose outcome decides between a
 * success message and closing the dialog. Errors take another path: they are read from the store
 * and shown by an effect. The button's loading state comes from the store too.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { accountV2Actions, selectError, selectLoading } from '../session/accountV2';
import { connectionCheckedAsync } from '../session/auth';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { COLOR_RED_BRIGHT, SPACING_L } from '../theme/theme';
import { DoubleButton } from '../ui/DoubleButton';
import { DialogCard, DialogText, DialogTitle } from '../ui/dialogs/DialogCard';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';
import { Modal } from '../ui/dialogs/Modal';
import { showFailure } from '../ui/dialogs/showFailure';
import { FormTextInput } from '../ui/forms/FormTextInput';
import { useClosing } from '../ui/routes/useClosing';
import { Size, Spacer } from '../ui/Spacer';
import { withComponentOverride } from '../ui/withComponentOverride';

/** Takes the code that confirms the deletion of the account. */
function AccountDeletionDialog() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const error = useAppSelector(selectError);
  const isWorking = useAppSelector(selectLoading);
  // A ref changes at once, where state would wait for the next render, so a second quick press is
  // already stopped. It is never set back: one opening of the dialog sends one code at most.
  const isAnswered = useRef(false);
  const [code, setCode] = useState('');

  // Runs when the error changes, so a render with the same error doesn't show it twice. A new `t`
  // while an error is held shows it again.
  useEffect(() => {
    if (error) showFailure(error, t);
  }, [error, t]);

  const confirm = async () => {
    if (isAnswered.current) return;
    isAnswered.current = true;
    // Awaited so that the check is over before the deletion is sent. Its result isn't used here.
    await dispatch(connectionCheckedAsync({ beforeThunk: 'accountDeletionRequested' }));
    try {
      // `unwrap` turns a rejected action into an exception. Without it, a refused code would lead
      // to the success message as well.
      await dispatch(accountV2Actions.accountDeletionConfirmed({ secret: code })).unwrap();
      DropDownHolder.showSuccessMessage(t('delete-account-success'));
    } catch {
      // Since `isAnswered` stays set, the dialog couldn't send a corrected code. Closing it lets
      // the user open a new one.
      close();
    }
  };

  return (
    <Modal onClose={Keyboard.dismiss} onBack={() => close()}>
      <DialogCard
        isPressedThrough
        footer={
          <DoubleButton
            textDecline={t('cancel')}
            textAccept={t('delete')}
            color={COLOR_RED_BRIGHT}
            isLoading={isWorking}
            decline={() => close()}
            accept={confirm}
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
          value={code}
          onChangeText={setCode}
          style={styles.code}
        />
      </DialogCard>
    </Modal>
  );
}
// Set before the component is wrapped below, so `withComponentOverride` receives it with its name.
AccountDeletionDialog.displayName = CustomScreensKeys.AccountDeletionValidationModal;

export const AccountDeletionValidationModal = withComponentOverride(AccountDeletionDialog);

/**
 * Declared after the component that reads it, which works because the reading happens at render,
 * when the module has run to its end.
 */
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
