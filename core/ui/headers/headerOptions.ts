import type { ComponentType, ReactNode } from 'react';

// The navigators hand these functions different arguments; the headers pass none and read none.
type HeaderPart = (props: never) => ReactNode;

/** What the headers read of a screen's options. */
export type HeaderOptions = {
  title?: string;
  /** Makes the title pressable. */
  titleAction?: () => void;
  headerLeft?: HeaderPart;
  headerRight?: HeaderPart;
  /** A component that stands in place of the title. */
  headerTitle?: string | HeaderPart | ComponentType;
};

export function drawHeaderPart(part: HeaderPart | undefined): ReactNode {
  return typeof part === 'function' ? part({} as never) : null;
}
