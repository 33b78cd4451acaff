import type { RefObject } from 'react';

export type InvertedList = RefObject<{ getScrollableNode: () => unknown } | null>;

/** Turns the mouse wheel round for a list that is upside down. A finger needs nothing of the kind. */
export function useInvertedWheel(_list: InvertedList) {}
