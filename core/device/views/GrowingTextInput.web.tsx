import { useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { TextInput, type TextInputInstance, type TextStyle } from 'react-native';
import type { GrowingTextInputProps } from './GrowingTextInput';

/** A browser's field stays two lines high unless it is told otherwise; its caret shows the focus. */
const GROWING = {
  fieldSizing: 'content',
  outlineStyle: 'none',
  minWidth: 0,
} as object as TextStyle;

export function GrowingTextInput({ ref, style, ...props }: GrowingTextInputProps) {
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => field.current as TextInputInstance, []);
  // A phone goes on behind the text that a field opens with; a browser would begin before it.
  useLayoutEffect(() => {
    const area = field.current as unknown as HTMLTextAreaElement | null;
    area?.setSelectionRange(area.value.length, area.value.length);
  }, []);
  return <TextInput ref={field} multiline {...props} style={[GROWING, style]} />;
}
