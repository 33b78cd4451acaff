import type { Ref } from 'react';
import {
  TouchableOpacity,
  type TouchableOpacityInstance,
  type TouchableOpacityProps,
} from 'react-native';

export type TouchableProps = TouchableOpacityProps & { ref?: Ref<TouchableOpacityInstance> };

/** Anything pressable: screen readers call it a button, and it fades under the finger. */
export function Touchable(props: TouchableProps) {
  return <TouchableOpacity accessibilityRole="button" activeOpacity={0.4} {...props} />;
}
