import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_BG, FONT_BOLD, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { getPublicationDate } from '../../ui/dates';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { notice } from './notice';

export function ScheduledMessage({ scheduledAt, color }: { scheduledAt: number; color: string }) {
  const { t } = useTranslationContext();
  return (
    <View style={styles.row}>
      <KvIcon name="hourglass" size={30} color={color} />
      <View style={styles.texts}>
        <KvText style={styles.text}>{t('trune-delay')}</KvText>
        <KvText style={[styles.text, styles.date]}>{`${getPublicationDate(scheduledAt)}.`}</KvText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { ...notice, borderRadius: SPACING_S, backgroundColor: COLOR_GREY_BG },
  texts: { flex: 1 },
  text: { fontFamily: FONT_REGULAR, fontSize: 14, lineHeight: 19 },
  date: { fontFamily: FONT_BOLD },
});
