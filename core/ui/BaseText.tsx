import { StyleSheet, Text, type TextProps } from 'react-native';
import { BASE_FONT_SIZE, DEFAULT_FONT, DEFAULT_TEXT_COLOR } from '../theme/theme';

/** The base of texts that grow with the phone's preferred font size; others are `KvText`. */
export function BaseText({ style, ...props }: TextProps) {
  return <Text {...props} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({
  text: { color: DEFAULT_TEXT_COLOR, fontSize: BASE_FONT_SIZE, fontFamily: DEFAULT_FONT },
});
