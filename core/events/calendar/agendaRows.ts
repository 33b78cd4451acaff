import { isTestBuild } from '../../config/nativeConfig';
import type { Translate } from '../../i18n/TranslationProvider';
import type { EventEntity } from '../../tables/events';
import {
  divideEventsByDay,
  getEventTimes,
  getMonthRange,
  getTime,
  isWholeDayEvent,
} from '../../ui/dates';
import type { Month } from './requests';

declare global {
  /** How often events were grouped by day, in a test build. */
  var kelvaroAgendaGroupings: number | undefined;
}

/** A day's heading, or one of that day's events. `date` is the day's first second. */
export type AgendaRow = { key: string; date: number; entry?: AgendaEntry };

/** `day` counts from 0 to below `duration`. */
export type AgendaEntry = { id: number; day: number; duration: number };

/** The month's events under their days. */
export function getAgendaRows(events: EventEntity[], { month, year }: Month): AgendaRow[] {
  if (isTestBuild) globalThis.kelvaroAgendaGroupings = (globalThis.kelvaroAgendaGroupings ?? 0) + 1;
  return [...divideEventsByDay(events, getMonthRange(month, year))]
    .sort(([one], [other]) => Number(one) - Number(other))
    .flatMap(([key, listed]) => [
      { key, date: Number(key) },
      ...listed.map(({ id, day, duration }) => ({
        key: `${key} ${id}`,
        date: Number(key),
        entry: { id, day, duration },
      })),
    ]);
}

/** The hours of an event, as they hold for one of its days. */
export function getDurationText(event: EventEntity, day: number, duration: number, t: Translate) {
  const [from, to] = getEventTimes(event.timestamp_from, event.timestamp_to).map(getTime);
  const hours = () => {
    if (isWholeDayEvent(event.timestamp_from, event.timestamp_to)) return t('event-full-day');
    if (duration === 1) return `${from} - ${to}`;
    if (day === 0) return t('event-start-at', { time: from });
    return day === duration - 1 ? t('event-until', { time: to }) : t('event-full-day');
  };
  return duration > 1 ? `${hours()} (${t('calendar-day')} ${day + 1}/${duration})` : hours();
}
