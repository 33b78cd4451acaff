/*
 * Lays out a page whose title and content scroll together, with an optional footer that stays
 * outside the scrolling part.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SPACING_M } from '../../theme/theme';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';
import { PageTitle } from './PageTitle';

type Props = {
  title: string;
  /** Stays at the bottom edge. */
  footer?: ReactNode;
  children: ReactNode;
};

export function WizardPage({ title, footer, children }: Props) {
  // With "handled", a tap on a button in the content works while the keyboard is open, instead of
  // merely closing it. Without a footer, the content ends with 80 of free space.
  return (
    <AboveKeyboard>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.page, !footer && styles.roomBelow]}
      >
        <PageTitle style={styles.title}>{title}</PageTitle>
        {children}
      </ScrollView>
      {footer && <View style={styles.footer}>{footer}</View>}
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12, paddingHorizontal: SPACING_M },
  roomBelow: { paddingBottom: 80 },
  title: { marginTop: 6, marginBottom: 12 },
  footer: { padding: SPACING_M },
});
