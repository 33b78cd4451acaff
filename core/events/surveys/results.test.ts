/*
 * Checks which results view a survey's settings lead to, and how the satisfaction rate is computed
 * and rounded.
 */
import type { SurveyQuestion } from '../../tables/questions';
import { getResultsView, getSatisfactionRate, toPercent } from './results';

// The seventh row is answered yet hidden, not withheld, because withholding needs "before" to be
// OFF.
test.each([
  ['OPEN', false, 'OFF', false, false, 'hidden'],
  ['OPEN', false, 'OFF', true, true, 'withheld'],
  ['CLOSE', false, 'OFF', false, false, 'shown'],
  ['OPEN', true, 'OFF', false, false, 'hidden'],
  ['OPEN', true, 'OFF', true, false, 'shown'],
  ['OPEN', false, 'ON', false, false, 'shown'],
  ['OPEN', false, 'MASTER', true, false, 'hidden'],
  ['OPEN', false, 'MASTER', false, true, 'shown'],
] as const)(
  '%s, at once %s, before %s, answered %s, administrator %s: %s',
  (status, show_instant_res, show_res_before, isAnswered, isAdmin, view) => {
    const settings = { anonymous: false, show_instant_res, show_res_before };
    expect(getResultsView({ id: 1, status, settings }, isAnswered, isAdmin)).toBe(view);
  },
);

// Missing settings leave show_instant_res undefined, which is not the explicit false that
// withholding asks for.
test('a survey without settings withholds nothing, and shows nothing yet', () => {
  expect(getResultsView({ id: 1, status: 'OPEN' }, true, true)).toBe('hidden');
});

// In the first row (1 * 1/2 + 3 * 1/2) / 3 = 2/3, with the undefined count taken as 0. The second
// guards against dividing by zero.
test.each([
  [[undefined, 1, 0, 1], 2, '67%'],
  [[0, 0, 0, 0], 0, '0%'],
])('the satisfaction of %j', (counts, total_repliers, rate) => {
  const choices = counts.map((count, id) => ({ id, label: `${id}`, total_repliers: count }));
  expect(toPercent(getSatisfactionRate({ choices, total_repliers } as SurveyQuestion))).toBe(rate);
});
