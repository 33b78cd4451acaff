import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_BG, FONT_BOLD, FONT_REGULAR, SPACING_S } from '../../theme/theme';
import { getPublicationDate } from '../../ui/dates';
import { useNow, useToday } from '../../ui/hooks/useNow';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { notice } from './notice';

/** Says when a post will be published, until it is. */
export function ScheduledMessage({ scheduledAt, color }: { scheduledAt: number; color: string }) {
  const { t } = useTranslationContext();
  const date = useToday(() => getPublicationDate(scheduledAt));
  const isPublished = useNow(() => scheduledAt * 1000 <= Date.now());
  if (isPublished) return null;
  return (
    <View style={styles.row}>
      <KvIcon name="hourglass" size={30} color={color} />
      <View style={styles.texts}>
        <KvText style={styles.text}>{t('trune-delay')}</KvText>
        <KvText style={[styles.text, styles.date]}>{`${date}.`}</KvText>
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
