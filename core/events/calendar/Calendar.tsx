import { useMemo, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { useConfigContext } from '../../config/ConfigProvider';
import { getThemeColorOrgSelector } from '../../orgs/selectors';
import { useCharter } from '../../orgs/useCharter';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useWhenConnected } from '../../store/reachability';
import { useLoad } from '../../store/useLoad';
import { getColorSelector } from '../../tables/sphereColor';
import { COLOR_GREY_BG, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { AnimatedAccordion } from '../../ui/accordion/AnimatedAccordion';
import { getCalendarDate, getDayRange, getMonthRange } from '../../ui/dates';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { getEventSelector } from '../event/eventRules';
import { Agenda } from './Agenda';
import { getAgendaRows } from './agendaRows';
import { MonthView, toMonth } from './MonthView';
import type { CalendarRouteParams } from './openCalendar';
import {
  type CalendarOwner,
  getCalendar,
  getCalendarSelector,
  listDay,
  type Month,
  monthLoad,
  resetCalendar,
} from './requests';

const FOLDING = {
  mode: 'collapse',
  startRange: 45,
  verticalAnimation: 'top',
  openAtStartup: true,
} as const;

const toDay = (time: number) => Number(getDayRange(time * 1000).startDate);

/** The calendar of a sphere or an organization: a screen of its own, or a portal's tab. */
export function Calendar({ route: { key: place, params } }: ScreenProps<CalendarRouteParams>) {
  const owner: CalendarOwner =
    params.type === 'SPHERE_CALENDAR'
      ? { place, sphereExtId: params.externalId }
      : { place, orgId: params.id };
  // Around an organization's lies its portal.
  useCharter(owner.sphereExtId);
  return <OwnCalendar key={monthLoad(owner)} owner={owner} />;
}

function OwnCalendar({ owner }: { owner: CalendarOwner }) {
  const { config } = useConfigContext();
  const dispatch = useAppDispatch();
  const [shown, setShown] = useState(() => toMonth(new Date()));
  const [selectedDay, setSelectedDay] = useState<string>();
  const { calendar, agenda } = useAppSelector((state) => getCalendarSelector(state, owner));
  const { failure } = useLoad(monthLoad(owner));
  const color =
    useAppSelector((state) =>
      owner.sphereExtId === undefined
        ? getThemeColorOrgSelector(state, owner)
        : getColorSelector(state, { externalId: owner.sphereExtId }),
    ) ?? config.color.primary;
  const hasMonth = agenda.month === getMonthRange(shown.month, shown.year).startDate;
  const events = useAppSelector(
    (state) => agenda.events.flatMap((id) => getEventSelector(state, id) ?? []),
    shallowEqual,
  );
  const rows = useMemo(() => getAgendaRows(events, shown), [events, shown]);
  const lastPaged = events.find(({ id }) => id === agenda.lastPaged);
  const pagedUpTo =
    agenda.loadMore && lastPaged ? toDay(lastPaged.timestamp_from) : Number.POSITIVE_INFINITY;
  // The platform marks a whole day abroad on both days that it touches here: what has come knows better.
  const daysWithEvents = [
    ...rows.map(({ date }) => date),
    ...calendar.map(({ date }) => toDay(date)).filter((day) => !hasMonth || day >= pagedUpTo),
  ];

  const showMonth = (month: Month) => {
    setShown(month);
    setSelectedDay(undefined);
    dispatch(getCalendar(owner, month));
  };
  const toggleSelected = (day: string) => {
    setSelectedDay(day === selectedDay ? undefined : day);
    if (day !== selectedDay) dispatch(listDay(owner, day));
  };
  useMount(() => {
    dispatch(getCalendar(owner, shown));
    return () => {
      dispatch(resetCalendar(owner));
    };
  });
  useWhenConnected(() => !hasMonth && failure && showMonth(shown));

  return (
    <View style={styles.screen}>
      <View style={styles.month}>
        <AnimatedAccordion options={FOLDING}>
          <MonthView
            shown={shown}
            selectedDay={selectedDay}
            daysWithEvents={[...new Set(daysWithEvents)].map(getCalendarDate).join()}
            color={color}
            onDayPress={toggleSelected}
            onMonthChange={showMonth}
          />
        </AnimatedAccordion>
      </View>
      {hasMonth ? (
        <Agenda
          key={selectedDay ?? 'month'}
          owner={owner}
          shown={shown}
          rows={rows}
          pagedUpTo={pagedUpTo}
          selectedDay={selectedDay}
          color={color}
        />
      ) : failure ? (
        <ScrollView contentContainerStyle={styles.rest}>
          <EmptyComponent failure={failure} onRetry={() => showMonth(shown)} />
        </ScrollView>
      ) : (
        <ActivityIndicator size="large" color={color} style={styles.rest} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLOR_GREY_BG },
  month: {
    borderBottomLeftRadius: 30,
    borderBottomRightRadius: 30,
    overflow: 'hidden',
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  rest: { flexGrow: 1 },
});
