import type { ApiErrorBody } from '../api/errors';
import {
  changeRecords,
  createTable,
  dropWithOrg,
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

/** An answer of the user that is on its way, and the word of its last refusal. */
export type EventRequestState = { isLoading: boolean; error: string | null };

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
  my_nb_of_places_reserved?: number;
  my_places_reserved?: number | string;
  /** An empty list while the user has not answered. */
  my_answer?: MyEventAnswer | [];
  answers?: EventAnswersSummary;
  logins_accept?: string[];
  logins_decline?: string[];
  color_theme?: { hexa?: string };
  state?: EventRequestState;
};

export type EventsState = EntityTable<EventEntity>;

type Started = { meta: { id: number } };
type Answered = { meta: { id: number; login: string; nbPlaces?: number } };
type Refused = { payload: ApiErrorBody; meta: { id: number } };

export type EventsActions = {
  SET_EVENTS: { entities: Record<string, EventEntity> };
  SET_EVENT: { event: EventEntity };
  EVENT_ACCEPT_START: Started;
  EVENT_ACCEPT_COMMIT: Answered;
  EVENT_ACCEPT_ERROR: Refused;
  EVENT_DECLINE_START: Started;
  EVENT_DECLINE_COMMIT: Answered;
  EVENT_DECLINE_ERROR: Refused;
  EVENT_ANSWER_NO_CONNECTION: Started;
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  'persist/REHYDRATE': object;
};

export const initialEvents: EventsState = { byId: {}, allIds: [] };

const idle: EventRequestState = { isLoading: false, error: null };

const started = (table: EventsState, { meta }: Started) =>
  setFields(table, meta.id, { state: { isLoading: true, error: null } });
const refused = (table: EventsState, { payload, meta }: Refused) =>
  setFields(table, meta.id, { state: { isLoading: false, error: payload.message } });

export const events = createTable<EventsState, EventsActions>(initialEvents, {
  SET_EVENTS: (table, { entities }) =>
    mergeRecords(table, entities, Number, merge, (copy) => merge(copy, copy)),
  SET_EVENT: (table, { event }) =>
    event?.id
      ? setFields(table, event.id, { state: idle, ...merge(table.byId[event.id] ?? event, event) })
      : table,
  EVENT_ACCEPT_START: started,
  EVENT_ACCEPT_COMMIT: (table, { meta }) =>
    setFields(table, meta.id, changeToAccept(table.byId[meta.id], meta.login, meta.nbPlaces)),
  EVENT_ACCEPT_ERROR: refused,
  EVENT_DECLINE_START: started,
  EVENT_DECLINE_COMMIT: (table, { meta }) =>
    setFields(table, meta.id, changeToDecline(table.byId[meta.id], meta.login, meta.nbPlaces)),
  EVENT_DECLINE_ERROR: refused,
  EVENT_ANSWER_NO_CONNECTION: (table, { meta }) => setFields(table, meta.id, { state: idle }),
  LEAVE_ORG_SUCCESS: dropWithOrg('eventsId'),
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

/** Whichever shape a copy has, the user's answer and the booked total are written in both. */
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
  });
}

/** The bookkeeping of an accepted answer, until the platform's own counts arrive. */
function changeToAccept(
  event: Partial<EventEntity> = {},
  login: string,
  places = 0,
): Partial<EventEntity> {
  const { answers, logins_accept = [], logins_decline = [] } = event;
  // A live update has overtaken the answer: its counts hold it already.
  if (answers?.my_choice === 'accept') return { state: idle };
  const changedMind = answers?.my_choice === 'decline';
  return {
    logins_accept: [...logins_accept, login],
    logins_decline: logins_decline.filter((other) => other !== login),
    ...setMyAnswer(count(answers, places, changedMind ? -1 : 0), 'accept', places),
    ...setBooked(getBookedPlaces(event) + places),
    state: idle,
  };
}

function changeToDecline(
  event: Partial<EventEntity> = {},
  login: string,
  places = 0,
): Partial<EventEntity> {
  const { answers, logins_accept = [], logins_decline = [], my_places_reserved = 0 } = event;
  if (answers?.my_choice === 'decline') return { state: idle };
  return {
    logins_decline: [...logins_decline, login],
    logins_accept: logins_accept.filter((other) => other !== login),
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
  my_nb_of_places_reserved: places,
  my_places_reserved: places,
});

export const getBookedPlaces = (event: Partial<EventEntity>) =>
  event.nb_of_places_reserved ?? event.places_reserved ?? 0;

const setBooked = (places: number) => ({ nb_of_places_reserved: places, places_reserved: places });
