import { createContext } from 'react';

/**
 * What a long press does within a row, such as opening its menu. The innermost control takes the
 * whole touch, so each one asks here.
 */
export const LongPressContext = createContext<(() => void) | undefined>(undefined);
