/*
 * Frames a question and puts the reason why its answer is refused below it. The same translated
 * text goes to the spoken-line hook, whose props are spread on the visible line.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_LIGHT, COLOR_RED_BRIGHT, SPACING_M } from '../../theme/theme';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { KvText } from '../../ui/KvText';

type Props = {
  error?: { message?: string };
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** The grey box of a question, with what is wrong with its answer. */
export function QuestionBox({ error, style, children }: Props) {
  const { t } = useTranslationContext();
  // The message is a catalogue key such as 'mandatory-field', so it is translated here and not in
  // the schema. An error without a message adds no line.
  const reason = error?.message && t(error.message);
  const spoken = useSpokenLine(reason, { isUrgent: true });
  return (
    <View style={[styles.box, style]}>
      {children}
      {!!reason && (
        <KvText {...spoken} style={styles.error}>
          {reason}
        </KvText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 15, marginBottom: 10, backgroundColor: COLOR_GREY_LIGHT },
  error: { marginTop: SPACING_M, color: COLOR_RED_BRIGHT },
});
