/*
 * Turns touches, typing and scrolling into events that the engine is told to fire at a view's tag.
 * No answer comes back, so callers wait for the screen themselves. What is remembered between
 * calls is the last offset of a list and a running count of edits.
 */
import type { EngineProcess } from './engineProcess.ts';
import type { View } from './views.ts';

const NO_SIZE = { width: 0, height: 0 };

/** The events that a finger causes in a view. */
export function createFinger({ tell }: EngineProcess) {
  const offsets = new WeakMap<View, { x: number; y: number }>();
  let edits = 0;

  // At the end of a touch the point is missing from `touches` and stands in `changedTouches`
  // alone, as a lifted finger does.
  function touch({ tag }: View, name: 'topTouchStart' | 'topTouchEnd') {
    const place = { pageX: 1, pageY: 1, locationX: 1, locationY: 1 };
    const point = { ...place, identifier: 0, target: tag, timestamp: Date.now() };
    const touches = name === 'topTouchStart' ? [point] : [];
    tell('fire', tag, name, { ...point, touches, changedTouches: [point] });
  }

  function scrollTo(list: View, x: number, y: number) {
    const layoutMeasurement = list.frame ?? NO_SIZE;
    const contentSize = list.children.at(-1)?.frame ?? NO_SIZE;
    // Keeps the offset between 0 and what overflows: content 2000 high in a list of 800 stops at
    // 1200, even when Infinity is wanted.
    const within = (wanted: number, side: 'width' | 'height') =>
      Math.max(0, Math.min(wanted, contentSize[side] - layoutMeasurement[side]));
    const contentOffset = { x: within(x, 'width'), y: within(y, 'height') };
    offsets.set(list, contentOffset);
    tell('fire', list.tag, 'topScroll', { contentOffset, contentSize, layoutMeasurement });
  }

  return {
    down: (view: View) => touch(view, 'topTouchStart'),
    up: (view: View) => touch(view, 'topTouchEnd'),
    tap(view: View) {
      touch(view, 'topTouchStart');
      touch(view, 'topTouchEnd');
    },
    write({ tag }: View, text: string) {
      tell('fire', tag, 'topFocus', {});
      tell('fire', tag, 'topChange', { text, eventCount: ++edits });
    },
    scrollTo,
    /** Moves a list on by its height; false at its end. */
    scrollOn(list: View) {
      const before = offsets.get(list)?.y ?? 0;
      scrollTo(list, 0, before + (list.frame?.height ?? 0));
      return (offsets.get(list)?.y ?? 0) > before;
    },
  };
}
