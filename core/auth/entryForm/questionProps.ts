import type { OrgFormChoice } from '../../tables/forms';
import type { SelectorItem } from '../../ui/forms/selector';

/** What every question's component gets; each reads what its kind needs. */
export type QuestionProps<Answer = string | SelectorItem[]> = {
  id: number;
  label: string;
  description?: string;
  required: boolean;
  /** A free text may be given beside the choices. */
  hasOther: boolean;
  choices: OrgFormChoice[];
  isOneChoice: boolean;
  layout?: number;
  color?: string;
  /** `message` is a catalogue key. */
  error?: { message?: string };
  value: Answer | undefined;
  onChange: (answer: Answer | undefined) => void;
  onBlur: () => void;
};

export function toItems(choices: OrgFormChoice[]): SelectorItem[] {
  return choices.map(({ id, text }) => ({ key: id, value: text }));
}
