/*
 * Frames the directory sign-in form with its error line, its button and two notes on who may use
 * it. The form component holds the fields, SaveButton triggers the sending, and useIsSigningIn
 * keeps the button busy while the sign-in goes on.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { miscActions } from '../tables/appli';
import { COLOR_KELVARO_INDIGO, FONT_REGULAR, SPACING_L } from '../theme/theme';
import { FormPage } from '../ui/forms/FormPage';
import { useMount } from '../ui/hooks/useMount';
import { KvText } from '../ui/KvText';
import { Size, Spacer } from '../ui/layout/Spacer';
import { SaveButton } from './components/SaveButton';
import { SessionError } from './components/SessionError';
import { SigninLdapForm } from './components/SigninLdapForm';
import { useIsSigningIn } from './useIsSigningIn';

/** Signs in with the account of an organization's directory. */
export function SigninLDAP() {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const isSigningIn = useIsSigningIn();
  // The outer function dispatches nothing itself but returns the function that clears the error,
  // in the shape of an effect's cleanup. RenewPassword and OtpAuth differ: their callbacks clear
  // directly.
  useMount(() => () => {
    dispatch(miscActions.clearError());
  });
  // The button gets no disabled prop, so it can be pressed on an untouched form, unlike the one in
  // RenewPassword.
  return (
    <FormPage style={styles.page}>
      <SigninLdapForm />
      <SessionError />
      <Spacer size={Size.XXXL} />
      <SaveButton isBusy={isSigningIn}>{t('loginPage-signin')}</SaveButton>
      <KvText style={styles.note}>{t('ldap-connection-reserved')}</KvText>
      <KvText style={styles.note}>{t('ldap-ask-manager')}</KvText>
    </FormPage>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACING_L },
  note: {
    marginTop: SPACING_L,
    fontFamily: FONT_REGULAR,
    lineHeight: 20,
    color: COLOR_KELVARO_INDIGO,
  },
});
