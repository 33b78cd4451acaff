import dayjs from 'dayjs';
import {
  divideEventsByDay,
  getCalendarRange,
  getDate,
  getDateInterval,
  getDateTimeAgo,
  getDayRange,
  getDialogDate,
  getMonthRange,
  getParisDate,
  getPublicationDate,
  getRemainingDays,
  getTimestampFromIso,
  isSameDay,
  isWholeDayEvent,
} from './dates';

/** Seconds of a wall clock's time in Paris, where the tests run. */
const at = (text: string) => dayjs(text).unix();
const NOW = at('2025-06-18 12:00');

beforeAll(() => {
  expect(Intl.DateTimeFormat().resolvedOptions().timeZone).toBe('Europe/Paris');
  jest.useFakeTimers({ now: NOW * 1000 });
});
afterAll(() => jest.useRealTimers());
beforeEach(() => {
  dayjs.locale('fr');
});

const HOUR = 3600;
const DAY = 24 * HOUR;

test.each([
  [HOUR, '11:00', '11:00 AM', '11:00'],
  [HOUR + 1, '1 h', '1 h', '1 S'],
  [-HOUR, '13:00', '1:00 PM', '13:00'],
  [5 * HOUR, '5 h', '5 h', '5 S'],
  [DAY, '1 j', '1 d', '1 Tag'],
  [6 * DAY, '6 j', '6 d', '6 Tagen'],
  [7 * DAY, '1 sem', 'a week', '1 Woche'],
  [20 * DAY, '3 sem', '3 weeks', '3 Wochen'],
  [30 * DAY, '1 mois', 'a month', '1 Monat'],
  [90 * DAY, '3 mois', '3 months', '3 Monaten'],
  [365 * DAY, '1 an', 'a year', '1 Jahr'],
  [800 * DAY, '2 ans', '2 years', '2 Jahren'],
])('what is %d seconds old is dated %s, %s, %s', (age, fr, en, de) => {
  for (const [locale, text] of Object.entries({ fr, en, de })) {
    dayjs.locale(locale);
    expect(getDateTimeAgo(NOW - age)).toBe(text);
  }
});

test.each([
  ['2025-06-18 09:05', 'Aujourd’hui à 09:05', 'Today at 9:05 AM', 'heute um 09:05'],
  ['2025-06-17 09:05', 'Hier à 09:05', 'Yesterday at 9:05 AM', 'gestern um 09:05'],
  ['2025-05-02 09:05', '02/05/2025 · 09:05', '05/02/2025 · 09:05', '02.05.2025 · 09:05'],
])('a post of %s is dated %s, %s, %s', (time, fr, en, de) => {
  for (const [locale, text] of Object.entries({ fr, en, de })) {
    dayjs.locale(locale);
    expect(getPublicationDate(at(time))).toBe(text);
  }
});

test('times are written for the place they stand in', () => {
  expect(getDate(String(NOW))).toBe('mer. 18 juin 25');
  expect(getDialogDate(at('2025-02-03 08:00'))).toBe('03 févr.');
  expect(getDialogDate(at('2024-02-03 08:00'))).toBe('03 févr. 2024');
  expect([getDialogDate(0), getDateTimeAgo(undefined)]).toEqual(['', '']);
  expect(getDateInterval(NOW, NOW + HOUR)).toBe('mer. 18 juin 25');
  expect(getDateInterval(NOW, NOW + DAY)).toBe('mer. 18 juin 25 - jeu. 19 juin 25');
  expect(getTimestampFromIso('2025-06-18T10:00:00.250Z')).toBe(NOW + 0.25);
  expect(getTimestampFromIso('')).toBeUndefined();
  expect(getTimestampFromIso('soon')).toBeNaN();
});

test.each([
  ['2025-06-18 00:00', '2025-06-18 23:59', true],
  ['2025-06-18', '2025-06-25', false],
  ['2025-06-18', '2024-06-18', false],
])('%s and %s fall on one day: %s', (one, other, expected) => {
  expect(isSameDay(at(one), at(other))).toBe(expected);
  expect(isSameDay(at(one), 0)).toBe(false);
});

test.each([
  ['2025-06-18 00:00', '2025-06-18 23:59', true],
  ['2025-06-18 00:00', '2025-06-18 23:59:30', false],
  ['2025-10-26 00:00', '2025-10-26 23:59', true],
  ['2025-03-30 00:00', '2025-03-30 23:59', true],
])('an event from %s to %s takes whole days: %s', (from, to, expected) => {
  expect(isWholeDayEvent(at(from), at(to))).toBe(expected);
});

