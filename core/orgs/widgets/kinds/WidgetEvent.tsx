/*
 * Draws a card for an event that is reached through a post. The widget's data holds just an
 * address; readEventAddress takes the sphere and post ids from it, the post in the store gives the
 * event's id, and that gives the event. Until the whole chain resolves nothing is drawn, and the
 * card appears by itself once the store has the post and its event. The status is worked out from
 * the clock through useNow, and a press opens the thread with the same two ids that the address
 * gave.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { getEventSelector, getTypeLabel } from '../../../events/event/eventRules';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { getNameSelector } from '../../../spheres/selectors';
import { useSphereColor } from '../../../spheres/useSphereColor';
import { useAppSelector } from '../../../store/hooks';
import type { EventEntity } from '../../../tables/events';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREEN_DEFAULT,
  COLOR_GREY_MEDIUM,
  COLOR_ORANGE_DEFAULT,
  COLOR_RED_DEFAULT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
  SPACING_XS,
} from '../../../theme/theme';
import { openThread } from '../../../thread/openThread';
import { Touchable } from '../../../ui/buttons/Touchable';
import { getDate, getEventTimes } from '../../../ui/dates';
import { useNow } from '../../../ui/hooks/useNow';
import { type IconName, KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { NetworkLabel } from '../../NetworkLabel';
import { readEventAddress } from '../eventAddress';
import type { WidgetProps } from '../types';
import { WidgetContainer } from '../WidgetContainer';

/**
 * The keys are the values that getStatus returns, and the same words complete the translation key
 * "event-status-…". A new status therefore needs a colour here and a text there.
 */
const STATUS_COLORS = {
  completed: COLOR_RED_DEFAULT,
  ongoing: COLOR_ORANGE_DEFAULT,
  'coming-soon': COLOR_GREEN_DEFAULT,
};

/**
 * Compares in seconds, hence the division of Date.now(), which is in milliseconds. The end is
 * tested first, and both bounds are strict: with a start of 100 and an end of 200, 100 is still
 * coming-soon, 101 and 200 are ongoing, and 201 is completed. Swapping the two tests would leave a
 * past event ongoing.
 */
function getStatus({ timestamp_from: from, timestamp_to: to }: EventEntity) {
  const [start, end] = getEventTimes(from, to);
  const now = Date.now() / 1000;
  return now > end ? 'completed' : now > start ? 'ongoing' : 'coming-soon';
}

/** The event that a post carries, once that post has come. It leads to the post's thread. */
export function WidgetEvent({ data }: WidgetProps<{ url?: string }>) {
  // An address ending in "/sphere/abc/message/12" gives 'abc' and 12. One that can't be read gives
  // '' and 0, so that the hooks below still get values of the right type instead of being skipped.
  const { externalId = '', truneId = 0 } = readEventAddress(data) ?? {};
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  // Two lookups in one selector: the post by its id, then the event it names. While the post is
  // absent, the event is looked up under 0.
  const event = useAppSelector((state) =>
    getEventSelector(state, state.trunes.byId[truneId]?.event ?? 0),
  );
  const sphereName = useAppSelector((state) => getNameSelector(state, { externalId }));
  const color = useSphereColor(externalId);
  // The callback runs before the check below, so it has to cope with a missing event itself.
  const status = useNow(() => event && getStatus(event));
  // Has to follow the last hook. From here on the event is known to exist, and status is a key of
  // STATUS_COLORS.
  if (!event || !status) return null;

  const [from, to] = getEventTimes(event.timestamp_from, event.timestamp_to);
  // Day and time are formatted apart so that the translated word can stand between them; the two
  // results then fill the from and to of one translated sentence.
  const when = (time: number) =>
    `${getDate(time, 'D/MM/YYYY')} ${t('date-at')} ${getDate(time, 'HH:mm')}`;
  const dates = t('event-date-from-to', { from: when(from), to: when(to) });
  // A missing number counts as 0, and 0 hides its detail. Without reservations an empty View takes
  // the place of the first detail: with space-between, a lone ticket detail would otherwise move
  // to the left edge.
  const count = event.nb_of_places_reserved ?? 0;
  const places = event.nb_of_places ?? 0;
  return (
    <WidgetContainer>
      <Touchable
        onPress={() => openThread(navigation, { externalId, truneId })}
        style={styles.card}
      >
        <View style={styles.head}>
          <View style={styles.date}>
            <KvText style={styles.month}>{getDate(from, 'MMM').toUpperCase()}</KvText>
            <KvText style={styles.day}>{getDate(from, 'D')}</KvText>
          </View>
          <View style={styles.origin}>
            <KvText style={styles.type}>{getTypeLabel(event, t)}</KvText>
            {!!sphereName && <NetworkLabel type="sphere" label={sphereName} color={color} />}
          </View>
          <View style={[styles.status, { backgroundColor: STATUS_COLORS[status] }]}>
            <KvText style={styles.statusText}>{t(`event-status-${status}`)}</KvText>
          </View>
        </View>
        <KvText style={styles.name}>{event.name}</KvText>
        <Detail icon="timer" color={color} text={dates} />
        {!!event.place && <Detail icon="maps" color={color} text={event.place} />}
        <View style={styles.counts}>
          {count > 0 ? (
            <Detail icon="group" color={color} text={`${count} ${t('event-accept', { count })}`} />
          ) : (
            <View />
          )}
          {places > 0 && <Detail icon="ticket" color={color} text={String(places)} />}
        </View>
      </Touchable>
    </WidgetContainer>
  );
}

/**
 * One line of an icon and a text, used for the dates, the place and both counts. The text may
 * shrink, so a long place wraps inside the card instead of running past its edge.
 */
function Detail({ icon, color, text }: { icon: IconName; color: string; text: string }) {
  return (
    <View style={styles.detail}>
      <KvIcon name={icon} size={18} color={color} />
      <KvText style={styles.detailText}>{text}</KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: SPACING_M },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACING_S },
  date: {
    width: 46,
    height: 48,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: COLOR_GREY_MEDIUM,
    overflow: 'hidden',
  },
  month: {
    fontFamily: FONT_BOLD,
    fontSize: 11,
    lineHeight: 17,
    textAlign: 'center',
    color: COLOR_WHITE_DEFAULT,
    backgroundColor: COLOR_RED_DEFAULT,
  },
  day: { fontFamily: FONT_BOLD, fontSize: 20, lineHeight: 29, textAlign: 'center' },
  origin: { flex: 1, alignItems: 'flex-start', gap: SPACING_XS },
  type: { fontSize: 14, lineHeight: 20 },
  status: { justifyContent: 'center', height: 22, paddingHorizontal: 8, borderRadius: 11 },
  statusText: { fontFamily: FONT_BOLD, fontSize: 12, color: COLOR_WHITE_DEFAULT },
  name: { marginTop: 12, marginBottom: 2, fontFamily: FONT_BOLD, fontSize: 18 },
  counts: { flexDirection: 'row', justifyContent: 'space-between' },
  detail: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 6 },
  detailText: { flexShrink: 1, fontFamily: FONT_REGULAR, fontSize: 14, color: COLOR_BLACK_LIGHT },
});
