import { QuestionInput } from '../../ui/forms/QuestionInput';
import { QuestionBox } from './QuestionBox';
import type { QuestionProps } from './questionProps';

export function OrgInputForm({
  label,
  description,
  required,
  error,
  value,
  onChange,
  onBlur,
}: QuestionProps<string>) {
  return (
    <QuestionBox error={error}>
      <QuestionInput
        label={label}
        description={description}
        required={required}
        error={error}
        value={value}
        onChange={onChange}
        onBlur={onBlur}
      />
    </QuestionBox>
  );
}
