import type { BottomTabBarButtonProps } from '@react-navigation/bottom-tabs';
import { Touchable, type TouchableProps } from './Touchable';

/** A tab's button. With an address of its own, a browser would load the whole page anew. */
export function TabButton({ href: _address, ...props }: BottomTabBarButtonProps) {
  return <Touchable {...(props as TouchableProps)} />;
}
