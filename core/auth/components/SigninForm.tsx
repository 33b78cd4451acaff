/*
 * Signs a user in with login and password, and opens a dialog when the sign-in succeeds with a
 * payload. The login is handed to the parent first, so it is known there even if the sign-in
 * fails. The awaited outcome then decides between the OTP dialog and an error alert.
 */
import { useNavigation } from '@react-navigation/native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { authActions } from '../../session/auth';
import { isU2fActivated } from '../../session/secondFactor';
import { useAppDispatch } from '../../store/hooks';
import { Size } from '../../ui/layout/Spacer';
import type { Opener } from '../../ui/routes/openRoute';
import { useSigninForm } from '../forms/useSigninForm';
import { openOffline, type SignInFormRouteParams } from '../openOffline';
import { TemplateForm } from './TemplateForm';

export function SigninForm({ setUserLogin }: SignInFormRouteParams) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const navigation = useNavigation<Opener>();

  const form = useSigninForm(async ({ login, password }) => {
    setUserLogin(login);
    const outcome = await dispatch(authActions.loggedInAsync({ login, password }));
    // The dispatched promise resolves for a rejected sign-in too, so the outcome has to be matched
    // before its payload is read.
    if (!authActions.loggedInAsync.fulfilled.match(outcome) || !outcome.payload) return;
    const answer = outcome.payload;
    if (!isU2fActivated(answer)) return openOffline(navigation, 'OtpAuthModal', answer);
    openOffline(navigation, 'AlertModal', {
      type: 'ERROR',
      title: answer.MFA_activated?.join(', '),
      message: t('error-default'),
    });
  });

  return <TemplateForm form={form} gap={Size.XXXL} errorDescription={false} />;
}
