import { getAgendaRows, getDurationText } from './agendaRows';

const at = (time: string) => new Date(`2025-${time}`).getTime() / 1000;
const event = (id: number, from: string, to: string) => ({
  id,
  name: '',
  timestamp_from: at(from),
  timestamp_to: at(to),
});
const june = { month: 6, year: 2025 };

test('the days of the month stand in their order', () => {
  const events = [event(1, '06-02 10:00', '06-02 12:00'), event(2, '05-31 09:00', '06-02 17:00')];
  const rows = getAgendaRows(events, june).map(({ date, entry }) =>
    entry ? `${entry.id}: ${entry.day}` : date,
  );
  expect(rows).toEqual([at('06-01 00:00'), '2: 1', at('06-02 00:00'), '1: 0', '2: 2']);
});

test.each([
  ['06-02 00:00', '06-02 23:59', 0, 1, /^event-full-day$/],
  ['06-02 10:00', '06-02 11:00', 0, 1, /^10:00.* - 11:00/],
  ['06-02 09:00', '06-04 17:00', 0, 3, /^event-start-at \(calendar-day 1\/3\)$/],
  ['06-02 09:00', '06-04 17:00', 1, 3, /^event-full-day \(calendar-day 2\/3\)$/],
  ['06-02 09:00', '06-04 17:00', 2, 3, /^event-until \(calendar-day 3\/3\)$/],
])('the hours from %s to %s, on day %i of %i', (from, to, day, duration, text) => {
  expect(getDurationText(event(1, from, to), day, duration, (key) => key)).toMatch(text);
});
