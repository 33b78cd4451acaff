/*
 * Serves the events that posts carry: their calendar, paged lists, and the answers people give.
 * Reading a range goes through `eventsWithin`, which gathers the visible posts of one sphere or of
 * an organization's spheres and sorts them. Single events go through `findEvent`, and answering
 * one changes the event in place before the post is announced.
 */
import { type Call, type Routes, refuse } from '../../call.ts';
import { DAY, findPerson, findSphere, now, type Person, world } from '../../world.ts';
import { announce, findVisible, postsOf } from '../feed/posts.ts';
import { shortRecord } from '../profiles.ts';
import { findReadable } from '../spheres.ts';
import { bookedPlaces, calendarEvent, type EventAnswer } from './records.ts';

const EVENTS_PER_PAGE = 20;
const ANSWERS_PER_PAGE = 10;

/**
 * The values come straight from the query, hence the `Number` and `String` conversions. A missing
 * date becomes NaN, fails the comparison and leaves no events.
 */
type Filters = Partial<Record<'startDate' | 'endDate' | 'orgId' | 'sphereExtId', unknown>>;

/**
 * A visible post without an event is refused just like something that doesn't exist.
 */
function findEvent(id: unknown, me: Person) {
  const post = findVisible(id, me);
  return { post, event: post.event ?? refuse('error-doesnt-exist') };
}

/** Those that touch the range, by their start. */
function eventsWithin({ startDate, endDate, orgId, sphereExtId }: Filters, me: Person) {
  // `orgId` wins over `sphereExtId` and keeps to the spheres the person is a member of.
  const spheres = orgId
    ? world.spheres.filter(
        ({ org, members }) => org === Number(orgId) && members.includes(me.login),
      )
    : [findReadable(String(sphereExtId), me)];
  // An event that began before the range stays in if it ends on or after `startDate`. Equal starts
  // are ordered by post id, which keeps the paging steady.
  return spheres
    .flatMap(({ external_id }) => postsOf(external_id, me))
    .flatMap((post) => (post.event ? [{ post, event: post.event }] : []))
    .filter(({ event }) => event.from <= Number(endDate) && event.to >= Number(startDate))
    .sort((a, b) => a.event.from - b.event.from || a.post.id - b.post.id);
}

/** `total` counts from this page on. */
function eventsPage(filters: Filters, me: Person, lastId?: unknown) {
  const all = eventsWithin(filters, me);
  // Without a known `lastId`, `findIndex` gives -1 and the slice starts at 0. With 45 events the
  // totals run 45, 25, 5.
  const rest = all.slice(all.findIndex(({ post }) => post.id === Number(lastId)) + 1);
  const events = rest
    .slice(0, EVENTS_PER_PAGE)
    .map(({ post, event }) => calendarEvent(post, event, me));
  return { events, pagination: { total: rest.length, lastId: events.at(-1)?.id } };
}

function daysWithEvents(filters: Filters, me: Person) {
  const dates = eventsWithin(filters, me).flatMap(({ event }) => {
    // Clamped to the range, so a long event adds no dates outside it.
    const first = Math.max(event.from, Number(filters.startDate));
    const last = Math.min(event.to, Number(filters.endDate));
    const between = Array.from(
      { length: Math.ceil((last - first) / DAY) },
      (_, i) => first + i * DAY,
    );
    // Steps of one day from the start, then the end itself: two and a half days give 0, 1, 2 and
    // 2.5. These are moments and not calendar days, so the `Set` merges only identical ones.
    return [...between, last];
  });
  return [...new Set(dates)].map((date) => ({ date }));
}

const answerWith =
  (type: EventAnswer['type']) =>
  ({ me, body }: Call) => {
    const { id, nbPlaces } = body as { id: number; nbPlaces: number };
    const { post, event } = findEvent(id, me);
    const places = type === 'ACCEPT' ? nbPlaces : 0;
    // The person's earlier answer is set aside first, so changing from 2 places to 3 doesn't count
    // the old 2 against them.
    const others = event.answers.filter(({ login }) => login !== me.login);
    // Zero places means no limit. With 10 places and 8 booked by others, 2 are left and asking for
    // 3 is refused.
    const left =
      (event.places || Number.POSITIVE_INFINITY) - bookedPlaces({ ...event, answers: others });
    // The `places > 0` test lets a decline through even if the event is overbooked.
    if (places > 0 && places > left) refuse('nb-of-places-exceeded');
    // Added at the end, so the list runs from the oldest answer to the latest.
    event.answers = [...others, { login: me.login, type, places, time: now() }];
    announce('updateTrune', post);
  };

export const eventRoutes: Routes = {
  'POST /event/accept': answerWith('ACCEPT'),
  'POST /event/decline': answerWith('DECLINE'),

  'GET /event/get': ({ me, query }) => {
    const { post, event } = findEvent(query.id, me);
    return calendarEvent(post, event, me);
  },

  'GET /event/list': ({ me, query }) => eventsPage(query.filters as Filters, me, query.lastId),

  'GET /event/calendar': ({ me, query }) => {
    const {
      start_date: startDate,
      end_date: endDate,
      org_id: orgId,
      sphere_ext_id: sphereExtId,
    } = query;
    const filters = { startDate, endDate, orgId, sphereExtId };
    // Carries the first page of events along with the dates, as no `lastId` is passed.
    return { calendar: daysWithEvents(filters, me), ...eventsPage(filters, me) };
  },

  'GET /event/answers': ({ me, query }) => {
    const { post, event } = findEvent(query.id, me);
    // `filter` makes a new array, so `reverse` puts the latest first without disturbing the stored
    // order.
    const all = event.answers.filter(({ type }) => type === query.type).reverse();
    const start = (Number(query.page ?? 1) - 1) * ANSWERS_PER_PAGE;
    const answers = all
      .slice(start, start + ANSWERS_PER_PAGE)
      .map(({ login, type, places, time }) => ({
        type,
        place: event.places ? places : 0,
        timestamp: time,
        person: {
          ...shortRecord(findPerson(login)),
          sphere_admin: findSphere(post.sphere).admins.includes(login),
        },
      }));
    return { answers, pagination: { total: all.length } };
  },
};
