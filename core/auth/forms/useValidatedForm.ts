import { type FieldValues, type UseFormProps, useForm, useFormState } from 'react-hook-form';
import { object, type Schema } from 'yup';
import { useValidationResolver } from '../useValidationResolver';

/** A form's state, validated as a whole on every change. It can be sent once it is changed and valid. */
export function useValidatedForm<Values extends FieldValues>(
  schema: Record<string, Schema>,
  options: UseFormProps<Values>,
  onSubmit: (values: Values) => void,
) {
  const resolver = useValidationResolver<Values>(object(schema));
  const form = useForm<Values>({ mode: 'onChange', resolver, ...options });
  const { errors, isDirty, isValid } = useFormState({ control: form.control });
  return {
    ...form,
    errors,
    isSubmitDisabled: !isDirty || !isValid,
    triggerSubmit: form.handleSubmit((values) => onSubmit(values)),
  };
}
