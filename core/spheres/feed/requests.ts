import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';
import type { Asked } from '../../store/asked';
import type { RootState } from '../../store/rootReducer';
import type { Thunk } from '../../store/store';
import { canLoadMore } from '../../tables/entityTable';
import { type DatedPost, findGone } from '../../tables/spheres';
import { isUnsent } from '../../tables/unsentWrites';
import { addMessage, readPosts } from '../posts/requests';
import { setEntities } from '../posts/schemas';
import { selectTruneIdsBySphere } from '../selectors';
import { getUnsentPosts } from './selectors';

export const REFRESH_FLUX = 'REFRESH_FLUX';

/** `total` counts the posts from this page on. */
type FluxPage = { pagination: { total: number }; messages: DatedPost[] };

/** All pages of a feed load under one name: a first page takes the place of an older one on its way. */
export const feedLoad = (externalId: string) => `feed ${externalId}`;

/** Asks for the newest posts, or for those after `last_message_id`. */
export function fetchFlux(
  params: { last_message_id?: number },
  externalId: string,
  refresh = false,
): ApiCallAction {
  const lastMessageId = params.last_message_id;
  return {
    url: apiPath`/v1.1/spheres/${externalId}/flux`,
    method: 'GET',
    params,
    types: {
      ...getDefaultTypes('FETCH_FLUX'),
      refresh: REFRESH_FLUX,
      noConnection: 'TRUNE_NO_CONNECTION',
    },
    meta: {
      refresh,
      externalId,
      lastMessageId,
      load: feedLoad(externalId),
      loadingAction: 'FETCH_FLUX',
      errorAction: `FETCH_FLUX_${externalId}`,
      normalize: storePage,
    },
  };
}

type Meta = { externalId: string; lastMessageId?: number; refresh: boolean; asked: Asked };

function storePage(page: FluxPage, { externalId, lastMessageId, refresh, asked }: Meta): Thunk {
  return (dispatch, getState) => {
    const sent = page.messages.map(({ id }) => id);
    const hasMore = canLoadMore(page.pagination.total, sent.length);
    const last = page.messages.at(-1);
    const behind = selectBehind(asked.state, externalId, lastMessageId);
    const timeOf = (id: number) => asked.state.trunes.byId[id]?.timestamp;
    const goneIds = findGone(behind, page.messages, hasMore, timeOf);
    const wasBehind = new Set(behind);
    const ahead = selectTruneIdsBySphere(getState(), { externalId }).filter(
      (id) => !wasBehind.has(id),
    );
    const { tables, ids } = readPosts(page.messages, asked, getState());
    if (ids.length > 0) {
      setEntities(dispatch, tables);
      dispatch({ type: 'SET_MESSAGES', entities: tables.trunes, ids });
    }
    dispatch({ type: 'INIT_SPHERE_MESSAGES', ids, externalId, ahead, goneIds });
    // What was never sent stands in its sphere, also after the tables have gone.
    for (const id of getUnsentPosts(getState(), externalId)) dispatch(addMessage(id, externalId));
    dispatch({
      type: 'SPHERE_LOAD_MORE_TRUNES',
      externalId,
      canLoadMoreTrunes: hasMore && !!last && last.id !== lastMessageId,
      page: sent,
      lastTruneId: last?.id ?? 0,
      lastMessageId,
      refresh,
      meta: { of: externalId },
    });
  };
}

/** What a feed holds behind that post. Where it is gone, its id tells its place; without one, all is behind. */
function selectBehind(state: RootState, externalId: string, anchor = Infinity): number[] {
  const feed = selectTruneIdsBySphere(state, { externalId });
  const place = feed.includes(anchor)
    ? feed.indexOf(anchor)
    : feed.findLastIndex((id) => id > anchor);
  return feed.slice(place + 1).filter((id) => !isUnsent(id));
}

/** The pages loaded may be out of date: they are asked for again, down to the reader's place in the feed. */
export const resetFeed = (externalId: string, place?: number) => ({
  type: 'RESET_SPHERE',
  place,
  meta: { of: externalId },
});
