import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import type { EventEntity } from '../../tables/events';
import { COLOR_BLACK_LIGHT, COLOR_GREY_LIGHT, SPACING_INNER_TRUNE } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { touchSlop } from '../../ui/buttons/touchArea';
import { getDateInterval, getEventTimes, getTime, isWholeDayEvent } from '../../ui/dates';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { content } from '../../ui/styles/eventCard';
import { type AnswerCounts, getGivenAnswers } from '../answers/answerCounts';
import { BlockStatus } from '../blocks/BlockStatus';
import type { EventStatus } from './eventRules';

export function EventDates({ event }: { event: EventEntity }) {
  const { timestamp_from: from, timestamp_to: to } = event;
  return (
    <View>
      <KvText style={content.line}>{getDateInterval(from, to)}</KvText>
      {!isWholeDayEvent(from, to) && (
        <KvText style={content.line}>{getEventTimes(from, to).map(getTime).join(' - ')}</KvText>
      )}
    </View>
  );
}

/** The place, or both ends of a carpool. */
export function Location({ event, color }: { event: EventEntity; color: string }) {
  if (!event.place) return null;
  const placeTo = event.place_to;
  return (
    <View style={styles.location}>
      <KvIcon
        name={placeTo ? 'carpool' : 'location'}
        size={placeTo ? 30 : 17}
        color={color}
        style={placeTo ? styles.carpool : styles.pin}
      />
      <View style={styles.places}>
        <KvText style={content.line}>{event.place}</KvText>
        {!!placeTo && <KvText style={content.line}>{placeTo}</KvText>}
      </View>
    </View>
  );
}

export function RemainingPlaces({ count }: { count: number }) {
  const { t } = useTranslationContext();
  return count > 0 && <KvText style={content.note}>{t('event-places', { count })}</KvText>;
}

export function ReservedPlaces({ count }: { count: number }) {
  const { t } = useTranslationContext();
  return <KvText style={content.line}>{t('event-reserved-places', { count })}</KvText>;
}

type ParticipationProps = {
  counts: AnswerCounts;
  color: string;
  hasChevron?: boolean;
  onPress: () => void;
};

export function Participation({ counts, color, hasChevron, onPress }: ParticipationProps) {
  const { t } = useTranslationContext();
  const text = getGivenAnswers(counts)
    .map(({ key, count }) => `${count} ${t(`event-${key}`, { count })}`)
    .join(', ');
  if (!text) return null;
  return (
    <Touchable
      aria-label={text}
      hitSlop={touchSlop(Number.POSITIVE_INFINITY, 20)}
      onPress={onPress}
      style={styles.participation}
    >
      <KvText style={[content.line, styles.places, { color }]}>{text}</KvText>
      {hasChevron && <KvIcon name="chevron-right" size={12} color={color} />}
    </Touchable>
  );
}

/** "Finished" or "full", on a white ground. */
export function EventStatusChip({ status }: { status: EventStatus }) {
  const { t } = useTranslationContext();
  return (
    <BlockStatus
      statusName={t(`event-${status}`)}
      statusColor={COLOR_BLACK_LIGHT}
      statusWrapperStyle={styles.chip}
    />
  );
}

const styles = StyleSheet.create({
  location: { flexDirection: 'row', gap: SPACING_INNER_TRUNE },
  pin: { marginTop: 1 },
  carpool: { alignSelf: 'center' },
  places: { flex: 1 },
  participation: { flexDirection: 'row', alignItems: 'center' },
  chip: { backgroundColor: COLOR_GREY_LIGHT },
});
