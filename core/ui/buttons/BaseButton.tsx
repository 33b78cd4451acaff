import { StyleSheet } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

export type BaseButtonProps = TouchableProps & { color?: string };

/** A filled pill, pale while it can't be pressed. */
export function BaseButton({ color, style, disabled = false, ...props }: BaseButtonProps) {
  return (
    <Touchable
      activeOpacity={0.5}
      {...props}
      disabled={disabled}
      style={[styles.pill, { backgroundColor: color, opacity: disabled ? 0.5 : 1 }, style]}
    />
  );
}

const styles = StyleSheet.create({
  pill: { alignItems: 'center', justifyContent: 'center', borderRadius: 50 },
});
