/*
 * Shows a countdown under a post that has a lifetime among its options. AutoDelete works out the
 * end and draws nothing without a lifetime, while Countdown turns that end into a text.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { TruneEntity } from '../../tables/trunes';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, FONT_REGULAR } from '../../theme/theme';
import { getDistance } from '../../ui/dates';
import { useNow } from '../../ui/hooks/useNow';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { notice } from './notice';

/** The option of a post that holds its lifetime, in seconds. */
const SELF_DESTRUCT = 8;

/** Says when a post destroys itself, if it does. */
export function AutoDelete({ trune, color }: { trune: TruneEntity; color: string }) {
  // A missing option becomes NaN, which is falsy just like 0, so neither starts a countdown.
  const lifetime = Number(trune.options?.[SELF_DESTRUCT]);
  // Both numbers are in seconds: a timestamp of 1000 with a lifetime of 3600 ends at 4600.
  return !!lifetime && <Countdown end={Number(trune.timestamp) + lifetime} color={color} />;
}

/**
 * Being a component of its own, it calls useNow only for posts that do have an end.
 */
function Countdown({ end, color }: { end: number; color: string }) {
  const { t } = useTranslationContext();
  const distance = useNow(() => getDistance(end));
  return (
    <View style={styles.row}>
      <KvIcon name="bomb" size={20} color={color} />
      <KvText style={styles.text}>{`${t('trune-self-destruct')} ${distance}.`}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { ...notice, borderRadius: 4, backgroundColor: COLOR_GREY_LIGHT },
  text: { flex: 1, fontFamily: FONT_REGULAR, fontSize: 12, color: COLOR_BLACK_LIGHT },
});
