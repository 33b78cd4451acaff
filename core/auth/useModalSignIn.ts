/*
 * Offers sign-in through a provider or a dialog, and answers two kinds of refusal with an alert.
 * Refusals come in through `useRefusal`, whichever way the sign-in was started. An expired
 * password leads on to the renewal screen, and a denied gate access is explained.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { NOT_GATE_ACCESS } from '../api/errorMessages';
import { isGateConnexion } from '../api/restClient';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { authActions } from '../session/auth';
import type { Provider } from '../session/oauth';
import { useAppDispatch, useAppStore } from '../store/hooks';
import { miscActions } from '../tables/appli';
import type { Opener } from '../ui/routes/openRoute';
import { openOffline } from './openOffline';
import { readExpiredPassword } from './readExpiredPassword';
import { selectIsSigningIn, useIsSigningIn } from './useIsSigningIn';
import { useRefusal } from './useRefusal';

/** Signs in through an outside provider, or through the sign-in form in a dialog of its own. */
export function useModalSignIn() {
  const { t } = useTranslationContext();
  const navigation = useNavigation<Opener>();
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const isLoading = useIsSigningIn();
  // Set by the sign-in dialog through its route params, and used when a refusal carries no login.
  const [userLogin, setUserLogin] = useState('');

  const clearError = () => dispatch(miscActions.clearError());

  const loadSigninModal = () => openOffline(navigation, 'SignInFormModal', { setUserLogin });

  const oAuth = (provider: Provider) => () => {
    // Read from the store at the moment of the press: `isLoading` dates from the last render, so a
    // quick second press could get past it.
    if (selectIsSigningIn(getState())) return;
    clearError();
    dispatch(authActions.oauthAuthorizedAsync(provider));
  };

  useRefusal((error) => {
    const renewal = readExpiredPassword(error, userLogin);
    if (renewal) {
      // The error can go before the alert opens, because `renewal` already holds the login and
      // token that the button passes on.
      clearError();
      openOffline(navigation, 'AlertModal', {
        type: 'WARNING',
        message: t('error-password-expired'),
        buttonText: t('loginPage-renew'),
        onPress: () => openOffline(navigation, 'RenewPassword', renewal),
      });
    }
    // Here the error stays in the store until the alert's `onPress` clears it.
    if (error.message === NOT_GATE_ACCESS && isGateConnexion()) {
      openOffline(navigation, 'AlertModal', {
        type: 'INFO',
        message: t('error-not-gate-access'),
        onPress: clearError,
      });
    }
  });

  return { loadSigninModal, oAuth, isLoading };
}
