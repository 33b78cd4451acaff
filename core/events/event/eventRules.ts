import type { Translate } from '../../i18n/TranslationProvider';
import type { RootState } from '../../store/store';
import { type EventEntity, getBookedPlaces } from '../../tables/events';
import { getEventTimes } from '../../ui/dates';
import { useNow } from '../../ui/hooks/useNow';

export type EventStatus = 'finish' | 'complete';

export const getEventSelector = ({ events }: RootState, id: number): EventEntity | undefined =>
  events.byId[id];

const isOver = ({ timestamp_from: from, timestamp_to: to }: EventEntity) =>
  getStatus(0, 0, to && getEventTimes(from, to)[1]) === 'finish';

/** Whether an event has ended. Whoever asks is drawn again when it does. */
export const useIsOver = (event?: EventEntity) => useNow(() => !!event && isOver(event));

export function getStatus(
  places: number,
  reserved: number,
  endTime?: number,
): EventStatus | undefined {
  if (endTime && Date.now() / 1000 > endTime) return 'finish';
  return places > 0 && reserved === places ? 'complete' : undefined;
}

/** Never below 0, and 0 where nobody books places. */
export const getRemainingPlaces = (event: EventEntity) =>
  Math.max(0, (event.nb_of_places ?? 0) - getBookedPlaces(event));

/** How an event stands for the user, whichever shape it came in. */
export function readEvent(event: EventEntity, hasEnded = isOver(event)) {
  const places = event.nb_of_places ?? 0;
  // An overbooked event is full too.
  const booked = Math.min(places, getBookedPlaces(event));
  const status = hasEnded ? 'finish' : getStatus(places, booked);
  const myChoice = event.answers?.my_choice || undefined;
  return {
    status,
    myChoice,
    /** Not a number while the platform hasn't said. */
    myPlaces: Number.parseInt(String(event.my_places_reserved), 10),
    hasPlaces: places > 0,
    remainingPlaces: getRemainingPlaces(event),
    canAnswer: status === undefined || (status === 'complete' && myChoice === 'accept'),
    hasMeeting: event.visio_type_attached === 1 || event.visio_type_attached === 'BBB',
  };
}

export const getTypeLabel = ({ type }: EventEntity, t: Translate) =>
  t(`event-type-${type}`, { defaults: [{ scope: 'event-type-0' }] });
