import { apiPath } from '../../api/apiPath';
import { getDefaultTypes } from '../../api/requestActions';
import type { Thunk } from '../../store/store';
import { canLoadMore } from '../../tables/entityTable';
import { readPosts } from '../posts';
import { setEntities } from '../schemas';
import { selectTruneIdsBySphere } from '../selectors';
import { getAnchor } from './selectors';

export const REFRESH_FLUX = 'REFRESH_FLUX';

/** `total` counts the posts from this page on. */
type FluxPage = { pagination: { total: number }; messages: unknown[] };

/** All pages of a feed load under one name: a first page takes the place of an older one on its way. */
export const feedLoad = (externalId: string) => `feed ${externalId}`;

/** Asks for the newest posts, or for those after `last_message_id`. */
export function fetchFlux(
  params: { last_message_id?: number },
  externalId: string,
  refresh = false,
): Thunk {
  return (dispatch, getState) => {
    const lastMessageId = params.last_message_id;
    const listed = selectTruneIdsBySphere(getState(), { externalId });
    dispatch({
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
        normalize: (page: FluxPage) =>
          storePage(page, { externalId, lastMessageId, refresh, listed }),
      },
    });
  };
}

type Asked = {
  externalId: string;
  lastMessageId?: number;
  refresh: boolean;
  /** The feed when the page was asked for: what came or left since then is newer than the page. */
  listed: number[];
};

function storePage(page: FluxPage, { externalId, lastMessageId, refresh, listed }: Asked): Thunk {
  return (dispatch, getState) => {
    const { tables, ids } = readPosts(page.messages, getState());
    const lastTruneId = ids.at(-1) ?? 0;
    const hasMore = canLoadMore(page.pagination.total, ids.length);
    const oldest = hasMore ? (ids.at(-1) ?? Infinity) : 0;
    const feed = selectTruneIdsBySphere(getState(), { externalId });
    const isLacking = (id: number) =>
      id > oldest && id < (lastMessageId ?? Infinity) && !ids.includes(id);
    const leftMeanwhile = ids.filter((id) => listed.includes(id) && !feed.includes(id));
    if (ids.length > 0) {
      setEntities(dispatch, tables);
      dispatch({ type: 'SET_MESSAGES', entities: tables.trunes, ids });
    }
    const lastLive = feed.findLast((id) => id > (ids[0] ?? 0) && !listed.includes(id));
    dispatch({
      type: 'INIT_SPHERE_MESSAGES',
      ids,
      externalId,
      lastMessageId: lastMessageId ? getAnchor(feed, lastMessageId) : lastLive,
      goneIds: [...listed.filter(isLacking), ...leftMeanwhile],
    });
    dispatch({
      type: 'SPHERE_LOAD_MORE_TRUNES',
      externalId,
      canLoadMoreTrunes: hasMore && ids.length > 0 && lastTruneId !== lastMessageId,
      lastTruneId,
      ...(!lastMessageId && { firstTruneId: ids[0] ?? 0, refresh }),
      meta: { of: externalId },
    });
  };
}

export const resetFeed = (externalId: string) => ({
  type: 'RESET_SPHERE',
  meta: { of: externalId },
});
