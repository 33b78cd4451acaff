import { KvText } from '../KvText';
import { formTexts } from '../styles/formTexts';

export type QuestionLabelProps = { label?: string; description?: string; required?: boolean };

/** What stands above the answer to a question. */
export function QuestionLabel({ label, description, required = false }: QuestionLabelProps) {
  return (
    <>
      {!!label && (
        <KvText style={formTexts.questionTitle}>{required ? `${label} *` : label}</KvText>
      )}
      {!!description && <KvText style={formTexts.questionDescription}>{description}</KvText>}
    </>
  );
}
