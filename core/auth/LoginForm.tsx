import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppDispatch } from '../store/hooks';
import { miscActions } from '../tables/appli';
import { SPACING_L } from '../theme/theme';
import { useFormEdit } from '../ui/forms/FormEditProvider';
import { FormPage } from '../ui/forms/FormPage';
import { useMount } from '../ui/hooks/useMount';
import { Size, Spacer } from '../ui/layout/Spacer';
import type { ScreenProps } from '../ui/routes/useClosing';
import { ForgotPasswordLink } from './components/ForgotPasswordLink';
import { SaveButton } from './components/SaveButton';
import { SessionError } from './components/SessionError';
import { SigninForm } from './components/SigninForm';
import type { SignInFormRouteParams } from './openOffline';
import { useIsSigningIn } from './useIsSigningIn';

/** Signs in with a login and a password, over a home that offers another way. */
export function LoginForm({ route }: ScreenProps<SignInFormRouteParams>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { isFormDirty } = useFormEdit();
  const isSigningIn = useIsSigningIn();
  useMount(() => () => {
    dispatch(miscActions.clearError());
  });
  return (
    <FormPage keepsTaps style={styles.page}>
      <SigninForm setUserLogin={route.params.setUserLogin} />
      <SessionError />
      <ForgotPasswordLink />
      <Spacer size={Size.L} />
      <SaveButton disabled={!isFormDirty} isBusy={isSigningIn}>
        {t('loginPage-signin')}
      </SaveButton>
    </FormPage>
  );
}

const styles = StyleSheet.create({ page: { padding: SPACING_L } });