test.each([
  [-36, -1],
  [-10, 0],
  [10, 1],
  [45, 1],
  [48, 2],
])('%d hours from now are %d remaining days', (hours, days) => {
  expect(getRemainingDays(NOW + hours * HOUR)).toBe(days);
});

test('ranges hold whole days, the last second included but for a single day', () => {
  const range = (from: string, to: string) => ({
    startDate: String(at(from)),
    endDate: String(at(to)),
  });
  expect(getMonthRange()).toEqual(range('2025-06-01', '2025-06-30 23:59:59'));
  expect(getCalendarRange(6, 2025)).toEqual(range('2025-05-26', '2025-07-06 23:59:59'));
  expect(getDayRange('2025-10-26')).toEqual(range('2025-10-26', '2025-10-27'));
  dayjs.locale('en');
  expect(getCalendarRange(6, 2025)).toEqual(range('2025-06-01', '2025-07-05 23:59:59'));
});

describe('events by day', () => {
  const event = (id: number, from: string, to: string) => ({
    id,
    timestamp_from: at(from),
    timestamp_to: at(to),
  });
  const year = { startDate: String(at('2025-01-01')), endDate: String(at('2025-12-31')) };

  test.each([
    ['within a day', '2025-06-18 10:00', '2025-06-18 11:00', ['2025-06-18']],
    ['over midnight', '2025-06-18 23:00', '2025-06-19 01:00', ['2025-06-18', '2025-06-19']],
    ['until midnight', '2025-06-18 20:00', '2025-06-19 00:00', ['2025-06-18']],
    ['on the day of 25 hours', '2025-10-26 00:00', '2025-10-26 23:59', ['2025-10-26']],
    ['into it', '2025-10-25 12:00', '2025-10-26 23:30', ['2025-10-25', '2025-10-26']],
    ['out of the day of 23', '2025-03-30 00:30', '2025-03-31 00:10', ['2025-03-30', '2025-03-31']],
    ['of a whole day half a world away', '2025-07-18 12:00', '2025-07-19 11:59', ['2025-07-18']],
    ['ending before it begins', '2025-06-18 10:00', '2025-06-16 10:00', ['2025-06-18']],
  ])('an event %s stands under the days it covers', (_, from, to, days) => {
    const listed = [...divideEventsByDay([event(1, from, to)], year)];
    expect(listed).toEqual(
      days.map((date, day) => [
        String(at(date)),
        [{ ...event(1, from, to), duration: days.length, day }],
      ]),
    );
  });

  test('days stand in the order in which they were met', () => {
    const days = divideEventsByDay(
      [
        event(1, '2025-06-20 10:00', '2025-06-20 11:00'),
        event(2, '2025-06-18 10:00', '2025-06-18 11:00'),
        event(3, '2025-06-20 08:00', '2025-06-20 09:00'),
      ],
      year,
    );
    expect([...days.values()].map((events) => events.map(({ id }) => id))).toEqual([[1, 3], [2]]);
  });

  test('an endless event is copied to the days of the range alone, and counted whole', () => {
    const endless = event(1, '2025-05-30 10:00', '9999-12-31 10:00');
    const copies = [...divideEventsByDay([endless], getMonthRange(6, 2025)).values()].flat();
    expect(copies).toHaveLength(30);
    expect(copies[0]).toMatchObject({ day: 2, duration: 2_912_659 });
  });
});

test.each([
  ['2026-03-29T00:59Z', '29 mars 2026 01:59'],
  ['2026-03-29T01:00Z', '29 mars 2026 03:00'],
  ['2026-10-25T00:59Z', '25 octobre 2026 02:59'],
  ['2026-10-25T01:00Z', '25 octobre 2026 02:00'],
  ['2026-12-31T23:00Z', '1 janvier 2027 00:00'],
  // Years in which the month ends on its last Sunday.
  ['2024-03-30T12:00Z', '30 mars 2024 13:00'],
  ['2024-03-31T01:00Z', '31 mars 2024 03:00'],
  ['2027-10-31T00:59Z', '31 octobre 2027 02:59'],
])('%s is %s in Paris', (time, text) => {
  expect(getParisDate(at(time), 'D MMMM YYYY LT')).toBe(text);
});
