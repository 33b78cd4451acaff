import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_RED_BRIGHT, FONT_REGULAR } from '../../theme/theme';

type Props = { error?: string; style?: StyleProp<TextStyle> };

export function KvTextError({ error, style }: Props) {
  const { t } = useTranslationContext();
  return (
    <Text accessibilityLiveRegion="polite" style={[styles.error, style]}>
      {error ?? t('error-default')}
    </Text>
  );
}

const styles = StyleSheet.create({
  error: { color: COLOR_RED_BRIGHT, fontFamily: FONT_REGULAR, fontSize: 13 },
});
