import { normalize } from 'normalizr';
import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';
import { events as eventSchema } from '../../spheres/posts/schemas';
import type { RootState, Thunk } from '../../store/store';
import { type AgendaPagination, type CalendarDay, initialCalendars } from '../../tables/calendars';
import { canLoadMore } from '../../tables/entityTable';
import type { EventEntity } from '../../tables/events';
import { type DateRange, getCalendarRange, getDayRange, getMonthRange } from '../../ui/dates';

/** Whose calendar it is. It may be open in two stacks, each on its own month: `place` is its route's key. */
export type CalendarOwner = { place: string } & (
  | { sphereExtId: string; orgId?: undefined }
  | { orgId: number | string; sphereExtId?: undefined }
);

export type Month = { month: number; year: number };

type EventsPage = { events: EventEntity[]; pagination?: AgendaPagination };

const keyOf = ({ place, sphereExtId, orgId }: CalendarOwner) => `${place} ${sphereExtId ?? orgId}`;

/** A month and its pages share a name: a page of the month before then comes too late. */
export const monthLoad = (owner: CalendarOwner) => `calendar ${keyOf(owner)}`;
export const dayLoad = (owner: CalendarOwner) => `calendar day ${keyOf(owner)}`;

export const getCalendarSelector = ({ calendars }: RootState, owner: CalendarOwner) =>
  calendars[keyOf(owner)] ?? initialCalendars;

export const resetCalendar = (owner: CalendarOwner) => ({
  type: 'RESET_CALENDAR',
  meta: { of: keyOf(owner) },
});

/** Stores events, each with its sphere, and lists them in the agenda. */
function normalizeEvents(
  owner: CalendarOwner,
  events: EventEntity[],
  pagination?: AgendaPagination,
): Thunk {
  return (dispatch) => {
    const { sphereExtId } = owner;
    const placed = sphereExtId
      ? events.map((event) => ({ sphere_external_id: sphereExtId, ...event }))
      : events;
    const eventIds = events.map(({ id }) => id);
    const { events: entities = {} } = normalize(placed, [eventSchema]).entities;
    dispatch({ type: 'SET_EVENTS', entities, ids: eventIds });
    dispatch({ type: 'LOAD_EVENTS', eventIds, pagination, meta: { of: keyOf(owner) } });
  };
}

/** The days of a month that hold events, and the first page of these. */
export function getCalendar(owner: CalendarOwner, { month, year }: Month): ApiCallAction {
  const { startDate, endDate } = getMonthRange(month, year);
  const updateCalendar =
    ({ calendar, events, pagination }: EventsPage & { calendar: CalendarDay[] }): Thunk =>
    (dispatch) => {
      dispatch({ type: 'SET_CALENDAR', calendar, month: startDate, meta: { of: keyOf(owner) } });
      dispatch(normalizeEvents(owner, events, pagination));
    };
  return {
    url: '/event/calendar',
    method: 'GET',
    params: {
      timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
      start_date: startDate,
      end_date: endDate,
      org_id: owner.orgId,
      sphere_ext_id: owner.sphereExtId,
    },
    types: getDefaultTypes('FETCH_CALENDAR'),
    meta: {
      load: monthLoad(owner),
      of: keyOf(owner),
      loadingAction: 'FETCH_CALENDAR',
      normalize: updateCalendar,
    },
  };
}

const list = (
  { orgId, sphereExtId }: CalendarOwner,
  range: DateRange,
  lastId?: number,
): ApiCallAction => ({
  url: '/event/list',
  method: 'GET',
  params: { lastId, filters: { ...range, orgId, sphereExtId } },
  types: getDefaultTypes('LIST_EVENTS'),
});

/** The month's next page, if it has one and none is on its way. */
export function listMore(owner: CalendarOwner, { month, year }: Month): Thunk {
  return (dispatch, getState) => {
    const { loadMore, pagination } = getCalendarSelector(getState(), owner).agenda;
    if (!loadMore || getState().loads[monthLoad(owner)] === 'running') return;
    dispatch({
      ...list(owner, getCalendarRange(month, year), pagination?.lastId),
      meta: {
        load: monthLoad(owner),
        normalize: ({ events, pagination = { total: 0 } }: EventsPage) =>
          normalizeEvents(owner, events, pagination),
      },
    });
  };
}

/** All events of one day, page after page. The month's paging stays where it is. */
export function listDay(owner: CalendarOwner, day: string, lastId?: number): ApiCallAction {
  const addEvents =
    ({ events, pagination }: EventsPage): Thunk =>
    (dispatch) => {
      dispatch(normalizeEvents(owner, events));
      const goesOn = events.length > 0 && pagination?.lastId && pagination.lastId !== lastId;
      if (goesOn && canLoadMore(pagination.total, events.length)) {
        dispatch(listDay(owner, day, pagination.lastId));
      }
    };
  return {
    ...list(owner, getDayRange(Number(day) * 1000), lastId),
    meta: { load: dayLoad(owner), normalize: addEvents },
  };
}
