import type { Ref } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native';

export type GrowingTextInputProps = TextInputProps & { ref?: Ref<TextInputInstance> };

/** A field of several lines that is as high as its text, within the bounds of its style. */
export function GrowingTextInput(props: GrowingTextInputProps) {
  return (
    <TextInput
      multiline
      textAlignVertical="top"
      textBreakStrategy="highQuality"
      underlineColorAndroid="transparent"
      {...props}
    />
  );
}
