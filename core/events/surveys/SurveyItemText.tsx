/*
 * Shows the text answer in a multiline field controlled by its parent, and marks it as invalid
 * when it is too long.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_GREY_SEPARATOR, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { FormTextInput } from '../../ui/forms/FormTextInput';

/**
 * SurveyItem tests the same limit before it enables sending, so the field and the button agree.
 */
export const MAX_ANSWER_LENGTH = 3000;

type Props = { text: string; label: string; disabled: boolean; onChange: (text: string) => void };

export function SurveyItemText({ text, label, disabled, onChange }: Props) {
  const { t } = useTranslationContext();
  // Text beyond the limit is kept, not cut, so the user can shorten it.
  const isValid = text.length <= MAX_ANSWER_LENGTH;
  return (
    <FormTextInput
      aria-label={label}
      multiline
      value={text}
      onChangeText={onChange}
      placeholder={t('survey-text-placeholder')}
      placeholderTextColor={COLOR_GREY_NIGHT}
      valid={isValid}
      editable={!disabled}
      style={[styles.field, isValid && styles.valid, disabled && styles.disabled]}
    />
  );
}

const styles = StyleSheet.create({
  field: { height: 125, padding: SPACING_S, textAlignVertical: 'top', fontFamily: FONT_REGULAR },
  valid: { borderColor: COLOR_GREY_NIGHT },
  disabled: { backgroundColor: COLOR_GREY_SEPARATOR },
});
