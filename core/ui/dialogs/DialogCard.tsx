/*
 * Provides the card that the centred dialogs place inside `Modal`, along with the usual heading
 * and body text. Children scroll, while the footer and the cross are siblings of the scrolling
 * part and keep their place.
 */
import type { ReactNode } from 'react';
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import {
  COLOR_KELVARO_INDIGO,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
} from '../../theme/theme';
import { CloseButton } from '../buttons/CloseButton';
import { KvText } from '../KvText';

type Props = {
  children?: ReactNode;
  /** Stays in view under a text that is longer than the screen. */
  footer?: ReactNode;
  /** Puts a cross into its corner. */
  onClose?: () => void;
  /**
   * Applied after the card's own style, so a dialog can override it, as `Alert` does with a width
   * of 80%.
   */
  style?: StyleProp<ViewStyle>;
};

/** The white card of a centred dialog. */
export function DialogCard({ children, footer, onClose, style }: Props) {
  // Taps on buttons among the children work at once while the keyboard is open, instead of first
  // putting it away.
  return (
    <View style={[styles.card, style]}>
      <ScrollView
        style={styles.body}
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical={false}
      >
        {children}
      </ScrollView>
      {footer}
      {onClose && <CloseButton onPress={onClose} style={styles.cross} />}
    </View>
  );
}

type TitleProps = { children: string; style?: StyleProp<TextStyle> };

export function DialogTitle({ children, style }: TitleProps) {
  return (
    <KvText role="heading" style={[styles.title, style]}>
      {children}
    </KvText>
  );
}

export function DialogText({ children }: { children: string }) {
  return <KvText style={styles.text}>{children}</KvText>;
}

/**
 * `body` does not grow, so a short text gives a small card. Once the card reaches 90% of the
 * height, `body` shrinks and scrolls, and the footer stays visible.
 */
const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxHeight: '90%',
    borderRadius: 8,
    padding: SPACING_L,
    gap: SPACING_L,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  cross: { position: 'absolute', top: 0, right: 0 },
  body: { flexGrow: 0, flexShrink: 1 },
  title: { fontSize: 20, textAlign: 'center', color: COLOR_KELVARO_INDIGO },
  text: { fontSize: 15, lineHeight: 20, fontFamily: FONT_REGULAR },
});
