import { calendars, initialCalendars } from './calendars';

test('the agenda lists an event once, and has more while a page is not the whole', () => {
  const page = (total: number, ...eventIds: number[]) => ({
    type: 'LOAD_EVENTS',
    eventIds,
    pagination: { total },
  });
  const first = calendars(initialCalendars, page(3, 5, 6));
  expect(first.agenda).toEqual({ events: [5, 6], pagination: { total: 3 }, loadMore: true });
  expect(calendars(first, page(2, 6, 7)).agenda).toMatchObject({
    events: [5, 6, 7],
    loadMore: false,
  });
});
