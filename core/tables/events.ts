import {
  changeRecords,
  createTable,
  dropRecords,
  type EntityTable,
  type LeaveOrgAction,
  mergeRecords,
  patch,
} from './entityTable';

/** The feed sends `details` and `total`, the calendar the other fields. */
export type EventAnswersSummary = {
  details?: { ACCEPT: number; DECLINE: number };
  total?: number;
  accept?: number;
  decline?: number;
  my_choice?: 'accept' | 'decline' | '' | null;
};

export type MyEventAnswer = { type: 'ACCEPT' | 'DECLINE'; nb_places?: number };

/** The feed and the calendar send events in two shapes; one record holds both. */
export type EventEntity = {
  id: number;
  name: string;
  type?: number | string;
  timestamp_from: number;
  timestamp_to: number;
  place?: string;
  place_to?: string;
  placeTo?: string;
  trune_id?: number | string;
  sphere_external_id?: string;
  visio_type_attached?: number | string;
  nb_of_places?: number | null;
  nb_of_places_reserved?: number;
  places_reserved?: number;
  my_places_reserved?: number | string;
  /** An empty list while the user has not answered. */
  my_answer?: MyEventAnswer | [];
  answers?: EventAnswersSummary;
  /** Loading while an answer of the user is on its way. */
  state?: { isLoading: boolean };
};

export type EventsState = EntityTable<EventEntity>;

type OfEvent = { meta: { id: number } };
type Answered = { meta: { id: number; nbPlaces?: number } };

export type EventsActions = {
  SET_EVENTS: { entities: Record<string, EventEntity> };
  SET_EVENT: { event: EventEntity };
  EVENT_ACCEPT_START: OfEvent;
  EVENT_ACCEPT_COMMIT: Answered;
  EVENT_ACCEPT_ERROR: OfEvent;
  EVENT_DECLINE_START: OfEvent;
  EVENT_DECLINE_COMMIT: Answered;
  EVENT_DECLINE_ERROR: OfEvent;
  EVENT_ANSWER_NO_CONNECTION: OfEvent;
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  POSTS_PRUNED: { eventsId: number[] };
  'persist/REHYDRATE': object;
};

export const initialEvents: EventsState = { byId: {}, allIds: [] };

const idle = { isLoading: false };

const started = (table: EventsState, { meta }: OfEvent) =>
  setFields(table, meta.id, { state: { isLoading: true } });
const failed = (table: EventsState, { meta }: OfEvent) =>
  setFields(table, meta.id, { state: idle });

export const events = createTable<EventsState, EventsActions>(initialEvents, {
  SET_EVENTS: (table, { entities }) =>
    mergeRecords(table, entities, Number, merge, (copy) => merge(copy, copy)),
  SET_EVENT: (table, { event }) =>
    event?.id ? setFields(table, event.id, merge(table.byId[event.id] ?? event, event)) : table,
  EVENT_ACCEPT_START: started,
  EVENT_ACCEPT_COMMIT: (table, { meta }) =>
    setFields(table, meta.id, changeToAccept(table.byId[meta.id], meta.nbPlaces)),
  EVENT_ACCEPT_ERROR: failed,
  EVENT_DECLINE_START: started,
  EVENT_DECLINE_COMMIT: (table, { meta }) =>
    setFields(table, meta.id, changeToDecline(table.byId[meta.id], meta.nbPlaces)),
  EVENT_DECLINE_ERROR: failed,
  EVENT_ANSWER_NO_CONNECTION: failed,
  // What only a calendar has brought hangs on no post.
  LEAVE_ORG_SUCCESS: (table, { meta: { eventsId = [], spheresExtId = [] } }) =>
    dropRecords(table, [
      ...eventsId,
      ...table.allIds.filter((id) =>
        spheresExtId.includes(table.byId[id]?.sphere_external_id ?? ''),
      ),
    ]),
  POSTS_PRUNED: (table, { eventsId }) => dropRecords(table, eventsId),
  'persist/REHYDRATE': (table) =>
    changeRecords(table, Object.keys(table.byId).map(Number), (event) =>
      event.state?.isLoading ? patch(event, { state: idle }) : event,
    ),
});

