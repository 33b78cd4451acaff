import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_TRANSPARENT, shadow } from '../../theme/theme';

export const raised = { ...shadow(), elevation: 3 };

type Props = { color?: string; hasShadow?: boolean; children: ReactNode };

/** The circle of a composer's buttons. */
export function Container({ color = COLOR_TRANSPARENT, hasShadow = false, children }: Props) {
  return (
    <View style={[styles.circle, hasShadow && raised, { backgroundColor: color }]}>{children}</View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
