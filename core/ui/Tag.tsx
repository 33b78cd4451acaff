/*
 * Draws a short label on one line in a small rounded box, whose colours and spacing a caller can
 * override because the given styles come after the defaults.
 */
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import {
  COLOR_GREY_DARK,
  COLOR_WHITE_DEFAULT,
  SPACING_S,
  SPACING_XS,
  SPACING_XXS,
} from '../theme/theme';
import { KvText } from './KvText';

type Props = {
  label: string;
  tagStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /**
   * Measures the box with its padding, not the text alone.
   */
  onLayout?: (event: LayoutChangeEvent) => void;
};

export function Tag({ label, tagStyle, textStyle, onLayout }: Props) {
  return (
    <View onLayout={onLayout} style={[styles.tag, tagStyle]}>
      <KvText numberOfLines={1} style={[styles.label, textStyle]}>
        {label}
      </KvText>
    </View>
  );
}

/**
 * Aligned to the start, the box is as wide as its label instead of stretching across a column.
 */
const styles = StyleSheet.create({
  tag: {
    alignSelf: 'flex-start',
    marginTop: SPACING_S,
    paddingHorizontal: SPACING_XS,
    paddingVertical: SPACING_XXS,
    borderRadius: SPACING_XS,
    backgroundColor: COLOR_GREY_DARK,
  },
  label: { color: COLOR_WHITE_DEFAULT },
});
