/*
 * Shows the sign-up form with its button and a link to the terms, and handles one refusal apart
 * from the others. An invalid token closes the screen and becomes an alert, since no correction in
 * the form could help; other refusals are left for SessionError to show in place.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { appActions, miscActions } from '../tables/appli';
import { FONT_REGULAR } from '../theme/theme';
import { useFormEdit } from '../ui/forms/FormEditProvider';
import { FormPage } from '../ui/forms/FormPage';
import { KvText } from '../ui/KvText';
import type { Opener } from '../ui/routes/openRoute';
import { useClosing } from '../ui/routes/useClosing';
import { SaveButton } from './components/SaveButton';
import { SessionError } from './components/SessionError';
import { SignUpForm } from './components/SignUpForm';
import { openOffline } from './openOffline';
import { useIsSigningIn } from './useIsSigningIn';
import { useRefusal } from './useRefusal';

/** Makes an account and signs in with it. */
export function Signup() {
  const { t } = useTranslationContext();
  const { color } = useConfigContext().config;
  const navigation = useNavigation<Opener>();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const { isFormDirty } = useFormEdit();
  const isSigningIn = useIsSigningIn();

  // Messages other than 'token-is-invalid' return at once and keep their error. For that one, the
  // deep link is unregistered and the error cleared before closing, so neither outlives the
  // screen. The alert is opened from the callback given to close, not beside it, which leaves the
  // order of the two navigations to close.
  useRefusal(({ message }) => {
    if (message !== 'token-is-invalid') return;
    dispatch(appActions.deeplinkUnregistered());
    dispatch(miscActions.clearError());
    close(() =>
      openOffline(navigation, 'AlertModal', {
        type: 'ERROR',
        message: t('error-token-is-invalid'),
      }),
    );
  });

  // With keepsError, pressing the button doesn't clear the last error, so the message stays in
  // place during a new try.
  return (
    <FormPage keepsTaps style={styles.page}>
      <SignUpForm />
      <SessionError />
      <SaveButton keepsError disabled={!isFormDirty} isBusy={isSigningIn} style={styles.button}>
        {t('register-create-account')}
      </SaveButton>
      <KvText style={styles.terms}>
        {t('register-accept-cgu')}{' '}
        <KvText
          role="link"
          onPress={() => openOffline(navigation, 'CGU')}
          style={[styles.link, { color: color.primary }]}
        >
          {t('register-cgu')}
        </KvText>
      </KvText>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  page: { padding: 40 },
  button: { marginTop: 45, marginBottom: 20 },
  terms: { fontFamily: FONT_REGULAR, fontSize: 16, lineHeight: 24, textAlign: 'center' },
  link: { fontSize: 17 },
});
