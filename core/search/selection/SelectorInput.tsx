/*
 * Draws the chosen entries as chips in front of a text field and turns keys into edits of either.
 * Text and choice belong to the parent; the component itself remembers which chip is highlighted
 * and when the last other key was pressed. Removing a chip takes two presses, by tap or by
 * backspace: the first highlights it, the second calls `onRemove`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { os } from '../../device/application';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  BASE_FONT_SIZE,
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  DEFAULT_FONT,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import {
  getSelectorProperties,
  type SelectorItem,
  type SelectorType,
} from '../../ui/forms/selector';
import { KvText } from '../../ui/KvText';

/** iOS reports a backspace of its own beside some other keys. */
const ECHO_MS = os === 'ios' ? 50 : 0;

type Props = {
  type: SelectorType;
  text: string;
  setText: (text: string) => void;
  selectedData: SelectorItem[];
  onRemove: (item: SelectorItem) => void;
  handleSubmit: (text: string) => void;
  inputPlaceholder?: string;
};

/** The chosen entries, and behind them the field to look for more. */
export function SelectorInput({
  type,
  text,
  setText,
  selectedData,
  onRemove,
  handleSubmit,
  inputPlaceholder,
}: Props) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  // Holds a key and not the entry, so it may outlive its chip if the parent drops that; `pressKey`
  // then falls back to the last chip.
  const [highlighted, setHighlighted] = useState<SelectorItem['key'] | null>(null);
  // A ref, since noting a key needs no redraw.
  const lastKeyAt = useRef(0);
  const { canCreate, isSingleChoice } = getSelectorProperties(type);
  const placeholder =
    inputPlaceholder ?? t(isSingleChoice ? 'monoselect-placeholder' : 'multiselect-placeholder');

  // With chips A and B, a backspace highlights B and a second one removes it. A tap on A in
  // between moves the highlight to A and removes nothing.
  const press = (item: SelectorItem) => {
    if (item.key !== highlighted) return setHighlighted(item.key);
    setHighlighted(null);
    onRemove(item);
  };
  const pressKey = (key: string) => {
    if (key !== 'Backspace') {
      lastKeyAt.current = Date.now();
      // Typing into an empty field calls the removal off, so the next backspace on an empty field
      // has to highlight again.
      if (!text) setHighlighted(null);
      return;
    }
    // On iOS, a backspace 30 ms after another key is within the 50 and is ignored; one after 80 ms
    // counts.
    const isEcho = Date.now() - lastKeyAt.current <= ECHO_MS;
    // While there is text, backspace belongs to the text and leaves the chips alone.
    if (text || (os === 'ios' && isEcho)) return;
    const item = selectedData.find((chosen) => chosen.key === highlighted) ?? selectedData.at(-1);
    if (item) press(item);
  };
  const change = (changed: string) => {
    // True if the change added nothing but one comma. 'ann' becoming 'ann,' submits 'ann', and the
    // comma never enters the text; a pasted 'x,y' is ordinary text. In an empty field the comma is
    // just swallowed.
    const isComma = canCreate && changed.includes(',') && changed.replace(',', '') === text;
    if (!isComma) setText(changed);
    else if (text) handleSubmit(text);
  };

  // The placeholder goes once there are chips, but the label for screen readers stays.
  // `submitBehavior` keeps the focus in the field after a submit, so that several entries can be
  // typed in a row.
  return (
    <View style={styles.row}>
      {selectedData.map((item) => (
        <Touchable
          key={item.key}
          hitSlop={SPACING_XS}
          onPress={() => press(item)}
          style={[
            styles.chip,
            item.key === highlighted && { backgroundColor: config.color.primary },
          ]}
        >
          <KvText style={styles.chipText}>{item.value}</KvText>
        </Touchable>
      ))}
      <TextInput
        aria-label={placeholder}
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus
        maxFontSizeMultiplier={1}
        onChangeText={change}
        onKeyPress={({ nativeEvent }) => pressKey(nativeEvent.key)}
        onSubmitEditing={() => handleSubmit(text)}
        placeholder={selectedData.length > 0 ? undefined : placeholder}
        placeholderTextColor={COLOR_BLACK_LIGHT}
        returnKeyType="search"
        submitBehavior="submit"
        style={styles.input}
        value={text}
      />
    </View>
  );
}

/**
 * `minWidth` sends the field to a new line when the chips leave it less than 80.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: SPACING_XS,
    padding: SPACING_S,
  },
  chip: {
    paddingVertical: SPACING_XS,
    paddingHorizontal: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_DARK,
  },
  chipText: { color: COLOR_WHITE_DEFAULT },
  input: {
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 80,
    minHeight: 44,
    outlineColor: COLOR_GREY_NIGHT,
    paddingVertical: 0,
    paddingHorizontal: SPACING_XS,
    color: COLOR_BLACK_DEFAULT,
    fontFamily: DEFAULT_FONT,
    fontSize: BASE_FONT_SIZE,
  },
});
