import { useEffect } from 'react';
import type { InvertedList } from './useInvertedWheel';

/** The list's own handling stops where its rows end, before a high footer has been seen. */
export function useInvertedWheel(list: InvertedList) {
  useEffect(() => {
    const scroller = list.current?.getScrollableNode() as HTMLElement | undefined;
    if (!scroller) return;
    const turn = (event: WheelEvent) => {
      event.stopImmediatePropagation();
      if (event.ctrlKey || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
      event.preventDefault();
      scroller.scrollBy(0, -event.deltaY);
    };
    scroller.addEventListener('wheel', turn, { capture: true, passive: false });
    return () => scroller.removeEventListener('wheel', turn, { capture: true });
  }, [list]);
}
