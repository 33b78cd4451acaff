import type { EventEntity } from '../../tables/events';
import { readEvent } from './eventRules';

const tomorrow = Date.now() / 1000 + 86_400;
const mine = { answers: { my_choice: 'accept' } } as const;

test.each<[string, Partial<EventEntity>, string | undefined, number, boolean]>([
  ['with room', { nb_of_places: 10, places_reserved: 4 }, undefined, 6, true],
  ['full', { nb_of_places: 10, places_reserved: 10 }, 'complete', 0, false],
  ['overbooked', { nb_of_places: 10, places_reserved: 11 }, 'complete', 0, false],
  ['full, and booked', { nb_of_places: 1, places_reserved: 1, ...mine }, 'complete', 0, true],
  ['without a limit', { nb_of_places: null, places_reserved: 5 }, undefined, 0, true],
  ['with a limit of 0', { nb_of_places: 0, places_reserved: 0 }, undefined, 0, true],
  ['that is over', { timestamp_to: 1, ...mine }, 'finish', 0, false],
])('an event %s', (_, fields, status, remainingPlaces, canAnswer) => {
  const event = { id: 1, name: '', timestamp_from: 0, timestamp_to: tomorrow, ...fields };
  expect(readEvent(event)).toMatchObject({ status, remainingPlaces, canAnswer });
});