/** An event may be answered or opened before a list has brought it; it is not listed then. */
function setFields(table: EventsState, id: number, changes: Partial<EventEntity>): EventsState {
  const event = patch(table.byId[id] ?? ({} as EventEntity), changes);
  return event === table.byId[id] ? table : { ...table, byId: { ...table.byId, [id]: event } };
}

/** Whichever shape a copy has, the user's answer, the booked total and the destination are written in both. */
function merge(stored: EventEntity, copy: EventEntity): EventEntity {
  const { my_answer, my_places_reserved = stored.my_places_reserved } = copy;
  const booked = copy.nb_of_places_reserved ?? copy.places_reserved;
  const answers = { ...stored.answers, ...copy.answers };
  let mine: Partial<EventEntity> = {};
  if (my_answer !== undefined) {
    const { type, nb_places = 0 } = (my_answer ?? {}) as Partial<MyEventAnswer>;
    const choice = type && (type === 'ACCEPT' ? 'accept' : 'decline');
    mine = setMyAnswer(answers, choice, choice === 'accept' ? nb_places : 0);
  } else if (copy.answers?.my_choice !== undefined) {
    mine = { my_answer: toMyAnswer(copy.answers.my_choice, Number(my_places_reserved ?? 0)) };
  }
  return patch(stored, {
    ...copy,
    answers,
    ...mine,
    ...(booked !== undefined && setBooked(booked)),
    // The calendar may leave out a destination that was removed.
    ...(copy.place !== undefined && setDestination(copy.place_to ?? copy.placeTo ?? '')),
  });
}

/** The bookkeeping of an accepted answer, until the platform's own counts arrive. */
function changeToAccept(event: Partial<EventEntity> = {}, places = 0): Partial<EventEntity> {
  const { answers } = event;
  // A live update has overtaken the answer: its counts hold it already.
  if (answers?.my_choice === 'accept') return { state: idle };
  const changedMind = answers?.my_choice === 'decline';
  return {
    ...setMyAnswer(count(answers, places, changedMind ? -1 : 0), 'accept', places),
    ...setBooked(getBookedPlaces(event) + places),
    state: idle,
  };
}

function changeToDecline(event: Partial<EventEntity> = {}, places = 0): Partial<EventEntity> {
  const { answers, my_places_reserved = 0 } = event;
  if (answers?.my_choice === 'decline') return { state: idle };
  return {
    ...setMyAnswer(count(answers, -Number(my_places_reserved), 1), 'decline', 0),
    ...setBooked(getBookedPlaces(event) - places),
    state: idle,
  };
}

/** Only the calendar's counts follow: they count places, the feed's count people. */
function count(answers: EventAnswersSummary | undefined, accepted: number, declined: number) {
  const { accept, decline } = answers ?? {};
  return {
    ...answers,
    ...(accept !== undefined && { accept: accept + accepted }),
    ...(decline !== undefined && { decline: decline + declined }),
  };
}

type Choice = EventAnswersSummary['my_choice'];

const toMyAnswer = (choice: Choice, nb_places: number): MyEventAnswer | [] =>
  choice ? { type: choice === 'accept' ? 'ACCEPT' : 'DECLINE', nb_places } : [];

const setMyAnswer = (answers: EventAnswersSummary, choice: Choice, places: number) => ({
  answers: { ...answers, my_choice: choice ?? '' } satisfies EventAnswersSummary,
  my_answer: toMyAnswer(choice, places),
  my_places_reserved: places,
});

export const getBookedPlaces = (event: Partial<EventEntity>) =>
  event.nb_of_places_reserved ?? event.places_reserved ?? 0;

const setBooked = (places: number) => ({ nb_of_places_reserved: places, places_reserved: places });

const setDestination = (place: string) => ({ place_to: place, placeTo: place });
