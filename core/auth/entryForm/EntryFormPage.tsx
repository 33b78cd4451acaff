import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet } from 'react-native';
import { os } from '../../device/application';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';

/** The white page of an entry form, which scrolls and stays clear of the keyboard. */
export function EntryFormPage({ children }: { children: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior={os === 'ios' ? 'padding' : undefined} style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled">{children}</ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT } });
