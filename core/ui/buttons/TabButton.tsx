import type { BottomTabBarButtonProps } from '@react-navigation/bottom-tabs';
import { StyleSheet } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

/** A tab's button. With an address of its own, a browser would load the whole page anew. */
export function TabButton({ href: _address, role, style, ...props }: BottomTabBarButtonProps) {
  return (
    <Touchable
      {...(props as TouchableProps)}
      accessibilityRole={role as TouchableProps['accessibilityRole']}
      style={[style as object, styles.button]}
    />
  );
}

// On a narrow phone the labels need the whole width.
const styles = StyleSheet.create({ button: { flex: 1, padding: 0, paddingVertical: 5 } });
