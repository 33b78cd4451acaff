import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';

/** For what may play: the page of another site can only be silenced by taking it away. */
export function WhileFocused({ children }: { children: ReactNode }) {
  return useIsFocused() ? children : null;
}
