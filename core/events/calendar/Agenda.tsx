import { FlashList } from '@shopify/flash-list';
import { type ComponentProps, memo, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useWhenConnected } from '../../store/reachability';
import { useLoad } from '../../store/useLoad';
import { COLOR_GREY_NIGHT, SPACING_L } from '../../theme/theme';
import { getDate } from '../../ui/dates';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { KvText } from '../../ui/KvText';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { getEventSelector } from '../event/eventRules';
import { AgendaCard } from './AgendaCard';
import type { AgendaRow } from './agendaRows';
import {
  type CalendarOwner,
  dayLoad,
  getCalendar,
  getCalendarSelector,
  listDay,
  listMore,
  type Month,
  monthLoad,
} from './requests';

type Props = {
  owner: CalendarOwner;
  shown: Month;
  /** The month's. */
  rows: AgendaRow[];
  /** Of earlier days, all events have come. */
  pagedUpTo: number;
  selectedDay?: string;
  color: string;
};

/** A month's rows come in a new list with each change of one of them. */
const Row = memo(function Row(card: ComponentProps<typeof AgendaCard>) {
  const event = useAppSelector((state) => getEventSelector(state, card.id));
  return (
    <RecordBoundary record={event}>
      <AgendaCard {...card} />
    </RecordBoundary>
  );
});

/** The events of the month or of the selected day. Each of these has a list of its own. */
export function Agenda({ owner, shown, rows: all, pagedUpTo, selectedDay, color }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { agenda } = useAppSelector((state) => getCalendarSelector(state, owner));
  const rows = selectedDay ? all.filter(({ date }) => date === Number(selectedDay)) : all;
  const load = selectedDay ? dayLoad(owner) : monthLoad(owner);
  const { isDone, failure } = useLoad(load);
  const [lastSeenDay, setLastSeenDay] = useState(0);

  const loadRest = () => {
    if (selectedDay) dispatch(listDay(owner, selectedDay));
    else if (agenda.loadMore) dispatch(listMore(owner, shown));
    else dispatch(getCalendar(owner, shown));
  };
  useWhenConnected(() => failure && loadRest());

  // Long events and visited days put rows beyond the last page, so the list's end comes too late.
  const lastFullDay = Math.min(pagedUpTo, rows.at(-1)?.date ?? 0);
  const pages = !selectedDay && isDone && agenda.loadMore;
  useEffect(() => {
    if (pages && lastSeenDay >= lastFullDay) dispatch(listMore(owner, shown));
  });

  const standing = (
    <EmptyComponent
      load={load}
      onRetry={loadRest}
      icon="event"
      message={t(selectedDay ? 'calendar-no-day-events' : 'calendar-no-events')}
      loaderSize={rows.length > 0 ? 'small' : 'large'}
    />
  );
  if (rows.length === 0)
    return <ScrollView contentContainerStyle={styles.empty}>{standing}</ScrollView>;
  return (
    <FlashList
      testID="agenda"
      data={rows}
      keyExtractor={({ key }) => key}
      getItemType={({ entry }) => (entry ? 'event' : 'day')}
      renderItem={({ item: { date, entry } }) =>
        entry ? (
          <Row {...entry} color={color} sphereExtId={owner.sphereExtId} />
        ) : (
          <KvText role="heading" style={styles.day}>
            {getDate(date, 'dddd D')}
          </KvText>
        )
      }
      onViewableItemsChanged={({ viewableItems }) =>
        setLastSeenDay(viewableItems.at(-1)?.item?.date ?? 0)
      }
      onEndReached={() => pages && dispatch(listMore(owner, shown))}
      onEndReachedThreshold={0.7}
      ListFooterComponent={isDone ? <View style={styles.end} /> : standing}
    />
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 1 },
  day: {
    marginTop: SPACING_L,
    marginHorizontal: SPACING_L,
    textTransform: 'capitalize',
    color: COLOR_GREY_NIGHT,
  },
  end: { height: SPACING_L },
});
