/*
 * Sets up the sign-up form: names, login, password and an optional address. What was typed stays
 * after submission, so a refused sign-up can be corrected without starting again.
 */
import { string } from 'yup';
import { type FormTemplateField, useTemplateForm } from './useTemplateForm';

export const FormTemplateId = {
  LAST_NAME: 'sname',
  FIRST_NAME: 'fname',
  LOGIN: 'login',
  EMAIL: 'email',
  PASSWORD: 'password',
} as const;

/**
 * Used by both the rule and the help text, which keeps the two in step.
 */
const PASSWORD_LENGTH = 12;
/**
 * Two lookaheads let the digit and the capital come in either order: 'Abcdefghijk1' and
 * '1bcdefghijkA' both match.
 */
const DIGIT_AND_CAPITAL = /(?=.*\d)(?=.*[A-Z])/;

export function getFormTemplateData(): FormTemplateField[] {
  // An empty password breaks all three of its rules, and the last one is told: 'invalid-field'
  // rather than 'mandatory-field'.
  return [
    {
      id: FormTemplateId.LAST_NAME,
      label: 'register-name',
      constraints: string().required('mandatory-field'),
    },
    {
      id: FormTemplateId.FIRST_NAME,
      label: 'register-firstName',
      constraints: string().required('mandatory-field'),
    },
    {
      id: FormTemplateId.LOGIN,
      autoComplete: 'username',
      label: 'loginPage-login',
      keyboard: 'email-address',
      constraints: string().trim().required('mandatory-field'),
    },
    {
      id: FormTemplateId.PASSWORD,
      autoComplete: 'new-password',
      label: 'loginPage-password',
      isPassword: true,
      help: 'register-constraints-must-contains',
      helpOptions: { count: PASSWORD_LENGTH },
      constraints: string()
        .required('mandatory-field')
        .min(PASSWORD_LENGTH, 'invalid-field')
        .matches(DIGIT_AND_CAPITAL, 'invalid-field'),
    },
    {
      id: FormTemplateId.EMAIL,
      autoComplete: 'email',
      label: 'email-address',
      translationOptions: { count: 1 },
      keyboard: 'email-address',
      constraints: string().trim().email('invalid-field'),
    },
  ];
}

type Values = { sname: string; fname: string; login: string; password: string; email?: string };

/**
 * `email` has no default and stays undefined until it is typed; undefined and '' both pass.
 */
const defaultValues: Values = { sname: '', fname: '', login: '', password: '' };

export const useSignupForm = (onSubmit: (values: Values) => unknown) =>
  useTemplateForm({ template: getFormTemplateData(), defaultValues, keepsValues: true, onSubmit });
