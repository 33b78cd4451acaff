import { View, type ViewProps } from 'react-native';
import { shadow } from '../../theme/theme';

export function BaseShadow({ style, ...props }: ViewProps) {
  return <View {...props} style={[shadow(), style]} />;
}
