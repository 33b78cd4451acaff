/*
 * Shows a field's label as text with a small gap between it and the input below.
 */
import { StyleSheet } from 'react-native';
import { SPACING_XS } from '../../../theme/theme';
import { KvText } from '../../../ui/KvText';

export function FieldLabel({ children }: { children: string }) {
  return <KvText style={styles.label}>{children}</KvText>;
}

const styles = StyleSheet.create({ label: { marginBottom: SPACING_XS } });
