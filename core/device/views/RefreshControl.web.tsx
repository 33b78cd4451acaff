/*
 * Wraps a scrolling view and turns a downward drag from its top into a refresh. DOM listeners
 * attached once on mount follow the gesture in `pull`, a local variable of the effect, while the
 * `depth` state only drives the height of the spinner's box. A press sets `pull`, moves deepen it,
 * and the release clears it and calls `onRefresh` if it went far enough. While `refreshing` is
 * true the box stays open at its full height.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';

type Props = {
  refreshing: boolean;
  onRefresh?: () => void;
  color: string;
  style?: StyleProp<ViewStyle>;
  /** The scrolling view, which the list puts in here. */
  children?: ReactNode;
};

type Pull = { x: number; y: number; depth: number };

const NEEDED = 60;
/** The list follows the finger half as far. */
const RESISTANCE = 2;

const pointOf = (event: MouseEvent | TouchEvent) => ('touches' in event ? event.touches[0] : event);

/** Browsers have no such control: this one is pulled with a finger or the mouse. */
export function RefreshControl({ refreshing, onRefresh, color, style, children }: Props) {
  const frame = useRef<ViewInstance>(null);
  const [depth, setDepth] = useState(0);
  // The listeners are attached only once, yet this calls the `onRefresh` of the latest render.
  const refresh = useEffectEvent(() => onRefresh?.());

  useEffect(() => {
    const area = frame.current as unknown as HTMLElement;
    // The spinner's box comes first in the frame, so the last child is the scrolling view. Another
    // element after `children` would break this.
    const scroller = area.lastElementChild;
    let pull: Pull | null = null;

    const start = (event: MouseEvent | TouchEvent) => {
      const point = pointOf(event);
      const isAtTop = (scroller?.scrollTop ?? 0) <= 0;
      pull = point && isAtTop ? { x: point.clientX, y: point.clientY, depth: 0 } : null;
    };
    const move = (event: MouseEvent | TouchEvent) => {
      const point = pointOf(event);
      if (!pull || !point) return;
      const down = point.clientY - pull.y;
      const across = Math.abs(point.clientX - pull.x);
      // A pull begins at 10 pixels down, and only if it goes down at least as far as sideways: 12
      // down and 20 across is left to the browser, 20 down and 12 across begins. Once begun, it
      // isn't tested again.
      if (pull.depth === 0 && down < Math.max(10, across)) return;
      event.preventDefault();
      // The mouse would select the texts that it passes.
      document.getSelection()?.removeAllRanges();
      // At least 1, so a pull that has begun stays one even when the finger goes back up. 120
      // pixels down give a depth of 60, just enough to refresh.
      pull.depth = Math.max(1, down / RESISTANCE);
      setDepth(Math.min(pull.depth, NEEDED));
    };
    const end = () => {
      if (!pull) return;
      const { depth: reached } = pull;
      pull = null;
      setDepth(0);
      if (reached >= NEEDED) refresh();
      // What lies under the mouse when it lets go wasn't pressed.
      if (reached > 0) area.addEventListener('click', swallow, { capture: true, once: true });
      // A click caused by the release comes before this timeout. If none came, the listener must
      // go, or it would swallow the next real click.
      setTimeout(() => area.removeEventListener('click', swallow, true));
    };
    const swallow = (event: Event) => {
      event.stopPropagation();
      event.preventDefault();
    };
    // A picture under the mouse would be dragged away in place of the list.
    const keepInPlace = (event: Event) => event.preventDefault();

    // `move` calls `preventDefault`, which browsers ignore in a passive listener; the list would
    // then scroll during the pull.
    const moving = { passive: false };
    area.addEventListener('mousedown', start);
    area.addEventListener('dragstart', keepInPlace);
    area.addEventListener('touchstart', start, { passive: true });
    // Mouse moves and releases are heard on the window, as the mouse may leave the area during a
    // pull. Touch events keep going to the element where they began.
    window.addEventListener('mousemove', move);
    area.addEventListener('touchmove', move, moving);
    window.addEventListener('mouseup', end);
    area.addEventListener('touchend', end);
    area.addEventListener('touchcancel', end);
    return () => {
      area.removeEventListener('mousedown', start);
      area.removeEventListener('dragstart', keepInPlace);
      area.removeEventListener('touchstart', start);
      window.removeEventListener('mousemove', move);
      area.removeEventListener('touchmove', move);
      window.removeEventListener('mouseup', end);
      area.removeEventListener('touchend', end);
      area.removeEventListener('touchcancel', end);
    };
  }, []);

  const height = refreshing ? NEEDED : depth;
  return (
    <View ref={frame} style={[style, styles.frame]}>
      <View style={[styles.spinner, { height }]}>
        {height > 0 && (
          <ActivityIndicator color={color} animating={refreshing} hidesWhenStopped={false} />
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  spinner: { justifyContent: 'center', overflow: 'hidden' },
});
