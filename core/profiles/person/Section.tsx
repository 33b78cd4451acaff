/*
 * Sets a heading over its content, which gets the theme's horizontal padding while the heading is
 * left outside it and can span the full width.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { baseStyles, COLOR_BLACK_LIGHT, DEFAULT_FONT } from '../../theme/theme';
import { SubHeader } from '../../ui/layout/SubHeader';

export function Section({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View>
      <SubHeader text={name} style={styles.title} />
      <View style={baseStyles.ph_m}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ title: { fontFamily: DEFAULT_FONT, color: COLOR_BLACK_LIGHT } });
