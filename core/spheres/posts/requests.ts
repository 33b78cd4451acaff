import { apiPath } from '../../api/apiPath';
import type { ApiCallAction } from '../../api/requestActions';
import type { Asked } from '../../store/asked';
import { isBeingSent, OFFLINE_CREATE, OFFLINE_DELETE, takeTemporaryId } from '../../store/outbox';
import type { RootState } from '../../store/rootReducer';
import type { Thunk } from '../../store/store';
import type { TruneEntity } from '../../tables/trunes';
import { isUnsent, type WrittenBody } from '../../tables/unsentWrites';
import { countWaitingPosts } from '../feed/selectors';
import { selectTruneIdsBySphere } from '../selectors';
import { normalizePosts, setEntities } from './schemas';
import { bringUpToDate, isGone } from './upToDate';
import { withoutLoss } from './withoutLoss';
import { type PostAction, writeEffect, writtenRecord } from './writing';

type LivePost = { truneId?: number; externalId?: string; owner?: string };

/** Read here or at the platform. */
export const isMarkRead = ({ not_read, isMarkRead: isRead }: TruneEntity) =>
  !not_read || isRead === true;

/** How many of its sphere's news a post holds: itself and its comments. */
const countUnread = (post: TruneEntity | undefined) =>
  post ? Number(!isMarkRead(post)) + (post.children?.nbNotRead ?? 0) : 0;

/** Puts a post into its sphere's feed: behind those, or at its head. */
export const addMessage = (id: number, externalId: string, ahead?: number[]) => ({
  type: 'SPHERE_ADD_MESSAGE',
  id,
  externalId,
  ahead,
});

/** What stands above a post by its time. Its id says less: it may be published long after it was written. */
function selectNewer(state: RootState, id: number, externalId: string): number[] {
  const feed = selectTruneIdsBySphere(state, { externalId });
  const timeOf = (held: number) => state.trunes.byId[held]?.timestamp;
  const time = timeOf(id) ?? Infinity;
  const place = feed.findIndex((held) => {
    const heldTime = timeOf(held) ?? 0;
    return !isUnsent(held) && (heldTime < time || (heldTime === time && held < id));
  });
  return place < 0 ? feed : feed.slice(0, place);
}

/** Shows the post at once and leaves its sending to the outbox. */
export function write(body: WrittenBody): Thunk {
  return (dispatch, getState) => {
    const state = getState();
    const id = takeTemporaryId(state);
    const trune: TruneEntity = {
      ...writtenRecord(id, body, state),
      children: { count: 0, nbNotRead: 0 },
      comments: [],
      is_private: (body.choice_write ?? 1) !== 1,
    };
    const meta = { idTmp: id, sphereExtId: body.sphere_id };
    dispatch({ type: 'TRUNE_CREATE', id, trune } satisfies PostAction);
    dispatch(addMessage(id, body.sphere_id));
    dispatch({
      type: 'TRUNE_WRITE',
      meta: {
        offline: {
          queue: { method: OFFLINE_CREATE, key: id },
          effect: writeEffect(body),
          commit: { type: 'TRUNE_COMMIT', meta } satisfies PostAction,
          rollback: { type: 'TRUNE_ROLLBACK', meta } satisfies PostAction,
          // Its id got lost with the first answer. Once it has left, the feed asks for its first page.
          alreadyDone: { type: 'TRUNE_ROLLBACK', meta } satisfies PostAction,
        },
      },
    });
  };
}

export function remove(truneId: number, sphereExtId: string): Thunk {
  return (dispatch, getState) => {
    const post = getState().trunes.byId[truneId];
    if (!post) return;
    const meta = { truneId, sphereExtId };
    if (post.isTmp && !isBeingSent(getState().offline, truneId)) {
      const queue = { method: OFFLINE_DELETE, key: truneId };
      dispatch({ type: 'TRUNE_WRITE_REMOVE', meta: { offline: { queue } } });
      dispatch({ type: 'TRUNE_MARK_DELETE', ...meta } satisfies PostAction);
      dispatch({ type: 'TRUNE_DELETE_COMMIT', meta });
      return;
    }
    const nb = countUnread(post);
    dispatch({ type: 'TRUNE_MARK_DELETE', ...meta } satisfies PostAction);
    if (nb > 0) dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId, nb } });
    dispatch({
      type: 'TRUNE_DELETE',
      meta: {
        offline: {
          effect: { url: '/trune/delete', method: 'POST', params: { trune_id: truneId } },
          commit: { type: 'TRUNE_DELETE_COMMIT', meta } satisfies PostAction,
          rollback: { type: 'TRUNE_DELETE_ROLLBACK', meta: { ...meta, nb } } satisfies PostAction,
        },
      },
    });
  };
}

/** Loads one post. With `reload` it only replaces the stored one; without, it also enters the feed. */
export function fetchMessage(
  id: number,
  externalId: string,
  callback?: () => void,
  reload = false,
): ApiCallAction {
  return {
    url: apiPath`/v1.1/messages/${id}`,
    method: 'GET',
    types: {
      start: 'FETCH_MESSAGE_START',
      success: 'FETCH_MESSAGE_SUCCESS',
      error: 'FETCH_MESSAGE_ERROR',
      noConnection: 'MESSAGE_LOAD_NO_CONNECTION',
    },
    meta: {
      externalId,
      reload,
      id,
      of: id,
      normalize: (post: unknown, { asked }: { asked: Asked }) =>
        storePost(post, asked, externalId, reload, callback),
    },
  };
}

/** The platform's posts in the store's tables, and the ids of those that still are. */
export function readPosts(posts: unknown[], asked: Asked, state: RootState) {
  const { tables, ids } = normalizePosts(posts);
  return {
    tables: bringUpToDate(tables, asked, state),
    ids: ids.filter((id) => !isGone(state, id)),
  };
}

function storePost(
  post: unknown,
  asked: Asked,
  externalId: string,
  reload: boolean,
  callback?: () => void,
): Thunk {
  return (dispatch, getState) => {
    const { tables, ids } = readPosts([post], asked, getState());
    const entities = tables.trunes ?? {};
    setEntities(dispatch, tables);
    if (reload) dispatch({ type: 'SET_MESSAGES', entities, ids });
    for (const id of reload ? [] : ids) {
      if (entities[id]) dispatch({ type: 'ADD_MESSAGE', id, message: entities[id] });
      dispatch(addMessage(id, externalId, selectNewer(getState(), id, externalId)));
    }
    callback?.();
  };
}

/** Follows a post that somebody wrote, changed or removed. */
export function managePush(
  event: string,
  { truneId = 0, externalId = '', owner }: LivePost,
): Thunk {
  return (dispatch, getState) => {
    // One's own post may be announced before its write is answered: it would show twice until then.
    const isOnItsWay =
      owner === getState().account.login && countWaitingPosts(getState(), externalId) > 0;
    const isNew = event === 'addTrune';
    if ((isNew && !isOnItsWay) || event === 'updateTrune') {
      dispatch(withoutLoss(fetchMessage(truneId, externalId, undefined, !isNew)));
    }
    if (event !== 'removeTrune') return;
    const post = getState().trunes.byId[truneId];
    const meta = { truneId, sphereExtId: externalId };
    dispatch({ type: 'DELETE_TALK', commentIds: post?.comments, ...meta });
    const nb = countUnread(post);
    if (nb > 0) dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId: externalId, nb } });
    dispatch({ type: 'TRUNE_DELETE_COMMIT', meta });
  };
}
