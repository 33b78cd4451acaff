import type { Ref } from 'react';
import { StyleSheet, Text, type TextInstance, type TextProps } from 'react-native';
import { BASE_FONT_SIZE, DEFAULT_FONT, DEFAULT_TEXT_COLOR } from '../theme/theme';

export type KvTextProps = TextProps & { ref?: Ref<TextInstance> };

/** The text of every screen. It keeps its size whatever font size the phone prefers. */
export function KvText({ style, ...props }: KvTextProps) {
  return <Text {...props} maxFontSizeMultiplier={1} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({
  text: { color: DEFAULT_TEXT_COLOR, fontSize: BASE_FONT_SIZE, fontFamily: DEFAULT_FONT },
});
