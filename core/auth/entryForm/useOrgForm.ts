import { type UseFormProps, useForm, useFormState } from 'react-hook-form';
import { object, type Schema } from 'yup';
import { useValidationResolver } from '../useValidationResolver';
import type { OrgFormAnswers } from './customForm';

/** The answers of the open entry form, validated as a whole on every change. */
export function useOrgForm(
  schema: Record<string, Schema>,
  options: UseFormProps<OrgFormAnswers>,
  onSubmit: (answers: OrgFormAnswers) => void,
) {
  const resolver = useValidationResolver<OrgFormAnswers>(object(schema));
  const form = useForm<OrgFormAnswers>({ mode: 'onChange', resolver, ...options });
  const { errors, isDirty, isValid } = useFormState({ control: form.control });
  return {
    ...form,
    errors,
    isSubmitDisabled: !isDirty || !isValid,
    triggerSubmit: form.handleSubmit((answers) => onSubmit(answers)),
  };
}
