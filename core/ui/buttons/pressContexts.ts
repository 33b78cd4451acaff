import { createContext } from 'react';

/**
 * What a long press does within a row, such as opening its menu. The innermost control takes the
 * whole touch, so each one asks here.
 */
export const LongPressContext = createContext<(() => void) | undefined>(undefined);

/** What a press does within a row, for what takes the touch only to be scrolled. */
export const PressContext = createContext<(() => void) | undefined>(undefined);
