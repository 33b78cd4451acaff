import { type Gap, onGapEnd, tellGapEnd } from './gaps';

test('what is open catches up at once, and however often that is told, only now and then', () => {
  jest.useFakeTimers();
  const ended: Gap[] = [];
  onGapEnd((gap) => ended.push(gap));
  tellGapEnd('live');
  expect(ended).toEqual(['live']);
  for (const gap of ['live', 'press', 'press'] as const) tellGapEnd(gap);
  expect(ended).toEqual(['live']);
  jest.advanceTimersByTime(5_000);
  expect(ended).toEqual(['live', 'network']);
  jest.advanceTimersByTime(60_000);
  tellGapEnd('press');
  expect(ended).toEqual(['live', 'network', 'press']);
});
