/*
 * Runs the reducer of `./events` over hand-made actions and checks how one event's record changes.
 * The user's own answer moves the counts at once, while copies from the feed and the calendar are
 * merged into the same record in whatever order they come. Further tests cover the loading mark,
 * the difference between a held and a listed event, and what goes when an organization is left.
 * The builders below share id 3, so that actions and held records meet.
 */
import { type EventEntity, type EventsState, events, initialEvents } from './events';

/**
 * Optional fields stay absent unless a test names them, because the merge treats a missing field
 * differently from an empty one.
 */
const event = (changes: Partial<EventEntity> = {}): EventEntity => ({
  id: 3,
  name: 'Picnic',
  timestamp_from: 1000,
  timestamp_to: 2000,
  ...changes,
});
/**
 * The key and the listed id are fixed at 3, so `changes` must not carry another id.
 */
const holding = (changes: Partial<EventEntity> = {}): EventsState => ({
  byId: { 3: event(changes) },
  allIds: [3],
});
const idle = { isLoading: false };
const meta = { id: 3, nbPlaces: 2 };
const accept = { type: 'EVENT_ACCEPT_COMMIT', meta };
/**
 * Both totals take the same number because the reducer writes them as a pair, whichever one it was
 * sent.
 */
const places = (all: number, mine: number) => ({
  nb_of_places_reserved: all,
  places_reserved: all,
  my_places_reserved: mine,
});

test('places and answers follow the user at once, there and back', () => {
  // Only `places_reserved` is given, so the reducer has to fall back to it. Accepting with 2
  // places gives 3 + 2 = 5 booked and takes the earlier decline back, 1 - 1 = 0.
  const before = { places_reserved: 3, answers: { accept: 3, decline: 1, my_choice: 'decline' } };
  const accepted = events(holding(before as Partial<EventEntity>), accept);
  expect(accepted.byId[3]).toEqual(
    event({
      ...places(5, 2),
      answers: { accept: 5, decline: 0, my_choice: 'accept' },
      my_answer: { type: 'ACCEPT', nb_places: 2 },
      state: idle,
    }),
  );
  // Declining starts from the accepted record: the 2 places held go off both counts, 5 - 2 = 3,
  // and the decline count returns to 1.
  const declined = events(accepted, { type: 'EVENT_DECLINE_COMMIT', meta });
  expect(declined.byId[3]).toEqual(
    event({
      ...places(3, 0),
      answers: { accept: 3, decline: 1, my_choice: 'decline' },
      my_answer: { type: 'DECLINE', nb_places: 0 },
      state: idle,
    }),
  );
});

test('counts that the platform never sent start at 0, and empty answers take the choice', () => {
  // `accept` and `decline` aren't invented when they were absent: a count made up from one answer
  // would pass for the total.
  const { answers, ...counted } = events(holding({ answers: {} }), accept).byId[3] ?? {};
  expect(counted).toMatchObject(places(2, 2));
  expect(answers).toEqual({ my_choice: 'accept' });
});

const people = { details: { ACCEPT: 2, DECLINE: 0 }, total: 2 };
const fromFeed = (my_answer: EventEntity['my_answer'], booked: number) => ({
  type: 'SET_EVENTS',
  entities: { 3: event({ my_answer, nb_of_places_reserved: booked, answers: people }) },
});
/**
 * Has no `my_answer`, since the merge reads `my_choice` only when that is undefined. The places
 * come as a string, hence the `Number` in the check below.
 */
const fromCalendar = (my_choice: 'accept' | null, mine: string, booked: number) => ({
  type: 'SET_EVENT',
  event: event({
    my_places_reserved: mine,
    places_reserved: booked,
    answers: { accept: booked, decline: 0, my_choice },
  }),
});
const booking = { type: 'ACCEPT', nb_places: 2 } as const;

// The last column is `answers.accept`: 5 when the calendar itself tells the booking, but still 3
// when the feed does, because the feed's copy doesn't carry that count. In the third case the
// commit finds `my_choice` already 'accept' and adds nothing, so the total stays 5 and doesn't
// become 7.
test.each([
  ['the calendar', [fromFeed([], 3), fromCalendar('accept', '2', 5)], 5],
  ['the feed', [fromFeed([], 3), fromCalendar(null, '0', 3), fromFeed(booking, 5)], 3],
  [
    'a live update that overtakes its answer',
    [fromFeed([], 3), fromCalendar(null, '0', 3), fromFeed(booking, 5), accept],
    3,
  ],
])('a booking told by %s stands in both shapes, once', (_, actions, accepted) => {
  const stored = actions.reduce(events, initialEvents).byId[3];
  expect(stored).toMatchObject({
    my_answer: booking,
    nb_of_places_reserved: 5,
    places_reserved: 5,
    answers: { ...people, accept: accepted, my_choice: 'accept' },
  });
  expect(Number(stored?.my_places_reserved)).toBe(2);
});

// A copy that has a `place` speaks for the destination too, so leaving it out there means empty. A
// copy without `place` says nothing about it, and 'Beach' stays.
test.each([
  ['the calendar changes it', { place_to: 'Beach' }, { place: 'Port', placeTo: 'Lake' }, 'Lake'],
  ['the calendar empties it', { place_to: 'Beach' }, { place: 'Port', placeTo: '' }, ''],
  ['the calendar leaves it out', { place_to: 'Beach' }, { place: 'Port' }, ''],
  ['the feed empties it', { placeTo: 'Beach' }, { place: 'Port', place_to: '' }, ''],
  ['a copy tells no place at all', { place_to: 'Beach' }, {}, 'Beach'],
])("a carpool's destination when %s", (_, first, second, destination) => {
  const stored = [{ place: 'Station', ...first }, second]
    .map((copy) => ({ type: 'SET_EVENT', event: event(copy) }))
    .reduce(events, initialEvents).byId[3];
  expect(stored).toMatchObject({ place_to: destination, placeTo: destination });
});

// The restart has no `meta`: it must find the loading events by itself.
test.each([
  { type: 'EVENT_ACCEPT_ERROR', meta },
  { type: 'EVENT_ANSWER_NO_CONNECTION', meta },
  { type: 'persist/REHYDRATE' },
])('an answer ends with %j', (action) => {
  const asked = events(holding(), { type: 'EVENT_ACCEPT_START', meta });
  expect(asked.byId[3]?.state).toEqual({ isLoading: true });
  expect(events(asked, action).byId[3]?.state).toEqual(idle);
});

test('an event opened by itself is listed only once a list brings it', () => {
  const opened = events(initialEvents, { type: 'SET_EVENT', event: event() });
  // `answers` is an empty object here because the merge writes that field even when the copy has
  // none.
  expect(opened).toEqual({ byId: { 3: event({ answers: {} }) }, allIds: [] });
  const listed = events(opened, { type: 'SET_EVENTS', entities: { 3: event() } });
  expect(listed).toEqual(holding({ answers: {} }));
});

test('a left organization takes the events of its posts and of its calendars', () => {
  const entities = {
    1: event({ id: 1 }),
    2: event({ id: 2, sphere_external_id: 'left' }),
    3: event({ sphere_external_id: 'other' }),
  };
  // The search by sphere goes through the listed ids, so the events are brought in by a list.
  // Event 1 then goes by its id, event 2 by its sphere, and 3 stays.
  const held = events(initialEvents, { type: 'SET_EVENTS', entities });
  const left = { type: 'LEAVE_ORG_SUCCESS', meta: { eventsId: [1], spheresExtId: ['left'] } };
  expect(Object.keys(events(held, left).byId)).toEqual(['3']);
});
