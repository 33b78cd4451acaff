/*
 * Lets a colour be chosen by a swatch, by a drag on the wheel, or by a drag or an accessibility
 * action on the slider. Each way ends in choose, which keeps the colour as hue, saturation and
 * value and reports it to the parent as a hex string. The kept triple places the thumbs, while the
 * color prop that comes back from the parent paints them. DragArea turns a pan gesture into
 * positions and tells the parent when a finger is down.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import wheel from '../../assets/color-wheel.png';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLUE_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_KELVARO_DARK,
  COLOR_KELVARO_DEFAULT,
  COLOR_KELVARO_INDIGO,
  COLOR_ORANGE_DEFAULT,
  COLOR_PRO_BRIGHT,
  COLOR_PRO_DEFAULT,
  COLOR_RED_BRIGHT,
  COLOR_STYLE_LOVE,
  COLOR_WHITE_DEFAULT,
  COLOR_YELLOW_DARK,
  shadow,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { FINGER } from '../../ui/buttons/touchArea';
import { fromWheel, type Hsv, toHex, toHsv, toWheel } from './hsv';

/**
 * Each entry is also a React key, so no colour may occur twice. The spoken label is the position
 * plus one, so a new order renumbers the swatches for screen readers.
 */
const NETWORK_PALETTE = [
  COLOR_KELVARO_DARK,
  COLOR_KELVARO_DEFAULT,
  COLOR_KELVARO_INDIGO,
  COLOR_BLUE_DEFAULT,
  COLOR_PRO_DEFAULT,
  COLOR_PRO_BRIGHT,
  COLOR_STYLE_LOVE,
  COLOR_RED_BRIGHT,
  COLOR_ORANGE_DEFAULT,
  COLOR_YELLOW_DARK,
];

/**
 * Half the width of the wheel. Dividing by it and taking away 1 turns a touch into wheel
 * coordinates: x = 0 gives -1, 135 gives 0 and 270 gives 1.
 */
const RADIUS = 135;
const THUMB = 40;
const BRIGHTNESS_STEP = 0.1;

type Props = {
  color: string;
  onChange: (color: string) => void;
  /** A finger has come down on the wheel or the slider, or has left it. */
  onDragging: (isDragging: boolean) => void;
};

/** Swatches, a wheel of hue and saturation, and a slider of brightness. */
export function ColorWheel({ color, onChange, onDragging }: Props) {
  const { t } = useTranslationContext();
  // Black and the greys don't tell their hue, so the colour alone can't place the thumbs.
  const [hsv, setHsv] = useState(() => toHsv(color));
  // The wheel's width stands in until onLayout reports the real one.
  const [sliderWidth, setSliderWidth] = useState(2 * RADIUS);
  // The thumb's centre stays half a thumb away from both ends. At a width of 270 the travel is
  // 230: a value of 0.5 puts the centre at 20 + 115 = 135, and a touch at 135 gives (135 - 20) /
  // 230 = 0.5 again.
  const travel = sliderWidth - THUMB;
  const spot = toWheel(hsv);

  // Both updates belong together: without setHsv the thumbs would stay behind, without onChange
  // the parent would keep the old colour. The color prop sets hsv on the first render only.
  const choose = (next: Hsv) => {
    setHsv(next);
    onChange(toHex(next));
  };
  // A finger can slide past the ends of the slider, and a step up from 0.95 gives 1.05. Unclamped,
  // that would make a channel of 268, which takes three hex digits and breaks the string.
  const setBrightness = (value: number) =>
    choose({ ...hsv, value: Math.min(1, Math.max(0, value)) });

  // A drag on the wheel replaces hue and saturation and keeps the brightness. A touch at the top,
  // (135, 0), becomes (0, -1), which is hue 270 at full saturation.
  return (
    <View>
      <View role="radiogroup" style={styles.swatches}>
        {NETWORK_PALETTE.map((swatch, index) => (
          <Touchable
            key={swatch}
            accessibilityRole="radio"
            aria-label={t('color-number', { number: index + 1 })}
            aria-checked={swatch === color}
            onPress={() => choose(toHsv(swatch))}
            style={styles.swatchArea}
          >
            <View style={[styles.swatch, { backgroundColor: swatch }]} />
          </Touchable>
        ))}
      </View>
      <DragArea
        role="img"
        aria-label={t('color-wheel')}
        onDrag={(x, y) => choose({ ...hsv, ...fromWheel(x / RADIUS - 1, y / RADIUS - 1) })}
        onDragging={onDragging}
        style={styles.wheel}
      >
        <Image source={wheel} accessible={false} style={styles.hues} />
        <Thumb x={RADIUS * (1 + spot.x)} y={RADIUS * (1 + spot.y)} color={color} />
      </DragArea>
      <DragArea
        role="slider"
        aria-label={t('color-brightness')}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(hsv.value * 100)}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent: { actionName } }) =>
          setBrightness(hsv.value + (actionName === 'increment' ? 1 : -1) * BRIGHTNESS_STEP)
        }
        onLayout={({ nativeEvent }) => setSliderWidth(nativeEvent.layout.width)}
        onDrag={(x) => setBrightness((x - THUMB / 2) / travel)}
        onDragging={onDragging}
        style={styles.slider}
      >
        <LinearGradient
          colors={['#000000', toHex({ ...hsv, value: 1 })]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.track}
        />
        <Thumb x={THUMB / 2 + hsv.value * travel} y={FINGER / 2} color={color} />
      </DragArea>
    </View>
  );
}

