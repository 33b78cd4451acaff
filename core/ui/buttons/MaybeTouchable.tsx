import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

type Props = Omit<TouchableProps, 'style' | 'children'> & {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Without a press handler it is plain content, which no screen reader calls a dimmed button. */
export function MaybeTouchable(props: Props) {
  const { onPress, style, children } = props;
  return onPress ? <Touchable {...props} /> : <View style={style}>{children}</View>;
}
