/*
 * Opens and closes a region of content by animating its height, with a control whose look depends
 * on the mode. The state isOpen drives what is drawn and announced, while the shared value
 * progress runs from 0 to 1 and moves both the region and the chevron; toggle changes the two
 * together. The content stays mounted when closed and reports its full height through onLayout,
 * which gives the animation its end point.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { outOfReach } from '../../device/views/keyboardFocus';
import { COLOR_GREY_SEPARATOR, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { DelayComponent } from '../DelayComponent';
import { Separator } from '../layout/Separator';
import type { TurningGlyph } from './AccordionChevron';
import { ClassicAccordionMode } from './ClassicAccordionMode';
import { CollapseAccordionMode } from './CollapseAccordionMode';
import { CustomAccordionMode } from './CustomAccordionMode';
import { TreeAccordionMode } from './TreeAccordionMode';

const MOVEMENT = { duration: 300, easing: Easing.bezier(0.4, 0, 0.2, 1) };
/**
 * From 270 to 90 degrees, which is half a turn.
 */
const CLOSED_AND_OPEN: [string, string] = [`${1.5 * Math.PI}rad`, `${Math.PI / 2}rad`];

export type AccordionOptions = {
  mode?: 'classic' | 'custom' | 'tree' | 'collapse';
  /** The height that stays visible when closed. */
  startRange: number;
  /** The edge of the content that stays in place while the height changes. */
  verticalAnimation?: 'bottom' | 'top';
  openAtStartup?: boolean;
  /** Opens by itself once, after so many milliseconds. */
  openWithDelay?: number;
  /** How far the chevron is turned when closed and when open, such as "0rad". */
  arrowAngleRange?: [string, string];
  /**
   * Stops presses in the modes that take it; the delayed opening doesn't go through a press and
   * still happens.
   */
  disabled?: boolean;
  separatorColor?: string;
  custom?: { header: ReactNode; label?: string; iconSize?: number; iconColor?: string };
  tree?: {
    /** A press on the node's label. */
    onChevronPress?: () => void;
    /** Each time the node opens. */
    onOpenPress?: () => void;
    onClosePress?: () => void;
    labelIcon?: string;
    isLoading?: boolean;
  };
};

type Props = {
  label?: string;
  withSeparator?: boolean;
  options?: AccordionOptions;
  children?: ReactNode;
};

/**
 * Used only when no options are passed at all; they aren't merged into an object that leaves some
 * out.
 */
const DEFAULT_OPTIONS: AccordionOptions = {
  mode: 'classic',
  startRange: 0,
  verticalAnimation: 'bottom',
};

/** A control that opens and closes what stands under or above it. */
export function AnimatedAccordion({
  label = '',
  withSeparator = false,
  options = DEFAULT_OPTIONS,
  children,
}: Props) {
  const {
    mode,
    startRange,
    openAtStartup = false,
    arrowAngleRange: angles = CLOSED_AND_OPEN,
    disabled = false,
    separatorColor = COLOR_GREY_SEPARATOR,
  } = options;
  const [isOpen, setIsOpen] = useState(openAtStartup);
  const [contentHeight, setContentHeight] = useState(0);
  const progress = useSharedValue(openAtStartup ? 1 : 0);
  // A ref, so that even an openByItself from an earlier render sees that the accordion has already
  // been moved.
  const hasMoved = useRef(false);

  // The callbacks of the tree run on every change, including the delayed opening, but not for an
  // accordion that starts open.
  const toggle = () => {
    hasMoved.current = true;
    progress.set(withTiming(isOpen ? 0 : 1, MOVEMENT));
    if (isOpen) options.tree?.onClosePress?.();
    else options.tree?.onOpenPress?.();
    setIsOpen(!isOpen);
  };
  // Does nothing once somebody has used the control, so an accordion closed by hand in the
  // meantime stays closed.
  const openByItself = () => {
    if (!hasMoved.current && !isOpen) toggle();
  };

  // Open, the region takes whatever height its content has, from the first frame on.
  const region = useAnimatedStyle(() => {
    // Content lower than startRange keeps its own height, so no gap is left under it. With a
    // content of 300 and a startRange of 100, the region is 100 high when closed and 200 at a
    // progress of 0.5; at 1 the height is automatic, and content that grows later isn't cut off.
    const closedHeight = Math.min(contentHeight, startRange);
    const at = progress.get();
    return at === 1
      ? { height: 'auto', overflow: 'visible' }
      : { height: interpolate(at, [0, 1], [closedHeight, contentHeight]), overflow: 'hidden' };
  });

  const chevron: TurningGlyph = { progress, angles };
  const control = { isOpen, onPress: toggle, chevron, disabled };
  // Closed content is put out of reach only if nothing of it stays visible. The collapse control
  // comes after the region, and only once the content has been measured as higher than startRange,
  // since otherwise there is nothing more to show.
  return (
    <View>
      {mode === 'classic' && <ClassicAccordionMode {...control} label={label} />}
      {mode === 'custom' && <CustomAccordionMode {...control} {...options.custom} />}
      {mode === 'tree' && <TreeAccordionMode {...control} {...options.tree} label={label} />}
      <Animated.View
        {...outOfReach(!isOpen && startRange === 0)}
        style={[options.verticalAnimation === 'bottom' && styles.fixedBottom, region]}
      >
        <View
          onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}
          style={styles.content}
        >
          {withSeparator && <Separator color={separatorColor} />}
          {children}
        </View>
      </Animated.View>
      {mode === 'collapse' && contentHeight > startRange && (
        <CollapseAccordionMode {...control} label={label} />
      )}
      {!!options.openWithDelay && (
        <DelayComponent delay={options.openWithDelay} action={openByItself} />
      )}
    </View>
  );
}

/**
 * Without shrinking, the content keeps its full height inside the lower region, and onLayout goes
 * on measuring the open height while closed.
 */
const styles = StyleSheet.create({
  fixedBottom: { justifyContent: 'flex-end' },
  content: { flexShrink: 0, backgroundColor: COLOR_WHITE_DEFAULT },
});