type DragAreaProps = ViewProps &
  Pick<Props, 'onDragging'> & { onDrag: (x: number, y: number) => void };

function DragArea({ onDrag, onDragging, ...view }: DragAreaProps) {
  // The callbacks set React state, so they have to run on the JavaScript thread. With no minimum
  // distance, the gesture doesn't wait for the finger to move.
  const pan = usePanGesture({
    runOnJS: true,
    minDistance: 0,
    // Picks the colour under the finger at once, so a plain tap works too.
    onBegin: ({ x, y }) => {
      onDragging(true);
      onDrag(x, y);
    },
    onUpdate: ({ x, y }) => onDrag(x, y),
    // Runs for a cancelled or failed gesture as well as a finished one, so the parent isn't left
    // believing that a finger is still down.
    onFinalize: () => onDragging(false),
  });
  return (
    <GestureDetector gesture={pan}>
      <View accessible {...view} />
    </GestureDetector>
  );
}

/**
 * Here x and y mean the thumb's centre: the style shifts it up and left by half its size.
 */
function Thumb({ x, y, color }: { x: number; y: number; color: string }) {
  const transform = [{ translateX: x }, { translateY: y }];
  return <View style={[styles.thumb, { backgroundColor: color, transform }]} />;
}

/**
 * The image of the wheel ignores touches, so they land on the DragArea around it. The slider's
 * area is FINGER high, whatever the height of its track.
 */
const styles = StyleSheet.create({
  swatches: { flexDirection: 'row' },
  swatchArea: { flex: 1, height: FINGER, alignItems: 'center', justifyContent: 'center' },
  swatch: { width: 26, height: 26, borderRadius: 13 },
  wheel: { alignSelf: 'center', width: 2 * RADIUS, height: 2 * RADIUS },
  hues: { flex: 1, borderRadius: RADIUS, pointerEvents: 'none' },
  slider: { height: FINGER, justifyContent: 'center' },
  track: { height: 20, borderRadius: 10 },
  thumb: {
    position: 'absolute',
    top: -THUMB / 2,
    left: -THUMB / 2,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 4,
    borderColor: COLOR_WHITE_DEFAULT,
    ...shadow(COLOR_GREY_NIGHT, 4),
    elevation: 3,
  },
});
