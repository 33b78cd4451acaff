import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';
import type { Asked } from '../../store/asked';
import type { Thunk } from '../../store/store';
import { canLoadMore } from '../../tables/entityTable';
import { addMessage, readPosts } from '../posts';
import { setEntities } from '../schemas';
import { selectTruneIdsBySphere } from '../selectors';
import { getUnsentPosts } from './selectors';

export const REFRESH_FLUX = 'REFRESH_FLUX';

/** `total` counts the posts from this page on. */
type FluxPage = { pagination: { total: number }; messages: { id: number }[] };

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
    const newest = lastMessageId ?? Infinity;
    const hasMore = canLoadMore(page.pagination.total, sent.length);
    const oldest = hasMore ? (sent.at(-1) ?? Infinity) : 0;
    // What the feed held between the page's ends before, and the page doesn't, is gone.
    const goneIds = selectTruneIdsBySphere(asked.state, { externalId }).filter(
      (id) => id > oldest && id < newest && !sent.includes(id),
    );
    const { tables, ids } = readPosts(page.messages, asked, getState());
    if (ids.length > 0) {
      setEntities(dispatch, tables);
      dispatch({ type: 'SET_MESSAGES', entities: tables.trunes, ids });
    }
    dispatch({ type: 'INIT_SPHERE_MESSAGES', ids, externalId, goneIds });
    // What was never sent stands in its sphere, also after the tables have gone.
    for (const id of getUnsentPosts(getState(), externalId)) dispatch(addMessage(id, externalId));
    const lastTruneId = sent.at(-1) ?? 0;
    dispatch({
      type: 'SPHERE_LOAD_MORE_TRUNES',
      externalId,
      canLoadMoreTrunes: hasMore && sent.length > 0 && lastTruneId !== lastMessageId,
      lastTruneId,
      ...(!lastMessageId && { firstTruneId: sent[0] ?? 0, refresh }),
      meta: { of: externalId },
    });
  };
}

export const resetFeed = (externalId: string) => ({
  type: 'RESET_SPHERE',
  meta: { of: externalId },
});
