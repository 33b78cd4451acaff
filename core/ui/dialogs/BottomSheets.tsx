/*
 * Slides a sheet up from the lower edge and lets it be pulled down again. The sheet is laid out
 * just below the window, and `translation` moves it: 0 is hidden and minus its height is open.
 * Measuring the content starts the opening; the backdrop, the cross and a pull all end in the same
 * `close`, which reports to `onClose` after the slide. The gesture and the animations run as
 * worklets, so they share state through shared values, while the refs serve the JavaScript side.
 */
import { type ReactNode, useRef } from 'react';
import {
  type LayoutChangeEvent,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_SEPARATOR, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { CloseButton } from '../buttons/CloseButton';
import { controlLabel } from '../buttons/controlLabel';
import { useDialogFrame } from './useDialogFrame';

/** The least gap between the top of the window and the tallest sheet. */
export const OFFSET_BOTTOM_SHEETS = 100;
/** How far a sheet reaches past the window's lower edge. */
export const SCREEN_HEIGHT_PADDING_BOTTOM = 20;
/**
 * The room the line takes at the top, 15 of margin and 4 of height, repeated as padding at the
 * bottom.
 */
export const LINE_HEIGHT = 19;

/**
 * Downward speed, in points per second, above which letting go closes the sheet wherever it is.
 */
const CLOSE_VELOCITY = 200;
/**
 * Damping is below the critical 2 × √597 ≈ 48.9, so the sheet swings slightly past its resting
 * place before it settles.
 */
const SPRING = { stiffness: 597, damping: 35.8, mass: 1 };
const SLIDE_AWAY = { duration: 100, easing: Easing.inOut(Easing.ease) };

type Props = {
  /** Lifts the sheet off the lower edge. */
  offset?: number;
  withLine?: boolean;
  withCross?: boolean;
  /** Where a pull may start; the rest of the sheet is left to a scrolling list. */
  hitSlop?: { top?: number; height?: number };
  /** Runs once the sheet has slid away. */
  onClose: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function BottomSheets({
  offset = 0,
  withLine = false,
  withCross = false,
  hitSlop,
  onClose,
  containerStyle,
  children,
}: Props) {
  const { t } = useTranslationContext();
  const { height: windowHeight } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const sheetHeight = useSharedValue(0);
  // Where `translation` stood when the current pull began, or where the sheet is heading after
  // `open`. Pull distances are added to it.
  const restPosition = useSharedValue(0);
  const translation = useSharedValue(0);
  const openHeight = useRef(0);
  const isClosed = useRef(false);

  // Several ways of closing can each complete a slide, but `onClose` must run once, or the caller
  // would close its route twice.
  const finish = () => {
    if (isClosed.current) return;
    isClosed.current = true;
    onClose();
  };

  const open = (height: number) => {
    'worklet';
    restPosition.set(-height);
    translation.set(withSpring(-height, SPRING));
  };

  // A pull that begins during the slide cancels it. The callback then gets `false`, `onClose` is
  // not called and the pull decides anew.
  const close = () => {
    'worklet';
    translation.set(
      withTiming(0, SLIDE_AWAY, (isFinished) => {
        if (isFinished) scheduleOnRN(finish);
      }),
    );
  };

  // Runs again when the content changes size, and springs to the new height. In a window 800 high,
  // content of 300 gives -300: the top rests at 820 - 300 = 520 and the last 20 lie past the edge.
  // The limit is 800 + 20 - 100 = 720, which puts the top at 100.
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const tallest = windowHeight + SCREEN_HEIGHT_PADDING_BOTTOM - OFFSET_BOTTOM_SHEETS;
    const height = Math.min(nativeEvent.layout.height + offset, tallest);
    // A layout of unchanged height must not spring the sheet open again while it is being pulled
    // or closed.
    if (height === openHeight.current) return;
    openHeight.current = height;
    sheetHeight.set(height);
    open(height);
  };

  // Movements under 10 points up or down do not start a pull, which leaves presses to the content.
  const pull = usePanGesture({
    hitSlop,
    activeOffsetY: [-10, 10],
    onActivate: () => {
      'worklet';
      cancelAnimation(translation);
      // The sheet may be caught in mid-animation, so the pull starts from where it is now. The
      // limit discards the spring's overshoot.
      restPosition.set(Math.max(translation.get(), -sheetHeight.get()));
    },
    onUpdate: ({ translationY }) => {
      'worklet';
      // Follows the finger downwards freely, but never rises above the open position.
      translation.set(Math.max(restPosition.get() + translationY, -sheetHeight.get()));
    },
    onDeactivate: ({ translationY, velocityY }) => {
      'worklet';
      // For a height of 300 the boundary is -100. Pulled down by 210 the sheet is at -90 and
      // closes; pulled by 150 it is at -150 and springs back, unless it was released fast enough.
      const position = restPosition.get() + translationY;
      const isNearlyClosed = position > Math.round(-sheetHeight.get() / 3);
      if (velocityY > CLOSE_VELOCITY || isNearlyClosed) close();
      else open(sheetHeight.get());
    },
  });

  const frame = useDialogFrame(close);
  const movement = useAnimatedStyle(() => ({ transform: [{ translateY: translation.get() }] }));

  // Later styles win, so `containerStyle` can change the look of the sheet but not its place,
  // bottom padding or movement.
  return (
    <View {...frame} style={styles.route}>
      <Pressable
        accessibilityRole="button"
        aria-label={controlLabel(t, 'close')}
        onPress={close}
        style={styles.backdrop}
      />
      <GestureDetector gesture={pull}>
        <Animated.View
          onLayout={onLayout}
          style={[
            styles.sheet,
            offset > 0 && styles.floating,
            containerStyle,
            styles.place,
            { paddingBottom: getBottomPadding(offset, withLine, bottom) },
            movement,
          ]}
        >
          {withCross && <CloseButton onPress={close} style={styles.cross} />}
          {withLine && <View style={styles.line} />}
          {children}
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

/**
 * A sheet without offset needs 20 more, since that much of it is hidden below the window. On iOS
 * with a line this makes 20 + 19 = 39. On Android the line does not matter: version 34 with a bar
 * of 24 gives 20 + 19 + 24 = 63, version 35 gives 100.
 */
function getBottomPadding(offset: number, withLine: boolean, systemBar: number) {
  const beyondEdge = offset === 0 ? SCREEN_HEIGHT_PADDING_BOTTOM : 0;
  if (Platform.OS !== 'android') return beyondEdge + (withLine ? LINE_HEIGHT : 0);
  // The app reaches under the system's navigation bar.
  return beyondEdge + (Platform.Version >= 35 ? 80 : LINE_HEIGHT + systemBar);
}

const styles = StyleSheet.create({
  route: { flex: 1, overflow: 'hidden', outlineWidth: 0 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  sheet: {
    backgroundColor: COLOR_WHITE_DEFAULT,
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
  },
  floating: { borderRadius: 14 },
  place: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    marginTop: SCREEN_HEIGHT_PADDING_BOTTOM,
  },
  cross: { position: 'absolute', top: 6, right: 6, zIndex: 1 },
  line: {
    alignSelf: 'center',
    width: 75,
    height: 4,
    marginTop: 15,
    borderRadius: 2,
    backgroundColor: COLOR_GREY_SEPARATOR,
  },
});
