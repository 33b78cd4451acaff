/*
 * Fills its box with the colours from the app's configuration, running from left to right.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';

type Props = { style: StyleProp<ViewStyle>; children?: ReactNode };

export function BrandGradient(props: Props) {
  const { gradient } = useConfigContext().config.color;
  // The caller's props come last, bringing the style and the children.
  return (
    <LinearGradient colors={gradient} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} {...props} />
  );
}
