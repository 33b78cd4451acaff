import type { ViewStyle } from 'react-native';
import { COLOR_GREY_DARK, COLOR_TRANSPARENT, SPACING_L, shadow } from '../../theme/theme';

type Pill = { height: number; color: string; isCircle?: boolean; shadow?: number };

/** A row with round ends, or a circle. */
export function pill({ height, color, isCircle = false, shadow: radius = 0 }: Pill): ViewStyle {
  return {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height,
    borderRadius: height / 2,
    backgroundColor: color || COLOR_TRANSPARENT,
    ...(isCircle ? { width: height } : { paddingHorizontal: SPACING_L }),
    ...(radius > 0 && { ...shadow(COLOR_GREY_DARK, radius), elevation: 3 }),
  };
}
