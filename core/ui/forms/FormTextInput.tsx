import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputInstance, type TextInputProps } from 'react-native';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_DARK,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
  COLOR_WHITE_DEFAULT,
  DEFAULT_FONT,
} from '../../theme/theme';

export type FormTextInputProps = TextInputProps & {
  ref?: Ref<TextInputInstance>;
  valid?: boolean;
  /** Greys the field; `editable` is what stops typing. */
  disabled?: boolean;
};

export function FormTextInput({
  valid = false,
  disabled = false,
  style,
  ...props
}: FormTextInputProps) {
  return (
    <TextInput
      aria-label={props.placeholder}
      placeholderTextColor={COLOR_GREY_DARK}
      {...props}
      style={[
        styles.input,
        {
          borderColor: valid ? COLOR_GREY_MEDIUM : COLOR_RED_BRIGHT,
          // A browser draws its focus ring over the border.
          outlineColor: valid ? COLOR_GREY_NIGHT : COLOR_RED_BRIGHT,
          backgroundColor: disabled ? COLOR_GREY_LIGHT : COLOR_WHITE_DEFAULT,
        },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    color: COLOR_BLACK_DEFAULT,
    padding: 15,
    borderWidth: 1,
    borderStyle: 'solid',
    borderRadius: 6,
    fontFamily: DEFAULT_FONT,
    fontSize: 15,
  },
});
