import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_RED_BRIGHT, FONT_REGULAR } from '../../theme/theme';
import { useSpokenLine } from '../hooks/useSpokenLine';

type Props = { error?: string; style?: StyleProp<TextStyle> };

export function KvTextError({ error, style }: Props) {
  const { t } = useTranslationContext();
  const text = error ?? t('error-default');
  const spoken = useSpokenLine(text, { isUrgent: true });
  return (
    <Text {...spoken} style={[styles.error, style]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  error: { color: COLOR_RED_BRIGHT, fontFamily: FONT_REGULAR, fontSize: 13 },
});
