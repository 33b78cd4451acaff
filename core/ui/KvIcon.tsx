/*
 * Draws an icon as a single character of an icon font: the name is looked up in the glyph table
 * and the code point found there becomes the text. With a press handler the icon is announced as a
 * labelled button, without one it is hidden from screen readers. Other components get it wrapped
 * by withComponentOverride.
 */
import { StyleSheet, Text, type TextProps } from 'react-native';
import { CustomComponentsKeys } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { dictionary } from '../tables/dictionary';
import { BASE_FONT_SIZE, COLOR_RED_BRIGHT, DEFAULT_TEXT_COLOR } from '../theme/theme';
import { controlLabel } from './buttons/controlLabel';
import { iconFont } from './iconFont';
import { withComponentOverride } from './withComponentOverride';

export type IconName = keyof typeof iconFont.glyphs;

export type KvIconProps = Omit<TextProps, 'children'> & {
  /** Names also arrive as data, so any text is taken. */
  name: IconName | (string & {});
  size?: number;
  color?: string;
};

const glyphs = dictionary<number>(iconFont.glyphs);

function IconFontGlyph({
  name,
  size = BASE_FONT_SIZE,
  color = DEFAULT_TEXT_COLOR,
  style,
  ...props
}: KvIconProps) {
  const { t } = useTranslationContext();
  const code = glyphs[name];
  // In a release build an unknown name draws nothing; in development it goes on and shows a
  // question mark on red.
  if (code === undefined && !__DEV__) return null;
  const accessibility = props.onPress
    ? ({ role: 'button', 'aria-label': controlLabel(t, name) } as const)
    : ({ 'aria-hidden': true } as const);
  // The order of the props matters: a caller may replace the accessibility props, but not switch
  // font scaling back on, as that comes after the spread.
  return (
    <Text
      selectable={false}
      {...accessibility}
      {...props}
      allowFontScaling={false}
      style={[
        styles.glyph,
        { fontSize: size, lineHeight: size, color },
        code === undefined && styles.unknown,
        style,
      ]}
    >
      {code === undefined ? '?' : String.fromCodePoint(code)}
    </Text>
  );
}
IconFontGlyph.displayName = CustomComponentsKeys.KvIcon;

export const KvIcon = withComponentOverride(IconFontGlyph);

const styles = StyleSheet.create({
  glyph: {
    fontFamily: iconFont.name,
    fontWeight: 'normal',
    fontStyle: 'normal',
    includeFontPadding: false,
  },
  unknown: { backgroundColor: COLOR_RED_BRIGHT },
});
