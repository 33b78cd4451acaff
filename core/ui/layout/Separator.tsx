import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_DARK, SPACING_INNER_TRUNE } from '../../theme/theme';

type Props = { color?: string; orientation?: 'horizontal' | 'vertical'; size?: number };

export function Separator({
  color = COLOR_GREY_DARK,
  orientation = 'horizontal',
  size = StyleSheet.hairlineWidth,
}: Props) {
  const line =
    orientation === 'horizontal'
      ? [styles.horizontal, { height: size }]
      : [styles.vertical, { width: size }];
  return <View style={[line, { backgroundColor: color }]} />;
}

const styles = StyleSheet.create({
  horizontal: { width: '100%' },
  vertical: { alignSelf: 'stretch', marginHorizontal: SPACING_INNER_TRUNE },
});
