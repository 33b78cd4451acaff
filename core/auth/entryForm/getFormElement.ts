import type { ComponentType } from 'react';
import { QuestionFormType } from '../../tables/forms';
import { OrgCheckboxesForm } from './OrgCheckboxesForm';
import { OrgInputForm } from './OrgInputForm';
import { OrgSelectForm } from './OrgSelectForm';
import type { QuestionProps } from './questionProps';
import { TextForm } from './TextForm';

// biome-ignore lint/suspicious/noExplicitAny: each kind of question has its own kind of answer
type FormElement = ComponentType<QuestionProps<any>>;

const ELEMENTS: Record<number, FormElement> = {
  [QuestionFormType.TEXT]: TextForm,
  [QuestionFormType.INPUT]: OrgInputForm,
  [QuestionFormType.CHECKBOX]: OrgCheckboxesForm,
  [QuestionFormType.SELECT]: OrgSelectForm,
};

/** What draws a question of that kind. Some kinds are not asked on a phone. */
export function getFormElement(type: number): FormElement | undefined {
  return ELEMENTS[type];
}
