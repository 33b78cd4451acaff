import dayjs from 'dayjs';
import de from 'dayjs/locale/de';
import en from 'dayjs/locale/en';
import fr from 'dayjs/locale/fr';
import calendar from 'dayjs/plugin/calendar';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';
import { getLocale } from '../i18n/locale';

/** Seconds since the epoch, as the platform writes them: a number or its decimal text. */
export type UnixTime = number | string;
export type DateRange = { startDate: string; endDate: string };
type CalendarEvent = { id: number; timestamp_from: UnixTime; timestamp_to: UnixTime };

/** Up to which amount each text is used; an entry without a unit counts in the one before it. */
const AGE_STEPS = [
  { l: 's', r: 44, d: 'second' },
  { l: 'm', r: 89 },
  { l: 'mm', r: 44, d: 'minute' },
  { l: 'h', r: 89 },
  { l: 'hh', r: 21, d: 'hour' },
  { l: 'd', r: 35 },
  { l: 'dd', r: 6, d: 'day' },
  { l: 'w', r: 10 },
  { l: 'ww', r: 3, d: 'week' },
  { l: 'M', r: 6 },
  { l: 'MM', r: 10, d: 'month' },
  { l: 'y', r: 17 },
  { l: 'yy', d: 'year' },
];

dayjs.extend(relativeTime, { thresholds: AGE_STEPS });
dayjs.extend(calendar);
dayjs.extend(localizedFormat);
dayjs.extend(utc);

const ages = (...texts: string[]) =>
  Object.fromEntries(
    ['h', 'hh', 'd', 'dd', 'w', 'ww', 'M', 'MM', 'y', 'yy'].map((unit, index) => [
      unit,
      texts[index],
    ]),
  );

const LANGUAGES = [
  {
    ...en,
    ages: ages(
      '1 h',
      '%d h',
      '1 d',
      '%d d',
      'a week',
      '%d weeks',
      'a month',
      '%d months',
      'a year',
      '%d years',
    ),
    calendar: {
      lastWeek: '[Last] dddd [at] LT',
      lastDay: '[Yesterday at] LT',
      sameDay: '[Today at] LT',
      nextDay: '[Tomorrow at] LT',
      nextWeek: 'dddd [at] LT',
    },
  },
  {
    ...de,
    ages: ages(
      '1 S',
      '%d S',
      '1 Tag',
      '%d Tagen',
      '1 Woche',
      '%d Wochen',
      '1 Monat',
      '%d Monaten',
      '1 Jahr',
      '%d Jahren',
    ),
    calendar: {
      lastWeek: '[letzten] dddd [um] LT',
      lastDay: '[gestern um] LT',
      sameDay: '[heute um] LT',
      nextDay: '[morgen um] LT',
      nextWeek: 'dddd [um] LT',
    },
  },
  {
    ...fr,
    ages: ages(
      '1 h',
      '%d h',
      '1 j',
      '%d j',
      '1 sem',
      '%d sem',
      '1 mois',
      '%d mois',
      '1 an',
      '%d ans',
    ),
    calendar: {
      lastWeek: 'dddd [dernier à] LT',
      lastDay: '[Hier à] LT',
      sameDay: '[Aujourd’hui à] LT',
      nextDay: '[Demain à] LT',
      nextWeek: 'dddd [à] LT',
    },
  },
];

for (const { ages, ...language } of LANGUAGES) {
  const relativeTime = { ...dayjs.Ls.en?.relativeTime, ...language.relativeTime, ...ages };
  dayjs.locale({ ...language, relativeTime } as ILocale);
}
dayjs.locale(getLocale());

const at = (time: UnixTime) => dayjs(Number(time) * 1000);
const isSet = (time?: UnixTime | null): time is UnixTime => Boolean(Number(time ?? 0));
const toText = (date: dayjs.Dayjs) => String(date.unix());

export function getDate(time: UnixTime, pattern = 'ddd D MMM YY'): string {
  return at(time).format(pattern);
}

/** Clocks in Paris change on a month's last Sunday, at 01:00 UTC. */
function getClockChange(year: number, month: number) {
  const lastDay = new Date(Date.UTC(year, month, 0, 1));
  return lastDay.setUTCDate(lastDay.getUTCDate() - lastDay.getUTCDay());
}

/** Reckoned here: what `Intl` knows of zones differs by phone. */
function inParis(time: UnixTime): dayjs.Dayjs {
  const date = at(time).utc();
  const isSummer =
    !date.isBefore(getClockChange(date.year(), 3)) &&
    date.isBefore(getClockChange(date.year(), 10));
  return date.add(isSummer ? 2 : 1, 'hour');
}

/** As the clocks in Paris show it. */
export const getParisDate = (time: UnixTime, pattern: string) => inParis(time).format(pattern);

export const getTime = (time: UnixTime) => getDate(time, 'LT');
export const getDayDate = (time: UnixTime) => getDate(time, 'DD/MM/YYYY');
/** The day's key in the month calendar. */
export const getCalendarDate = (time: UnixTime) => getDate(time, 'YYYY-MM-DD');

/** In words near today. */
export function getPublicationDate(time: UnixTime): string {
  const { calendar: wording } = dayjs.Ls[dayjs.locale()] as unknown as { calendar: object };
  return at(time).calendar(null, { ...wording, sameElse: 'L · HH:mm' });
}

