/*
 * Sets up a sign-in form that asks for an organization's identifier beside the login and the
 * password, all three required.
 */
import { string } from 'yup';
import { type FormTemplateField, useTemplateForm } from './useTemplateForm';

export const FormTemplateId = {
  PROVIDER_EXTRA: 'providerExtra',
  PROVIDER_LOGIN: 'providerLogin',
  PASSWORD: 'password',
} as const;

export function getFormTemplateData(): FormTemplateField[] {
  // Although its label is that of an address, `providerLogin` is only checked for being filled in,
  // so a plain user name passes.
  return [
    {
      id: FormTemplateId.PROVIDER_EXTRA,
      label: 'ldap-org-id',
      keyboard: 'email-address',
      constraints: string().trim().required('mandatory-field'),
    },
    {
      id: FormTemplateId.PROVIDER_LOGIN,
      autoComplete: 'username',
      label: 'email-address',
      translationOptions: { count: 1 },
      keyboard: 'email-address',
      constraints: string().trim().required('mandatory-field'),
    },
    {
      id: FormTemplateId.PASSWORD,
      label: 'loginPage-password',
      isPassword: true,
      constraints: string().required('mandatory-field'),
    },
  ];
}

/**
 * The keys are the field ids. Since `keepsValues` isn't set, the fields go back to these blanks on
 * submission.
 */
const defaultValues = { providerExtra: '', providerLogin: '', password: '' };

export const useSigninLdapForm = (onSubmit: (values: typeof defaultValues) => unknown) =>
  useTemplateForm({ template: getFormTemplateData(), defaultValues, onSubmit });
