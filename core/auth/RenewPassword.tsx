/*
 * Lays out the form for a new password, with the token from the route params passed down to it.
 * The form component does the sending and the navigation afterwards; the screen adds the error
 * line and the save button. The two meet through the form-edit context, which tells the screen
 * whether the form has been changed.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { selectIsLoading } from '../session/auth';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { miscActions } from '../tables/appli';
import { SPACING_L } from '../theme/theme';
import { useFormEdit } from '../ui/forms/FormEditProvider';
import { FormPage } from '../ui/forms/FormPage';
import { useMount } from '../ui/hooks/useMount';
import { Size, Spacer } from '../ui/layout/Spacer';
import type { ScreenProps } from '../ui/routes/useClosing';
import { RenewPasswordForm } from './components/RenewPasswordForm';
import { SaveButton } from './components/SaveButton';
import { SessionError } from './components/SessionError';
import type { RenewPasswordRouteParams } from './openOffline';

/** Replaces an expired password. The user then signs in with the new one. */
export function RenewPassword({ route }: ScreenProps<RenewPasswordRouteParams>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { isFormDirty } = useFormEdit();
  const isLoading = useAppSelector(selectIsLoading);
  // Clears an error from the screen before, which SessionError would otherwise show above an
  // untouched form.
  useMount(() => {
    dispatch(miscActions.clearError());
  });
  // The button stays disabled until the form is dirty, and isLoading keeps it busy while the
  // session is loading.
  return (
    <FormPage style={styles.page}>
      <RenewPasswordForm token={route.params.token} />
      <SessionError />
      <Spacer size={Size.XL} />
      <SaveButton disabled={!isFormDirty} isBusy={isLoading}>
        {t('loginPage-renew')}
      </SaveButton>
    </FormPage>
  );
}

const styles = StyleSheet.create({ page: { padding: SPACING_L } });
