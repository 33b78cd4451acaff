import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { os } from '../../device/application';
import { isPlatformIphoneX } from '../layout/deviceMetrics';
import { HEADER_HEIGHT } from './BaseContentHeader';

/** How far below the window's upper edge a page under a header begins, to stay clear of the keyboard. */
export function useHeaderOffset(): number {
  const { top } = useSafeAreaInsets();
  if (os === 'android') return top + HEADER_HEIGHT;
  return isPlatformIphoneX() ? 98 : 65;
}
