/*
 * Slides and fades a label in or out as `isShown` changes. A ref remembers the name last shown,
 * which lets the effect tell a replaced name from a first showing and choose the animation for it.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import {
  COLOR_BLACK_LIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { KvText } from '../../ui/KvText';

/**
 * How far below its resting place the bubble waits while hidden.
 */
const SUNK = 110;

/** Rises from the page's foot with a badge's name, and blinks when the name changes. */
export function NameBubble({ name, isShown }: { name: string; isShown: boolean }) {
  const opacity = useSharedValue(0);
  const depth = useSharedValue(SUNK);
  // Undefined while the bubble is hidden.
  const shownName = useRef<string>(undefined);

  useEffect(() => {
    // This must be read before the next line overwrites the ref. Going from "Gold" to "Silver"
    // finds "Gold" and blinks; coming from hidden finds undefined and fades in.
    const isReplacing = isShown && shownName.current !== undefined;
    shownName.current = isShown ? name : undefined;
    depth.set(withTiming(isShown ? 0 : SUNK, { duration: 500 }));
    // The step of zero duration jumps to half opacity at once, and the second brings it back to
    // full within half a second.
    opacity.set(
      isReplacing
        ? withSequence(withTiming(0.5, { duration: 0 }), withTiming(1, { duration: 500 }))
        : withTiming(isShown ? 1 : 0, { duration: 600 }),
    );
  }, [name, isShown, depth, opacity]);

  const movement = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: depth.get() }],
  }));
  return (
    <Animated.View aria-hidden style={[styles.bubble, movement]}>
      <KvText style={styles.name}>{name}</KvText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    bottom: SPACING_S,
    alignSelf: 'center',
    maxWidth: '90%',
    paddingHorizontal: SPACING_M,
    paddingVertical: SPACING_S,
    borderRadius: SPACING_XS,
    backgroundColor: COLOR_BLACK_LIGHT,
    pointerEvents: 'none',
  },
  name: { color: COLOR_WHITE_DEFAULT, textAlign: 'center' },
});
