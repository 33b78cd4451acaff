import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { pill } from '../styles/pill';
import { Touchable, type TouchableProps } from './Touchable';
import { touchSlop } from './touchArea';

export type KvButtonProps = TouchableProps & {
  children: ReactNode;
  height?: number;
  buttonColor?: string;
  circleButton?: boolean;
  shadow?: number;
  buttonStyle?: StyleProp<ViewStyle>;
};

export function KvButton({
  height = 30,
  buttonColor = COLOR_WHITE_DEFAULT,
  circleButton = false,
  shadow = 0,
  buttonStyle,
  style,
  ...props
}: KvButtonProps) {
  return (
    <Touchable
      activeOpacity={0.5}
      hitSlop={touchSlop(circleButton ? height : Number.POSITIVE_INFINITY, height)}
      {...props}
      style={[
        pill({ height, color: buttonColor, isCircle: circleButton, shadow }),
        buttonStyle,
        style,
      ]}
    />
  );
}
KvButton.displayName = 'KvButton';
