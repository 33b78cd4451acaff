import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_BLACK_LIGHT,
  COLOR_BLUE_DEFAULT,
  COLOR_GREY_LIGHT,
  COLOR_GREY_MEDIUM,
  FONT_ITALIC,
  FONT_REGULAR,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';
import { KvText } from '../../ui/KvText';

type Props = { messageTranslated?: string; color?: string; isMyComment?: boolean };

export function MessageTranslation({
  messageTranslated,
  color = COLOR_BLUE_DEFAULT,
  isMyComment = false,
}: Props) {
  const { t } = useTranslationContext();
  if (!messageTranslated) return null;
  return (
    <View style={[styles.block, { borderLeftColor: isMyComment ? COLOR_GREY_MEDIUM : color }]}>
      <KvText style={styles.text}>{messageTranslated}</KvText>
      <KvText style={styles.credit}>{`- ${t('translate-by-deepl')}`}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    gap: SPACING_XS,
    marginTop: SPACING_S,
    padding: SPACING_S,
    borderLeftWidth: 5,
    backgroundColor: COLOR_GREY_LIGHT,
  },
  text: { fontFamily: FONT_REGULAR, fontSize: 16, lineHeight: 22 },
  credit: { fontFamily: FONT_ITALIC, fontSize: 12, color: COLOR_BLACK_LIGHT },
});
