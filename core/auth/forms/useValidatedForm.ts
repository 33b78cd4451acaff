import { type FieldValues, type UseFormProps, useForm, useFormState } from 'react-hook-form';
import { object, type Schema } from 'yup';
import { press } from '../../store/press';
import { useValidationResolver } from '../useValidationResolver';
import { useFormPress } from './useFormPress';

/** A form's state, validated as a whole on every change. It can be sent once it is changed and valid. */
export function useValidatedForm<Values extends FieldValues>(
  schema: Record<string, Schema>,
  options: UseFormProps<Values>,
  /** Until what it returns has ended, the form isn't submitted again. */
  onSubmit: (values: Values) => unknown,
) {
  const resolver = useValidationResolver<Values>(object(schema));
  const form = useForm<Values>({ mode: 'onChange', resolver, ...options });
  const { errors, isDirty, isValid } = useFormState({ control: form.control });
  const submit = form.handleSubmit((values) => onSubmit(values));
  const name = useFormPress();
  const triggerSubmit = () => press(name, submit);
  return { ...form, errors, isSubmitDisabled: !isDirty || !isValid, triggerSubmit };
}
