import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';
import { fetchMessage } from '../../spheres/posts/requests';
import { press } from '../../store/press';
import type { Thunk } from '../../store/store';
import type { EventEntity } from '../../tables/events';
import { getEventSelector, readEvent } from './eventRules';

/** An event, and the post that carries it. */
export type AnsweredEvent = { id: number; truneId: number; externalId: string };

const pressOf = (id: number) => `event ${id}`;

function answer(
  choice: 'accept' | 'decline',
  event: AnsweredEvent,
  nbPlaces: number,
): ApiCallAction {
  const { id, truneId, externalId } = event;
  const base = `EVENT_${choice.toUpperCase()}`;
  const reloadPost = fetchMessage(truneId, externalId, undefined, true);
  return {
    url: `/event/${choice}`,
    method: 'POST',
    params: { id, nbPlaces, truneId, externalId },
    types: {
      start: `${base}_START`,
      success: `${base}_COMMIT`,
      error: `${base}_ERROR`,
      noConnection: ['EVENT_ANSWER_NO_CONNECTION', reloadPost],
    },
    meta: {
      press: pressOf(id),
      id,
      nbPlaces,
      callback: reloadPost,
    },
  };
}

/** Books so many places, or as many as are left by now. */
export function accept(event: AnsweredEvent, places = 1): Thunk {
  return (dispatch, getState) => {
    const stored = getEventSelector(getState(), event.id);
    if (!stored) return;
    const { myChoice, hasPlaces, remainingPlaces } = readEvent(stored);
    if (myChoice === 'accept') return;
    const nbPlaces = hasPlaces ? Math.min(places, remainingPlaces) : 1;
    if (nbPlaces > 0) return dispatch(answer('accept', event, nbPlaces));
    return press(pressOf(event.id), () => Promise.reject(new Error('nb-of-places-exceeded')));
  };
}

/** Gives back the places that the user holds. */
export function decline(event: AnsweredEvent): Thunk {
  return (dispatch, getState) => {
    const stored = getEventSelector(getState(), event.id);
    if (!stored) return;
    const { myChoice, myPlaces } = readEvent(stored);
    if (myChoice !== 'decline') return dispatch(answer('decline', event, myPlaces || 0));
  };
}

/** Brings the event as the calendar knows it. After a failure the stored copy stays. */
export const fetchEvent = (id: number): ApiCallAction => ({
  url: '/event/get',
  method: 'GET',
  params: { id },
  types: getDefaultTypes('FETCH_EVENT'),
  meta: { load: `event ${id}`, normalize: (event: EventEntity) => ({ type: 'SET_EVENT', event }) },
});
