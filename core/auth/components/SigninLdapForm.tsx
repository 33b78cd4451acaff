/*
 * Signs a user in with the credentials of the LDAP form and opens the OTP dialog when the outcome
 * has a payload.
 */
import { useNavigation } from '@react-navigation/native';
import { authActions } from '../../session/auth';
import { useAppDispatch } from '../../store/hooks';
import { Size } from '../../ui/layout/Spacer';
import type { Opener } from '../../ui/routes/openRoute';
import { useSigninLdapForm } from '../forms/useSigninLdapForm';
import { openOffline } from '../openOffline';
import { TemplateForm } from './TemplateForm';

export function SigninLdapForm() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<Opener>();

  const form = useSigninLdapForm(async (credentials) => {
    const outcome = await dispatch(authActions.loggedInLdapAsync(credentials));
    // A rejected sign-in also ends up here, as the dispatch does not throw. Without the match, the
    // payload of a rejection could be taken for an answer.
    if (!authActions.loggedInLdapAsync.fulfilled.match(outcome) || !outcome.payload) return;
    openOffline(navigation, 'OtpAuthModal', outcome.payload);
  });

  return <TemplateForm form={form} gap={Size.XL} errorDescription={false} />;
}
