/*
 * Shows a message in a speech bubble that is clipped to one line and grows to its full height at a
 * press. The text is laid out at its natural height inside a clipping window; that measured height
 * decides whether the bubble can expand at all, and the window's own height follows with an
 * animation. The content is positioned absolutely, so the window's changing height doesn't alter
 * what is measured.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
  SPACING_S,
} from '../../theme/theme';
import { touchSlop } from '../../ui/buttons/touchArea';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

/**
 * The content's top padding of 9 plus one line of 20. Change these together, or a message of one
 * line is cut off or counts as expandable.
 */
const COLLAPSED_HEIGHT = 29;
const MOVEMENT = { duration: 300 };

/** What the host writes: one line of it, and the rest at a press. */
export function InvitationMessage({ message }: { message: string }) {
  // Stays 0 until the first layout, so the bubble starts out collapsed and can't be pressed. Two
  // lines then measure 9 + 2 × 20 = 49, which is more than 29 and makes it expandable.
  const [fullHeight, setFullHeight] = useState(0);
  const [isCollapsed, setIsCollapsed] = useState(true);
  const isExpandable = fullHeight > COLLAPSED_HEIGHT;
  const height = isCollapsed ? COLLAPSED_HEIGHT : fullHeight;
  const movement = useAnimatedStyle(() => ({ height: withTiming(height, MOVEMENT) }));

  return (
    <View>
      <View style={styles.tip} />
      <Pressable
        accessibilityRole={isExpandable ? 'button' : undefined}
        aria-expanded={isExpandable ? !isCollapsed : undefined}
        disabled={!isExpandable}
        hitSlop={touchSlop(Number.POSITIVE_INFINITY, COLLAPSED_HEIGHT + SPACING_S)}
        onPress={() => setIsCollapsed(!isCollapsed)}
        style={styles.bubble}
      >
        <Animated.View style={[styles.window, movement]}>
          <View
            onLayout={({ nativeEvent }) => setFullHeight(nativeEvent.layout.height)}
            style={styles.content}
          >
            <KvText style={styles.text}>{message.trim()}</KvText>
          </View>
        </Animated.View>
        {isExpandable && (
          <KvIcon
            name="chevron-left"
            size={15}
            color={COLOR_GREY_NIGHT}
            style={isCollapsed ? styles.collapsed : styles.expanded}
          />
        )}
      </Pressable>
    </View>
  );
}

/**
 * The tip is a box without width: its transparent side borders leave a triangle of the bottom
 * border. Its margin of 35 / 2 - 7 = 10.5 plus half its width of 14 puts the point at 17.5 from
 * the left.
 */
const styles = StyleSheet.create({
  tip: {
    width: 0,
    marginLeft: 35 / 2 - 7,
    borderLeftWidth: 7,
    borderRightWidth: 7,
    borderBottomWidth: 7,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: COLOR_GREY_LIGHT,
  },
  bubble: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    padding: SPACING_S,
    paddingTop: 1,
    gap: SPACING_S,
    borderRadius: 6,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  window: { flex: 1, overflow: 'hidden' },
  // Exactly one line fits into the collapsed height.
  content: { position: 'absolute', left: 0, right: 0, top: 0, paddingTop: 9 },
  text: { fontFamily: FONT_REGULAR, color: COLOR_BLACK_LIGHT, lineHeight: 20 },
  collapsed: { marginTop: 12, transform: [{ rotate: '270deg' }] },
  expanded: { marginTop: 12, transform: [{ rotate: '90deg' }] },
});
