/*
 * Draws a text field over a grey pill, with a search glyph at its left and a clear button at its
 * right while there is text. The field is controlled: typing goes out through onChangeText and
 * shows once it comes back as the value. The clear button only calls onClear, so the owner of the
 * text has to empty it.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  DEFAULT_FONT,
} from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';

type Props = {
  value: string;
  onChangeText: (text: string) => void;
  /**
   * Must lead to an empty value, which also makes the button disappear.
   */
  onClear: () => void;
  placeholder: string;
};

export function SearchBar({ value, onChangeText, onClear, placeholder }: Props) {
  const { t } = useTranslationContext();
  // The order of the children is their stacking order. The pill comes first to lie behind the
  // text, and the glyph lies over the field but lets touches through, so a press on it still
  // focuses the input.
  return (
    <View style={styles.bar}>
      <View style={styles.pill} />
      <TextInput
        aria-label={placeholder}
        autoCorrect={false}
        maxFontSizeMultiplier={1}
        onChangeText={onChangeText}
        placeholder={placeholder}
        placeholderTextColor={COLOR_BLACK_LIGHT}
        returnKeyType="search"
        style={styles.input}
        value={value}
      />
      <KvIcon name="search" size={16} color={COLOR_GREY_NIGHT} style={styles.glyph} />
      {value !== '' && (
        <Touchable
          aria-label={controlLabel(t, 'close-small')}
          onPress={onClear}
          style={styles.clear}
        >
          <KvIcon name="close-small" size={16} color={COLOR_GREY_NIGHT} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The absolute children set no top, so the bar's justifyContent centres them on the input. The
 * text starts 36 from the left, which is the glyph's offset of 12, its width of 16 and 8 of space.
 * On the right, the 16 wide icon is centred in a 44 wide button and so ends 30 from the edge,
 * which the padding of 40 clears.
 */
const styles = StyleSheet.create({
  bar: { flex: 1, justifyContent: 'center' },
  pill: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 36,
    borderRadius: 18,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  // Higher than its pill, for the finger; its caret shows the focus.
  input: {
    position: 'relative',
    height: 44,
    paddingVertical: 0,
    paddingLeft: 36,
    paddingRight: 40,
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: COLOR_BLACK_DEFAULT,
    fontFamily: DEFAULT_FONT,
    fontSize: 16,
  },
  glyph: { position: 'absolute', left: 12, pointerEvents: 'none' },
  clear: {
    position: 'absolute',
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
