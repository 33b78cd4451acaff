import { apiPath } from '../../api/apiPath';
import type { TableRequest } from '../../api/requestActions';
import { readComment } from '../../spheres/posts/schemas';
import { bringUpToDate, isGone } from '../../spheres/posts/upToDate';
import { withoutLoss } from '../../spheres/posts/withoutLoss';
import { type PostAction, writeEffect, writtenRecord } from '../../spheres/posts/writing';
import type { Asked } from '../../store/asked';
import {
  getArrivedId,
  isBeingSent,
  OFFLINE_CREATE,
  OFFLINE_DELETE,
  takeTemporaryId,
} from '../../store/outbox';
import type { RootState, Thunk } from '../../store/store';
import type { CommentEntity } from '../../tables/comments';
import type { DiscussionActions } from '../../tables/discussion';
import { canLoadMore } from '../../tables/entityTable';
import type { Apart } from '../../tables/keptApart';
import { isUnsent, type WrittenBody } from '../../tables/unsentWrites';

export type CommentWriteBody = WrittenBody & { parent: number; attached_comment_id?: number };

type LiveComment = { truneId?: number; externalId?: string; owner?: string; parentId?: number };

/** Read here or at the platform. What one writes oneself is never unread. */
export const isMarkRead = ({ not_read, isMarkRead: isRead, isTmp }: CommentEntity) =>
  !not_read || isRead === true || isTmp === true;

/** Puts a comment at the head of its post's list. */
export const addComment = (id: number, truneId: number, isRead: boolean) => ({
  type: 'MESSAGE_ADD_COMMENT',
  id,
  truneId,
  isRead,
});

/** Shows the comment at once and leaves its sending to the outbox. */
export function write(body: CommentWriteBody): Thunk {
  return (dispatch, getState) => {
    const state = getState();
    const id = takeTemporaryId(state);
    const comment: CommentEntity = {
      ...writtenRecord(id, body, state),
      parent_id: body.parent,
      attached_comment: state.comments.byId[body.attached_comment_id ?? ''],
    };
    const meta = { id, truneId: body.parent };
    dispatch({ type: 'COMMENT_CREATE', id, comment } satisfies PostAction);
    dispatch(addComment(id, body.parent, true));
    dispatch({
      type: 'COMMENT_WRITE',
      meta: {
        offline: {
          queue: { method: OFFLINE_CREATE, key: id },
          effect: writeEffect(body, body.parent),
          commit: { type: 'COMMENT_COMMIT', meta } satisfies PostAction,
          rollback: { type: 'COMMENT_ROLLBACK', meta } satisfies PostAction,
          // Its id got lost with the first answer: it leaves, and its thread loads again.
          alreadyDone: [
            { type: 'COMMENT_ROLLBACK', meta },
            { type: 'RESET_TALK', meta: { of: body.parent } },
          ],
        },
      },
    });
  };
}

export function remove(shownId: number, truneId: number): Thunk {
  return (dispatch, getState) => {
    // Its menu may have been opened before it had an id.
    const commentId = getArrivedId(getState().offline, shownId) ?? shownId;
    const comment = getState().comments.byId[commentId];
    if (!comment) return;
    const meta = { commentId, truneId };
    if (comment.isTmp && !isBeingSent(getState().offline, commentId)) {
      const queue = { method: OFFLINE_DELETE, key: commentId };
      dispatch({ type: 'TRUNE_WRITE_REMOVE', meta: { offline: { queue } } });
      dispatch({ type: 'COMMENT_MARK_DELETE', ...meta } satisfies PostAction);
      dispatch({ type: 'COMMENT_DELETE_COMMIT', meta });
      return;
    }
    dispatch({ type: 'COMMENT_MARK_DELETE', ...meta } satisfies PostAction);
    dispatch({
      type: 'COMMENT_DELETE',
      meta: {
        offline: {
          effect: { url: '/trune/delete', method: 'POST', params: { trune_id: commentId } },
          commit: { type: 'COMMENT_DELETE_COMMIT', meta } satisfies PostAction,
          rollback: { type: 'COMMENT_DELETE_ROLLBACK', meta } satisfies PostAction,
        },
      },
    });
  };
}

const LOADING = {
  success: 'COMMENT_LOADING_SUCCESS',
  error: 'COMMENT_LOADING_ERROR',
  noConnection: 'COMMENTS_NO_CONNECTION',
} as const;

