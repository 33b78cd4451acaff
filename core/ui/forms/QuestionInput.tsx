import { View } from 'react-native';
import { COLOR_GREY_NIGHT } from '../../theme/theme';
import { FormTextInput } from './FormTextInput';
import { QuestionLabel, type QuestionLabelProps } from './QuestionLabel';

export type QuestionInputProps = QuestionLabelProps & {
  value?: string;
  placeholder?: string;
  error?: object;
  onChange: (text: string) => void;
  onBlur?: () => void;
};

/** A question that is answered in one line. */
export function QuestionInput({
  value = '',
  placeholder,
  error,
  onChange,
  onBlur,
  ...question
}: QuestionInputProps) {
  return (
    <View>
      <QuestionLabel {...question} />
      <FormTextInput
        aria-label={question.label || placeholder}
        value={value}
        onChangeText={onChange}
        onBlur={onBlur}
        placeholder={placeholder}
        placeholderTextColor={COLOR_GREY_NIGHT}
        valid={!error}
        autoCapitalize="none"
        maxFontSizeMultiplier={1}
        style={{ textAlignVertical: 'center' }}
      />
    </View>
  );
}
