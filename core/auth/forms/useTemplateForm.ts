import type { FieldValues } from 'react-hook-form';
import type { KeyboardTypeOptions } from 'react-native';
import type { Schema } from 'yup';
import type { TranslationOptions } from '../../i18n/TranslationProvider';
import type { InputFormProps } from '../../ui/forms/InputForm';
import { useValidatedForm } from './useValidatedForm';

/** One field of a form. Its texts are catalogue keys; several help texts make one sentence. */
export type FormTemplateField = {
  id: string;
  label: string;
  translationOptions?: TranslationOptions;
  keyboard?: KeyboardTypeOptions;
  isPassword?: boolean;
  autoComplete?: InputFormProps['autoComplete'];
  numberOfLines?: number;
  help?: string | string[];
  helpOptions?: TranslationOptions;
  constraints: Schema;
};

type Settings<Values> = {
  template: FormTemplateField[];
  defaultValues: Values;
  /** What was typed stays when it has been submitted. */
  keepsValues?: boolean;
  onSubmit: (values: Values) => unknown;
};

/** A form made of a template. It counts as unchanged as soon as it is submitted. */
export function useTemplateForm<Values extends object>({
  template,
  defaultValues,
  keepsValues = false,
  onSubmit,
}: Settings<Values>) {
  const schema = Object.fromEntries(template.map(({ id, constraints }) => [id, constraints]));
  const form = useValidatedForm<FieldValues>(schema, { defaultValues }, (values) => {
    const sending = onSubmit(values as Values);
    if (keepsValues) form.reset({}, { keepValues: true, keepDefaultValues: true });
    else form.reset(undefined, { keepFieldsRef: true });
    return sending;
  });
  return { ...form, templateData: template, keepsValues };
}
