/*
 * Draws a round box that centres its children, transparent and flat unless told otherwise.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_TRANSPARENT, shadow } from '../theme/theme';

/**
 * Android draws its shadow from elevation, so it stands beside the theme's shadow.
 */
export const raised = { ...shadow(), elevation: 3 };

type Props = { color?: string; size?: number; hasShadow?: boolean; children: ReactNode };

/** The circle of a composer's buttons. */
export function ButtonCircle({
  color = COLOR_TRANSPARENT,
  size = 40,
  hasShadow = false,
  children,
}: Props) {
  // The later entries win, and the radius follows the size: 40 gives 20, which keeps it a circle.
  return (
    <View
      style={[
        styles.circle,
        hasShadow && raised,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
  },
});
