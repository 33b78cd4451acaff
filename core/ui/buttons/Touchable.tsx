import { type Ref, use } from 'react';
import {
  TouchableOpacity,
  type TouchableOpacityInstance,
  type TouchableOpacityProps,
} from 'react-native';
import { LongPressContext } from './pressContexts';

/** `TouchableOpacity` reads `accessibilityRole` alone. */
export type TouchableProps = Omit<TouchableOpacityProps, 'role'> & {
  ref?: Ref<TouchableOpacityInstance>;
};

/** Anything pressable: screen readers call it a button, and it fades under the finger. */
export function Touchable(props: TouchableProps) {
  const onLongPress = use(LongPressContext);
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.4}
      onLongPress={onLongPress}
      {...props}
    />
  );
}
