import { type EventEntity, type EventsState, events, initialEvents } from './events';

const event = (changes: Partial<EventEntity> = {}): EventEntity => ({
  id: 3,
  name: 'Picnic',
  timestamp_from: 1000,
  timestamp_to: 2000,
  logins_accept: ['bob'],
  logins_decline: ['ann', 'cid'],
  ...changes,
});
const holding = (changes: Partial<EventEntity> = {}): EventsState => ({
  byId: { 3: event(changes) },
  allIds: [3],
});
const idle = { isLoading: false, error: null };
const meta = { id: 3, login: 'ann', nbPlaces: 2 };
const accept = { type: 'EVENT_ACCEPT_COMMIT', meta };
const places = (all: number, mine: number) => ({
  nb_of_places_reserved: all,
  places_reserved: all,
  my_nb_of_places_reserved: mine,
  my_places_reserved: mine,
});

test('places and answers follow the user at once, there and back', () => {
  const before = { places_reserved: 3, answers: { accept: 3, decline: 1, my_choice: 'decline' } };
  const accepted = events(holding(before as Partial<EventEntity>), accept);
  expect(accepted.byId[3]).toEqual(
    event({
      ...places(5, 2),
      answers: { accept: 5, decline: 0, my_choice: 'accept' },
      logins_accept: ['bob', 'ann'],
      logins_decline: ['cid'],
      state: idle,
    }),
  );
  const declined = events(accepted, { type: 'EVENT_DECLINE_COMMIT', meta });
  expect(declined.byId[3]).toEqual(
    event({
      ...places(3, 0),
      answers: { accept: 3, decline: 1, my_choice: 'decline' },
      logins_accept: ['bob'],
      logins_decline: ['cid', 'ann'],
      state: idle,
    }),
  );
});

test('counts that the platform never sent start at 0, and empty answers stay empty', () => {
  const { answers, ...counted } = events(holding({ answers: {} }), accept).byId[3] ?? {};
  expect(counted).toMatchObject(places(2, 2));
  expect(answers).toEqual({});
});

test.each([
  [{ type: 'EVENT_ACCEPT_ERROR', payload: { code: 1, message: 'event-full' }, meta }, 'event-full'],
  [{ type: 'EVENT_ANSWER_NO_CONNECTION', meta }, null],
  [{ type: 'persist/REHYDRATE' }, null],
])('an answer ends with %j', (action, error) => {
  const asked = events(holding(), { type: 'EVENT_ACCEPT_START', meta });
  expect(asked.byId[3]?.state).toEqual({ isLoading: true, error: null });
  expect(events(asked, action).byId[3]?.state).toEqual({ isLoading: false, error });
});

test('an event opened by itself is listed only once a list brings it', () => {
  const opened = events(initialEvents, { type: 'SET_EVENT', event: event() });
  expect(opened).toEqual({ byId: { 3: event({ state: idle }) }, allIds: [] });
  const listed = events(opened, { type: 'SET_EVENTS', entities: { 3: event() } });
  expect(listed).toEqual(holding());
});
