import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { COLOR_GREY_NIGHT, SPACING_S } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';

const FRICTION = 2;
const THRESHOLD = 20;
/** The arrow and the room before it. */
const OPEN = 30;

type Props = { isEnabled: boolean; onReply: () => void; children: ReactNode };

/** A row that follows the finger to the right, and starts a reply when it is let go there. */
export function SwipeToReply({ isEnabled, onReply, children }: Props) {
  const shift = useSharedValue(0);
  const [hasMoved, setHasMoved] = useState(false);
  const swipe = usePanGesture({
    enabled: isEnabled,
    activeOffsetX: 15,
    failOffsetY: [-10, 10],
    onActivate: () => {
      'worklet';
      scheduleOnRN(setHasMoved, true);
    },
    onUpdate: ({ translationX }) => {
      'worklet';
      shift.set(Math.max(0, translationX / FRICTION));
    },
    onDeactivate: ({ canceled }) => {
      'worklet';
      if (!canceled && shift.get() >= THRESHOLD) scheduleOnRN(onReply);
      shift.set(withTiming(0, { duration: 150 }));
    },
  });
  const movement = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      <Animated.View style={movement}>
        {hasMoved && <Arrow shift={shift} />}
        {children}
      </Animated.View>
    </GestureDetector>
  );
}

/** Most comments are never swiped: they do without. */
function Arrow({ shift }: { shift: SharedValue<number> }) {
  const growth = useAnimatedStyle(() => ({
    transform: [{ scale: Math.min(1, shift.get() / OPEN) }],
  }));
  return (
    <Animated.View style={[styles.arrow, growth]}>
      <KvIcon name="alias-left" size={20} color={COLOR_GREY_NIGHT} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  arrow: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: SPACING_S - OPEN,
    justifyContent: 'center',
  },
});
