/*
 * Sets up the sign-in form, whose login and password reach `onSubmit` once both are filled in.
 */
import { string } from 'yup';
import { type FormTemplateField, useTemplateForm } from './useTemplateForm';

export const FormTemplateId = { LOGIN: 'login', PASSWORD: 'password' } as const;

export function getFormTemplateData(): FormTemplateField[] {
  // The login is trimmed before it is checked, so blanks alone count as missing. The password is
  // passed on as typed.
  return [
    {
      id: FormTemplateId.LOGIN,
      autoComplete: 'username',
      label: 'loginPage-login',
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

const defaultValues = { login: '', password: '' };

export const useSigninForm = (onSubmit: (values: typeof defaultValues) => unknown) =>
  useTemplateForm({ template: getFormTemplateData(), defaultValues, onSubmit });
