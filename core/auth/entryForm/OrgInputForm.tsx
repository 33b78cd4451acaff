/*
 * Draws a free-text question by passing its props on to the input, inside the box that shows the
 * error.
 */
import { QuestionInput } from '../../ui/forms/QuestionInput';
import { QuestionBox } from './QuestionBox';
import type { QuestionProps } from './questionProps';

export function OrgInputForm(question: QuestionProps<string>) {
  return (
    <QuestionBox error={question.error}>
      <QuestionInput {...question} />
    </QuestionBox>
  );
}
