import { type FieldValues, useForm, useFormState } from 'react-hook-form';
import type { KeyboardTypeOptions } from 'react-native';
import { object, type Schema } from 'yup';
import type { TranslationOptions } from '../../i18n/TranslationProvider';
import { useValidationResolver } from '../useValidationResolver';

/** One field of a form. Its texts are catalogue keys; several help texts make one sentence. */
export type FormTemplateField = {
  id: string;
  label: string;
  translationOptions?: TranslationOptions;
  keyboard?: KeyboardTypeOptions;
  isPassword?: boolean;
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
  const schema = object(
    Object.fromEntries(template.map(({ id, constraints }) => [id, constraints])),
  );
  const { control, handleSubmit, reset, setFocus } = useForm<FieldValues>({
    mode: 'onChange',
    resolver: useValidationResolver(schema),
    defaultValues,
  });
  const { errors, isDirty, isValid } = useFormState({ control });

  const triggerSubmit = handleSubmit((values) => {
    onSubmit(values as Values);
    if (keepsValues) reset({}, { keepValues: true, keepDefaultValues: true });
    else reset(undefined, { keepFieldsRef: true });
  });

  return {
    template,
    control,
    errors,
    setFocus,
    isSubmitDisabled: !isDirty || !isValid,
    triggerSubmit,
  };
}
