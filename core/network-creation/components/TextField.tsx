import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FONT_REGULAR } from '../../theme/theme';
import { FormTextInput, type FormTextInputProps } from '../../ui/forms/FormTextInput';
import { FieldError } from './FieldError';

type Props = Omit<FormTextInputProps, 'valid' | 'onChangeText'> & {
  onChangeText: (text: string) => void;
  /** The catalogue key of the rule that the text breaks. It shows once the text has been changed. */
  error?: string;
  /** The platform has refused the text: the border says so, without a word. */
  isRefused?: boolean;
};

export function TextField({ error, isRefused = false, onChangeText, ...input }: Props) {
  const [isChanged, setIsChanged] = useState(false);
  const shownError = isChanged && !input.disabled ? error : undefined;
  const valid = !isRefused && !shownError;
  return (
    <View>
      <FormTextInput
        {...input}
        aria-invalid={!valid}
        editable={!input.disabled}
        valid={valid || input.multiline}
        maxFontSizeMultiplier={1}
        onChangeText={(text) => {
          setIsChanged(true);
          onChangeText(text);
        }}
        style={[input.multiline ? styles.lines : styles.line, !input.value && styles.empty]}
      />
      <FieldError error={shownError} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { height: 50, paddingVertical: 0 },
  lines: { height: 126, textAlignVertical: 'top', fontFamily: FONT_REGULAR },
  empty: { fontFamily: FONT_REGULAR },
});
