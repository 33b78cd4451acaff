import { StyleSheet } from 'react-native';
import { KvText, type KvTextProps } from '../../ui/KvText';

export function PageTitle({ style, ...props }: KvTextProps) {
  return (
    <KvText role="heading" textBreakStrategy="balanced" {...props} style={[styles.title, style]} />
  );
}

const styles = StyleSheet.create({ title: { fontSize: 20, lineHeight: 26, textAlign: 'center' } });
