/*
 * Shows one paragraph of text; the caller's style comes last in the array, so it can override the
 * padding, font or line height set here.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { FONT_REGULAR, SPACING_M } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

/** A paragraph that explains a kind of profile. */
export function Explanation({ text, style }: { text: string; style?: StyleProp<TextStyle> }) {
  return <KvText style={[styles.text, style]}>{text}</KvText>;
}

const styles = StyleSheet.create({
  text: { padding: SPACING_M, fontFamily: FONT_REGULAR, lineHeight: 20 },
});
