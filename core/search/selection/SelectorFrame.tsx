/*
 * Stacks an input, a separator and a list in a view that makes room for the keyboard.
 */
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { useHeaderOffset } from '../../ui/headers/useHeaderOffset';
import { Separator } from '../../ui/layout/Separator';

/** A field above the list that it searches, both clear of the keyboard. */
export function SelectorFrame({ input, children }: { input: ReactNode; children: ReactNode }) {
  // The header lies outside this view, so its height has to be added for the padding to come out
  // right.
  const offset = useHeaderOffset();
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={offset} style={styles.screen}>
      {input}
      <Separator />
      <View style={styles.list}>{children}</View>
    </KeyboardAvoidingView>
  );
}

/**
 * The list takes what the input leaves and gives way as the padding grows.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  list: { flex: 1 },
});
