import type { ReactNode } from 'react';
import {
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_GREY_NIGHT,
  COLOR_KELVARO_INDIGO,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
} from '../../theme/theme';
import { controlLabel } from '../controlLabel';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { Touchable } from '../Touchable';

type Props = {
  children?: ReactNode;
  /** Stays in view under a text that is longer than the screen. */
  footer?: ReactNode;
  /** Presses on the card reach the backdrop. */
  isPressedThrough?: boolean;
  /** Puts a cross into its corner. */
  onClose?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** The white card of a centred dialog. */
export function DialogCard({ children, footer, isPressedThrough = false, onClose, style }: Props) {
  const { t } = useTranslationContext();
  return (
    <View style={[styles.card, style]} onStartShouldSetResponder={() => !isPressedThrough}>
      <ScrollView
        style={styles.body}
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical={false}
      >
        {children}
      </ScrollView>
      {footer}
      {onClose && (
        <Touchable aria-label={controlLabel(t, 'close')} onPress={onClose} style={styles.cross}>
          <KvIcon name="close" size={16} color={COLOR_GREY_NIGHT} />
        </Touchable>
      )}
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

const styles = StyleSheet.create({
  card: {
    width: '90%',
    maxHeight: '90%',
    borderRadius: 8,
    padding: SPACING_L,
    gap: SPACING_L,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  cross: { position: 'absolute', top: 0, right: 0, padding: 14 },
  body: { flexGrow: 0, flexShrink: 1 },
  title: { fontSize: 20, textAlign: 'center', color: COLOR_KELVARO_INDIGO },
  text: { fontSize: 15, lineHeight: 20, fontFamily: FONT_REGULAR },
});
