import { appendNew, canLoadMore, createTable, patch } from './entityTable';

/** A day that holds at least one event. */
export type CalendarDay = { date: number; [sentByPlatform: string]: unknown };

export type Agenda = {
  events?: number[];
  pagination?: { total: number; [sentByPlatform: string]: unknown };
  loadMore?: boolean;
};

/** The calendar of the organization or sphere on screen. */
export type CalendarsState = { calendar: CalendarDay[]; agenda: Agenda; loadingEvents: boolean };

export type CalendarsActions = {
  SET_CALENDAR: { calendar: CalendarDay[] };
  LOAD_EVENTS: { eventIds: number[]; pagination: { total: number } };
  LIST_EVENTS_START: object;
  LIST_EVENTS_SUCCESS: object;
  LIST_EVENTS_ERROR: object;
  SET_LOAD_MORE_FALSE: object;
  RESET_CALENDAR: object;
};

export const initialCalendars: CalendarsState = { calendar: [], agenda: {}, loadingEvents: false };

const listed = (state: CalendarsState) => patch(state, { loadingEvents: false });

export const calendars = createTable<CalendarsState, CalendarsActions>(
  initialCalendars,
  {
    SET_CALENDAR: (state, { calendar }) =>
      patch(state, { calendar: [...state.calendar, ...calendar] }),
    LOAD_EVENTS: (state, { eventIds, pagination }) =>
      patch(state, {
        agenda: {
          events: mergeEvents(state.agenda.events, eventIds),
          pagination,
          loadMore: canLoadMore(pagination.total, eventIds.length),
        },
      }),
    LIST_EVENTS_START: (state) => patch(state, { loadingEvents: true }),
    LIST_EVENTS_SUCCESS: listed,
    LIST_EVENTS_ERROR: listed,
    SET_LOAD_MORE_FALSE: (state) => patch(state, { agenda: { ...state.agenda, loadMore: false } }),
    RESET_CALENDAR: () => initialCalendars,
  },
  { loadingEvents: false },
);

export const mergeEvents = (held: number[] = [], incoming: number[] = []) =>
  appendNew(held, incoming, (id) => id);
