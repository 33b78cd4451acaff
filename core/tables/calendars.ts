import { appendNew, canLoadMore, createTable, patch } from './entityTable';

/** A day that holds at least one event. */
export type CalendarDay = { date: number };

/** `lastId` is what the next page is asked with. */
export type AgendaPagination = { total: number; lastId?: number };

export type Agenda = {
  events: number[];
  /** The first second of the month that is being paged, once its first page has come. */
  month?: string;
  pagination?: AgendaPagination;
  /** The last event of the month's pages so far. `lastId` may be counted by something else. */
  lastPaged?: number;
  loadMore: boolean;
};

/** The calendar of one organization or sphere, while it is open. */
export type CalendarsState = { calendar: CalendarDay[]; agenda: Agenda };

export type CalendarsActions = {
  FETCH_CALENDAR_START: object;
  SET_CALENDAR: { calendar: CalendarDay[]; month: string };
  /** A day's events come without `pagination`: the month goes on where it stood. */
  LOAD_EVENTS: { eventIds: number[]; pagination?: AgendaPagination };
  RESET_CALENDAR: object;
};

export const initialCalendars: CalendarsState = {
  calendar: [],
  agenda: { events: [], loadMore: false },
};

export const calendars = createTable<CalendarsState, CalendarsActions>(initialCalendars, {
  FETCH_CALENDAR_START: (state) =>
    patch(state, { agenda: { events: state.agenda.events, loadMore: false } }),
  SET_CALENDAR: (state, { calendar, month }) => ({
    calendar: appendNew(state.calendar, calendar, ({ date }) => date),
    agenda: { ...state.agenda, month },
  }),
  LOAD_EVENTS: (state, { eventIds, pagination }) => ({
    ...state,
    agenda: patch(state.agenda, {
      events: mergeEvents(state.agenda.events, eventIds),
      ...(pagination && {
        pagination,
        lastPaged: eventIds.at(-1),
        loadMore: hasMore(state.agenda, eventIds, pagination),
      }),
    }),
  }),
  RESET_CALENDAR: () => initialCalendars,
});

const mergeEvents = (held: number[], incoming: number[]) => appendNew(held, incoming, (id) => id);

/** Known events don't end the paging, a selected day may have brought them: a cursor that stays does. */
const hasMore = (agenda: Agenda, page: number[], { total, lastId }: AgendaPagination) =>
  page.length > 0 && lastId !== agenda.pagination?.lastId && canLoadMore(total, page.length);