export function getDialogDate(time?: UnixTime | null): string {
  if (!isSet(time)) return '';
  const isThisYear = at(time).year() === dayjs().year();
  return getDate(time, isThisYear ? 'DD MMM' : 'DD MMM YYYY');
}

/** How far from now, without saying in which direction. */
export const getDistance = (time: UnixTime) => at(time).fromNow(true);

/** The age of what is older than an hour, the time of the rest. */
export function getDateTimeAgo(time?: UnixTime | null): string {
  if (!isSet(time)) return '';
  const isOlderThanAnHour = dayjs().unix() - Number(time) > 3600;
  return isOlderThanAnHour ? getDistance(time) : getTime(time);
}

export function getDateInterval(from: UnixTime, to: UnixTime): string {
  const [first, last] = getEventDays(from, to);
  const date = getDate(first.unix());
  return first.isSame(last) ? date : `${date} - ${getDate(last.unix())}`;
}

export function getTimestampFromIso(text?: string | null): number | undefined {
  return text ? dayjs(text).valueOf() / 1000 : undefined;
}

export function isSameDay(one?: UnixTime | null, other?: UnixTime | null): boolean {
  return isSet(one) && isSet(other) && at(one).isSame(at(other), 'day');
}

const takesWholeDays = (clock: typeof at, from: UnixTime, to: UnixTime) =>
  clock(from).format('HH:mm:ss') === '00:00:00' && clock(to).format('HH:mm:ss') === '23:59:00';

/**
 * When an event begins and ends here. Whole days in Paris are the same dates here, from 00:00 to 23:59,
 * and one made elsewhere is the day here that has most of it, or the first of two halves.
 */
export function getEventTimes(from: UnixTime, to: UnixTime): [number, number] {
  const middle = () => at(from).add(719, 'minute');
  const clock =
    [at, inParis].find((each) => takesWholeDays(each, from, to)) ??
    (Number(to) - Number(from) === 86_340 && middle);
  if (!clock) return [Number(from), Number(to)];
  const toDay = (time: UnixTime) => dayjs(clock(time).format('YYYY-MM-DD'));
  return [toDay(from).unix(), toDay(to).endOf('day').startOf('minute').unix()];
}

/** From 00:00 to 23:59 of one day. */
export function isWholeDayEvent(from: UnixTime, to: UnixTime): boolean {
  const [start, end] = getEventTimes(from, to);
  return isSameDay(start, end) && takesWholeDays(at, start, end);
}

/** The first and the last day of an event. One that ends at midnight ends with its day. */
function getEventDays(from: UnixTime, to: UnixTime): [dayjs.Dayjs, dayjs.Dayjs] {
  const [start, end] = getEventTimes(from, to);
  return [at(start).startOf('day'), at(Math.max(start, end - 1)).startOf('day')];
}

/** Whole days until then; what is due within a day counts as one. */
export function getRemainingDays(time: UnixTime): number {
  const days = at(time).diff(dayjs(), 'day', true);
  if (days > -1 && days < 0) return 0;
  if (days > 0 && days < 1) return 1;
  return Math.trunc(days);
}

function getMonth(month = dayjs().month() + 1, year = dayjs().year()) {
  return dayjs(new Date(year, month - 1, 1));
}

export function getMonthRange(month?: number, year?: number): DateRange {
  const day = getMonth(month, year);
  return { startDate: toText(day), endDate: toText(day.endOf('month')) };
}

/** The month with the rest of its first and last weeks. */
export function getCalendarRange(month?: number, year?: number): DateRange {
  const day = getMonth(month, year);
  return {
    startDate: toText(day.startOf('week')),
    endDate: toText(day.endOf('month').endOf('week')),
  };
}

export function getDayRange(date: dayjs.ConfigType): DateRange {
  const day = dayjs(date).startOf('day');
  return { startDate: toText(day), endDate: toText(day.add(1, 'day').startOf('day')) };
}

/** The first second of each day of the month. */
export function getDaysOfMonth(month?: number, year?: number): string[] {
  const first = getMonth(month, year);
  return Array.from({ length: first.daysInMonth() }, (_, day) =>
    toText(first.add(day, 'day').startOf('day')),
  );
}

const countDays = (from: dayjs.Dayjs, to: dayjs.Dayjs) => Math.round(to.diff(from, 'day', true));

/**
 * Lists each event under every day of the range that it covers, `day` counting all its days from 0
 * and `duration` telling how many there are. The keys are the days' first seconds, in the order in
 * which days were met.
 */
export function divideEventsByDay<Event extends CalendarEvent>(
  events: readonly Event[],
  { startDate, endDate }: DateRange,
) {
  const days = new Map<string, (Event & { duration: number; day: number })[]>();
  const [start, end] = [at(startDate).startOf('day'), at(endDate).startOf('day')];
  for (const event of events) {
    const [firstDay, lastDay] = getEventDays(event.timestamp_from, event.timestamp_to);
    const duration = countDays(firstDay, lastDay) + 1;
    const last = Math.min(duration - 1, countDays(firstDay, end));
    for (let day = Math.max(0, countDays(firstDay, start)); day <= last; day++) {
      const key = toText(firstDay.add(day, 'day').startOf('day'));
      const listed = days.get(key) ?? [];
      listed.push({ ...event, duration, day });
      days.set(key, listed);
    }
  }
  return days;
}
