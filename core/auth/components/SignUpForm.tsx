/*
 * Draws the sign-up form and, on submission, dispatches the sign-up with the typed values, the
 * language from the locales and the invitation token.
 */
import { getLanguageFromLocales } from '../../i18n/accountLanguage';
import { authActions } from '../../session/auth';
import { useAppDispatch, useAppStore } from '../../store/hooks';
import { selectDeeplink } from '../../tables/appli';
import { Size } from '../../ui/layout/Spacer';
import { useSignupForm } from '../forms/useSignupForm';
import { TemplateForm } from './TemplateForm';

/** The invitation that an address ends with. */
function readInvitation(address: string | null): string | undefined {
  const pieces = address?.split('/') ?? [];
  // 'a/b/c' gives 'c', an address without a slash gives undefined, and one that ends with a slash
  // gives an empty string.
  return pieces.length > 1 ? pieces.at(-1) : undefined;
}

export function SignUpForm() {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const form = useSignupForm((values) => {
    // Reading the store at submission also catches a deeplink stored after the last render.
    const token = readInvitation(selectDeeplink(getState()));
    return dispatch(
      authActions.signedUpAsync({ ...values, locale: getLanguageFromLocales(), token }),
    );
  });
  return <TemplateForm form={form} gap={Size.XXL} marksRequired />;
}
