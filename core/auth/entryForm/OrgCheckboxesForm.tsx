/*
 * Draws a checkbox question whose answer is the list of ticked choices, as items with a key and a
 * value. Each box works out the next list from the current one and passes it to onChange, so the
 * ticks are held by the parent form. Ticking the other choice adds a text field, whose input
 * replaces the value of that one item.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Checkbox } from '../../ui/forms/Checkbox';
import { QuestionInput } from '../../ui/forms/QuestionInput';
import { QuestionLabel } from '../../ui/forms/QuestionLabel';
import type { SelectorItem } from '../../ui/forms/selector';
import { OTHER_CHOICE_ID } from './customForm';
import { QuestionBox } from './QuestionBox';
import { type QuestionProps, toItems } from './questionProps';

type Props = QuestionProps<SelectorItem[]>;

export function OrgCheckboxesForm(question: Props) {
  const { hasOther, value, onChange, error } = question;
  const isOther = hasOther && value?.some(({ key }) => key === OTHER_CHOICE_ID);
  return (
    <QuestionBox error={error} style={styles.box}>
      <QuestionLabel {...question} />
      {toItems(question.choices).map((choice) => (
        <CheckboxForm key={choice.key} choice={choice} {...question} />
      ))}
      {isOther && <OtherAnswer value={value} onChange={onChange} />}
    </QuestionBox>
  );
}

function CheckboxForm({
  choice,
  value,
  onChange,
  isOneChoice,
  color,
}: Props & { choice: SelectorItem }) {
  const press = (isTicked: boolean) => {
    // Taking back the last tick leaves an empty list and not undefined. The schema tells the two
    // apart and refuses the empty one.
    if (!isTicked) return onChange(value?.filter(({ key }) => key !== choice.key));
    // With one choice allowed, ticking B turns [A] into [B]. Otherwise it gives [A, B], in the
    // order of ticking.
    onChange(isOneChoice || !value ? [choice] : [...value, choice]);
  };
  return (
    <Checkbox
      value={value?.some(({ key }) => key === choice.key)}
      label={String(choice.value)}
      onPress={press}
      round={isOneChoice}
      borderWidth={1}
      color={color}
    />
  );
}

/** The text in place of the other choice's label. It lives as long as that choice is ticked. */
function OtherAnswer({ value = [], onChange }: Pick<Props, 'value' | 'onChange'>) {
  const { t } = useTranslationContext();
  // The field starts empty, while the answer keeps the choice's own label until the first change.
  const [text, setText] = useState('');
  const change = (typed: string) => {
    setText(typed);
    onChange(
      value.map((item) => (item.key === OTHER_CHOICE_ID ? { ...item, value: typed } : item)),
    );
  };
  return <QuestionInput placeholder={t('usage-default')} value={text} onChange={change} />;
}

const styles = StyleSheet.create({ box: { paddingBottom: 10 } });