type CommentsPage = { comments?: CommentEntity[]; pagination?: { total: number } };

export const commentsLoad = (truneId: number) => `comments ${truneId}`;

/** Loads a post's newest comments, or those that are older than `after`. */
export const comments = (
  truneId: number,
  after?: number,
): TableRequest<DiscussionActions, Apart> => ({
  url: apiPath`/messages/${truneId}/comments`,
  method: 'GET',
  params: after ? { last_comment_id: after } : {},
  types: { start: 'COMMENT_LOADING_START', ...LOADING },
  meta: {
    of: truneId,
    load: commentsLoad(truneId),
    isPage: true,
    normalize: (page: CommentsPage, { asked }: { asked: Asked }) =>
      storePage(page, truneId, asked, after),
  },
});

function storePage(
  { comments: records = [], pagination }: CommentsPage,
  truneId: number,
  asked: Asked,
  after?: number,
): Thunk {
  return (dispatch, getState) => {
    const state = getState();
    const ids = records.map(({ id }) => id);
    const firstChildId = ids.at(-1) ?? 0;
    const hasOlder = ids.length > 0 && firstChildId < (after ?? Infinity);
    const lastPage = !hasOlder || !canLoadMore(pagination?.total ?? 0, ids.length);
    const held = asked.state.trunes.byId[truneId]?.comments ?? [];
    dispatch({ type: 'SET_COMMENTS', entities: readComments(records, asked, state), ids });
    dispatch({
      type: 'INIT_COMMENTS',
      truneId,
      ids: ids.filter((id) => !isGone(state, id)),
      lastPage,
      after,
      newestHeld: held.find((id) => !isUnsent(id)) ?? 0,
    });
    dispatch({
      type: 'LOAD_MORE_COMMENTS',
      canLoadMore: !lastPage,
      firstChildId,
      meta: { of: truneId },
    });
  };
}

function readComments(records: CommentEntity[], asked: Asked, state: RootState) {
  const comments = Object.fromEntries(records.map((comment) => [comment.id, readComment(comment)]));
  return bringUpToDate({ comments }, asked, state).comments ?? {};
}

export function load(
  commentId: number,
  externalId: string,
  parentId: number,
): TableRequest<DiscussionActions, Apart> {
  return {
    url: apiPath`/comments/${commentId}`,
    method: 'GET',
    types: LOADING,
    meta: {
      of: parentId,
      externalId,
      parentId,
      normalize:
        (record: CommentEntity, { asked }: { asked: Asked }): Thunk =>
        (dispatch, getState) => {
          const state = getState();
          const { [record.id]: comment } = readComments([record], asked, state);
          if (!comment || isOnItsWay(state, comment, parentId)) return;
          dispatch({ type: 'ADD_COMMENT', comment, id: comment.id });
          dispatch(addComment(comment.id, parentId, isMarkRead(comment)));
        },
    },
  };
}

/** One's own comment may be announced before its write is answered: it would show twice until then. */
const isOnItsWay = ({ account, offline }: RootState, comment: CommentEntity, parent: number) =>
  comment.owner?.login === account.login &&
  offline.outbox.some(({ type, meta }) => {
    const { params } = meta.offline.effect ?? {};
    const isSame = params?.parent === parent && params.string === comment.string_original;
    return type === 'COMMENT_WRITE' && isSame;
  });

/** Follows a comment that somebody wrote or removed. */
export function managePush(event: string, data: LiveComment): Thunk {
  const { truneId: commentId = 0, externalId = '', owner, parentId = 0 } = data;
  return (dispatch, getState) => {
    const state = getState();
    if (event === 'addTrune') {
      const isOwn = owner === state.account.login;
      if (!isOwn) dispatch({ type: 'COMMENT_LOADING_START', meta: { of: parentId } });
      dispatch(withoutLoss(load(commentId, externalId, parentId)));
    }
    if (event !== 'removeTrune') return;
    const comment = state.comments.byId[commentId];
    const meta = { commentId, truneId: parentId };
    const wasUnread = comment && !isMarkRead(comment);
    if (wasUnread) {
      dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId: externalId, nb: 1 } });
    }
    dispatch({ type: 'COMMENT_MARK_DELETE', ...meta, wasUnread });
    dispatch({ type: 'COMMENT_DELETE_COMMIT', meta });
  };
}
