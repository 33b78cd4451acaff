import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { COLOR_GREY_SEPARATOR, FONT_BOLD, SPACING_S } from '../../theme/theme';
import { KvText } from '../KvText';
import { Touchable } from '../Touchable';
import { useMount } from '../useMount';

const HEIGHT = 300;
const ROW_HEIGHT = 44;
/** How long a wheel stands still before it counts as settled, in milliseconds. */
const STILL = 120;

type Props = {
  items: { label: string; value: number }[];
  value?: number;
  /** Runs each time the wheel settles on another value. */
  onChange: (value: number) => void;
  color: string;
  selectedColor: string;
};

export function WheelPicker({ items, value, onChange, color, selectedColor }: Props) {
  const wheel = useRef<ScrollViewInstance>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useMount(() => () => clearTimeout(settling.current));

  const turnTo = (index: number, animated = true) =>
    wheel.current?.scrollTo({ y: Math.max(0, index) * ROW_HEIGHT, animated });

  const settle = (offset: number) => {
    const index = Math.min(items.length - 1, Math.max(0, Math.round(offset / ROW_HEIGHT)));
    const item = items[index];
    // Browsers don't stop a wheel on a row by themselves.
    if (Math.abs(offset - index * ROW_HEIGHT) > 1) turnTo(index);
    if (item && item.value !== value) onChange(item.value);
  };

  return (
    <View style={styles.wheel}>
      <View style={styles.window} />
      <ScrollView
        ref={wheel}
        role="radiogroup"
        showsVerticalScrollIndicator={false}
        snapToInterval={ROW_HEIGHT}
        decelerationRate="fast"
        scrollEventThrottle={16}
        contentContainerStyle={styles.rows}
        onLayout={() =>
          turnTo(
            items.findIndex((item) => item.value === value),
            false,
          )
        }
        onScroll={({ nativeEvent }) => {
          const { y } = nativeEvent.contentOffset;
          clearTimeout(settling.current);
          settling.current = setTimeout(() => settle(y), STILL);
        }}
      >
        {items.map((item, index) => (
          <Touchable
            key={item.value}
            accessibilityRole="radio"
            aria-checked={item.value === value}
            onPress={() => turnTo(index)}
            style={styles.row}
          >
            <KvText
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.label, { color: item.value === value ? selectedColor : color }]}
            >
              {item.label}
            </KvText>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { height: HEIGHT, alignSelf: 'stretch' },
  window: {
    position: 'absolute',
    top: (HEIGHT - ROW_HEIGHT) / 2,
    left: 0,
    right: 0,
    height: ROW_HEIGHT,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: COLOR_GREY_SEPARATOR,
  },
  rows: { paddingVertical: (HEIGHT - ROW_HEIGHT) / 2 },
  row: {
    height: ROW_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING_S,
  },
  label: { fontFamily: FONT_BOLD, fontSize: 16 },
});
