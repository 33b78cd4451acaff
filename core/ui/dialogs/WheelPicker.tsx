import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { COLOR_GREY_SEPARATOR, FONT_BOLD, SPACING_S } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvText } from '../KvText';

const HEIGHT = 300;
const ROW_HEIGHT = 44;
/** How long a wheel stands still before it counts as settled, in milliseconds. */
const STILL = 120;

type Props = {
  items: { label: string; value: number }[];
  value?: number;
  /** Runs each time the wheel settles on another value; one that still turns settles as it closes. */
  onChange: (value: number) => void;
  color: string;
  selectedColor: string;
};

export function WheelPicker({ items, value, onChange, color, selectedColor }: Props) {
  const wheel = useRef<ScrollViewInstance>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Where the wheel is while it hasn't settled. */
  const turning = useRef<number>(undefined);
  /** Where a press has sent it, until it has settled. */
  const heading = useRef<number>(undefined);
  const told = useRef(value);

  const turnTo = (index: number, animated = true) =>
    wheel.current?.scrollTo({ y: Math.max(0, index) * ROW_HEIGHT, animated });

  const settle = (offset: number | undefined) => {
    turning.current = undefined;
    heading.current = undefined;
    clearTimeout(settling.current);
    if (offset === undefined) return;
    const index = Math.min(items.length - 1, Math.max(0, Math.round(offset / ROW_HEIGHT)));
    const item = items[index];
    // Browsers don't stop a wheel on a row by themselves.
    if (Math.abs(offset - index * ROW_HEIGHT) > 1) turnTo(index);
    if (!item || item.value === told.current) return;
    told.current = item.value;
    onChange(item.value);
  };
  const settleWhenStill = () => {
    clearTimeout(settling.current);
    settling.current = setTimeout(() => settle(turning.current), STILL);
  };
  const settleOnClosing = useEffectEvent(() => settle(heading.current ?? turning.current));
  useEffect(() => () => settleOnClosing(), []);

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
          // In a browser a closed wheel reports once more, as if it stood on its first row.
          if (!wheel.current) return;
          turning.current = nativeEvent.contentOffset.y;
          settleWhenStill();
        }}
      >
        {items.map((item, index) => (
          <Touchable
            key={item.value}
            accessibilityRole="radio"
            aria-checked={item.value === value}
            onPress={() => {
              heading.current = index * ROW_HEIGHT;
              turnTo(index);
              settleWhenStill();
            }}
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
