/*
 * Frames a group of examples with a heading and even spacing, optionally letting the content reach
 * both edges.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_M } from '../../core/theme/theme';
import { KvText } from '../../core/ui/KvText';

type Props = { title: string; isFullWidth?: boolean; children: ReactNode };

export function Section({ title, isFullWidth = false, children }: Props) {
  // With full width, the side padding goes and the title gets a margin of the same size, so
  // headings stay aligned across sections.
  return (
    <View style={[styles.section, !isFullWidth && styles.inset]}>
      <KvText role="heading" style={[styles.title, isFullWidth && styles.titleInset]}>
        {title}
      </KvText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACING_M, paddingVertical: SPACING_M, backgroundColor: COLOR_WHITE_DEFAULT },
  inset: { paddingHorizontal: SPACING_M },
  title: { fontSize: 18, color: COLOR_GREY_NIGHT },
  titleInset: { marginHorizontal: SPACING_M },
});
