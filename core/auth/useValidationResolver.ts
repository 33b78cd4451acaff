import type { FieldErrors, FieldValues, Resolver } from 'react-hook-form';
import { type AnySchema, ValidationError } from 'yup';

/**
 * Lets a form's state validate its values against a schema. Every failure is collected; of several
 * on one field, the last one shows.
 */
export function useValidationResolver<Values extends FieldValues>(
  schema: AnySchema,
): Resolver<Values> {
  return async (answers) => {
    try {
      return { values: await schema.validate(answers, { abortEarly: false }), errors: {} };
    } catch (failure) {
      if (!(failure instanceof ValidationError)) throw failure;
      const errors = failure.inner.map(({ path = '', type = 'validation', message }) => [
        path,
        { type, message },
      ]);
      return { values: {}, errors: Object.fromEntries(errors) as FieldErrors<Values> };
    }
  };
}
