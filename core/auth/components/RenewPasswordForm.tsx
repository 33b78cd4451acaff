/*
 * Sends the new passwords with the route's token and, if they are accepted, resets navigation to
 * the Offline route.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { authActions } from '../../session/auth';
import { useAppDispatch } from '../../store/hooks';
import { Size } from '../../ui/layout/Spacer';
import { useRenewPasswordForm } from '../forms/useRenewPasswordForm';
import { TemplateForm } from './TemplateForm';

export function RenewPasswordForm({ token }: { token: string }) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();

  const form = useRenewPasswordForm(async (passwords) => {
    // A thunk's promise resolves even when the request fails, so the outcome has to be matched;
    // without that test, a refusal would also leave the form.
    const outcome = await dispatch(authActions.passwordUpdatedAsync({ ...passwords, token }));
    if (!authActions.passwordUpdatedAsync.fulfilled.match(outcome)) return;
    // Resetting to one route leaves no earlier screen to go back to, such as this form with its
    // used token.
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'Offline' }] }));
  });

  return <TemplateForm form={form} gap={Size.XL} />;
}
