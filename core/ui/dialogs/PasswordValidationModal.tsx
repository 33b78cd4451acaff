/*
 * Asks for the password before a guarded change and passes it to the caller's `onAccept`. The
 * typed text lives in this component's state, and `closeAfter` ties the closing to the promise
 * that `onAccept` returns. Meanwhile `isWorking` shows the accepting button as loading. Declining
 * or going back closes without calling `onAccept`.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectProvider } from '../../session/accountV2';
import { useAppSelector } from '../../store/hooks';
import { DoubleButton } from '../buttons/DoubleButton';
import { InputForm } from '../forms/InputForm';
import { Size, Spacer } from '../layout/Spacer';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { DialogCard, DialogText, DialogTitle } from './DialogCard';
import { Modal } from './Modal';

export type PasswordValidationRouteParams = {
  /**
   * This and the three texts below are shown as given, so they must already be translated.
   */
  title?: string;
  description?: string;
  textAccept?: string;
  textDecline?: string;
  color?: string;
  /** Makes the change that the password guards. The dialog waits for it, and stays if it fails. */
  onAccept: (password: string) => Promise<unknown>;
};

export function PasswordValidationModal({ route }: ScreenProps<PasswordValidationRouteParams>) {
  const { t } = useTranslationContext();
  const { close, closeAfter, isWorking } = useClosing();
  const hasProvider = useAppSelector(selectProvider);
  const [password, setPassword] = useState('');
  const { title, description, textAccept, textDecline, color, onAccept } = route.params;
  // Only the default explanation depends on the provider; a `description` from the route replaces
  // it in either case.
  const usualDescription = hasProvider
    ? 'password-validation-description-sso'
    : 'password-validation-description';
  // A press beside the card only puts the keyboard away, so a stray touch does not lose what was
  // typed. Going back needs its own handler, as it would otherwise do the same. Accepting stays
  // disabled while the field is empty.
  return (
    <Modal onClose={Keyboard.dismiss} onBack={() => close()}>
      <DialogCard
        footer={
          <DoubleButton
            textDecline={textDecline ?? t('cancel')}
            textAccept={textAccept ?? t('validate')}
            color={color}
            disabled={password === ''}
            isLoading={isWorking}
            decline={() => close()}
            accept={() => closeAfter(() => onAccept(password))}
          />
        }
      >
        <DialogTitle>{title ?? t('security-check')}</DialogTitle>
        <Spacer size={Size.XXL} />
        <DialogText>{description ?? t(usualDescription)}</DialogText>
        <Spacer size={Size.L} />
        <InputForm
          isPassword
          required
          errorDescription={false}
          placeholder={t('loginPage-password')}
          value={password}
          onChange={setPassword}
        />
      </DialogCard>
    </Modal>
  );
}
