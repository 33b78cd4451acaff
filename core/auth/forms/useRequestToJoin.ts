/*
 * Sets up the form with which a guest asks to join: an address, and a message that starts out with
 * a translated default text. A template given by the caller replaces the standard fields
 * altogether.
 */
import { string } from 'yup';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { type FormTemplateField, useTemplateForm } from './useTemplateForm';

export const FormTemplateId = { GUEST: 'guest', MESSAGE: 'message' } as const;

export function getFormTemplateData(app: string): FormTemplateField[] {
  // An ill-formed address gives the same 'mandatory-field' as an empty one. It is trimmed before
  // it is checked.
  return [
    {
      id: FormTemplateId.GUEST,
      autoComplete: 'email',
      label: 'email-address',
      translationOptions: { count: 1 },
      keyboard: 'email-address',
      constraints: string().trim().email('mandatory-field').required('mandatory-field'),
    },
    {
      id: FormTemplateId.MESSAGE,
      label: 'request-to-join-message',
      numberOfLines: 5,
      help: 'request-to-join-message-help',
      helpOptions: { app },
      constraints: string().required('mandatory-field'),
    },
  ];
}

export function useRequestToJoin(
  customTemplate: FormTemplateField[] | undefined,
  onSubmit: (values: Record<string, string>) => unknown,
) {
  const { t } = useTranslationContext();
  const app = useConfigContext().config.env.APP_NAME;
  // The default values stay the same with a custom template, so `guest` and `message` are
  // submitted even if no field bears those ids.
  return useTemplateForm<Record<string, string>>({
    template: customTemplate ?? getFormTemplateData(app),
    defaultValues: { guest: '', message: t('request-to-join-message-default', { app }) },
    onSubmit,
  });
}
