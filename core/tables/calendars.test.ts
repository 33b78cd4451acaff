/*
 * Checks how the agenda joins pages and single days, and when it stops asking for more.
 */
import { calendars, initialCalendars } from './calendars';

/**
 * The missing `pagination` is what marks a day's events.
 */
const day = (...eventIds: number[]) => ({ type: 'LOAD_EVENTS', eventIds });
/**
 * The cursor is the page's last id, so an empty page has none.
 */
const page = (total: number, ...eventIds: number[]) => ({
  ...day(...eventIds),
  pagination: { total, lastId: eventIds.at(-1) },
});
const month = { type: 'FETCH_CALENDAR_START' };

test.each([
  ['a page that is the whole rest', [page(2, 6, 7)], [5, 6, 7], 7, false],
  ['an empty page', [page(9)], [5, 6], undefined, false],
  ['the same page again', [page(9, 5, 6)], [5, 6], 6, false],
  ['a day', [day(20)], [5, 6, 20], 6, true],
  ['a page that a day has brought before', [day(7, 8), page(7, 7, 8)], [5, 6, 7, 8], 8, true],
  ['the month once more', [month, page(9, 5, 6)], [5, 6], 6, true],
])('the agenda after %s', (_, actions, events, lastId, loadMore) => {
  // Each case starts from a month whose first page brought 5 and 6 with a total of 9.
  const { agenda } = [month, page(9, 5, 6), ...actions].reduce(calendars, initialCalendars);
  expect(agenda).toMatchObject({ events, pagination: { lastId }, loadMore });
});
