/*
 * Writes, removes and loads comments, and keeps the store in step with what others do. The actions
 * share comments.byId and the list of each post, and a comment's record is stored before its id is
 * put in the list. One's own changes show at once, while an offline entry carries the request with
 * the actions for its success and its failure. Pushed events go through the same load and delete
 * actions.
 */
import { apiPath } from '../api/apiPath';
import type { ApiCallAction } from '../api/requestActions';
import { OFFLINE_CREATE, OFFLINE_DELETE, takeTemporaryId } from '../store/outbox';
import type { CommentEntity } from '../tables/comments';
import type { WrittenBody } from '../tables/unsentWrites';
import { type Thunk, writeEffect, writtenRecord } from './writing';

export type CommentWriteBody = WrittenBody & { parent: number; attached_comment_id?: number };

/**
 * All fields are optional, as managePush gives defaults to those it needs.
 */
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
    // This one id is the record's key, the queue's key and part of the meta, so the later commit,
    // rollback or removal can be matched to this comment.
    const id = takeTemporaryId(state);
    const comment: CommentEntity = {
      ...writtenRecord(id, body, state),
      attached_comment: state.comments.byId[body.attached_comment_id ?? ''],
    };
    const meta = { id, truneId: body.parent };
    // The record goes in before the id enters the post's list, so the list never points at a
    // comment that isn't there yet.
    dispatch({ type: 'COMMENT_CREATE', id, comment });
    dispatch(addComment(id, body.parent, true));
    dispatch({
      type: 'COMMENT_WRITE',
      meta: {
        offline: {
          queue: { method: OFFLINE_CREATE, key: id },
          effect: writeEffect(body, body.parent),
          commit: { type: 'COMMENT_COMMIT', meta },
          rollback: { type: 'COMMENT_ROLLBACK', meta },
        },
      },
    });
  };
}

/**
 * A comment that was never sent is taken out locally, without a request; a sent one is marked
 * first and settled by the platform's answer.
 */
export function remove(commentId: number, truneId: number): Thunk {
  return (dispatch, getState) => {
    const comment = getState().comments.byId[commentId];
    if (!comment) return;
    const meta = { commentId, truneId };
    if (comment.isTmp) {
      // The key is the one under which write queued the creation, so both entries concern the same
      // comment.
      const queue = { method: OFFLINE_DELETE, key: commentId };
      dispatch({ type: 'TRUNE_WRITE_REMOVE', meta: { offline: { queue } } });
      dispatch({ type: 'COMMENT_MARK_DELETE', ...meta });
      // There is no answer to wait for, so the commit follows the mark directly.
      dispatch({ type: 'COMMENT_DELETE_COMMIT', meta });
      return;
    }
    // The mark comes before the request, so the interface needn't wait. The rollback carries the
    // same two ids, to find what it has to restore.
    dispatch({ type: 'COMMENT_MARK_DELETE', ...meta });
    dispatch({
      type: 'COMMENT_DELETE',
      meta: {
        offline: {
          effect: { url: '/trune/delete', method: 'POST', params: { trune_id: commentId } },
          commit: { type: 'COMMENT_DELETE_COMMIT', meta },
          rollback: { type: 'COMMENT_DELETE_ROLLBACK', meta },
        },
      },
    });
  };
}

export function load(commentId: number, externalId: string, parentId: number): ApiCallAction {
  return {
    url: apiPath`/comments/${commentId}`,
    method: 'GET',
    types: { success: 'COMMENT_LOADING_SUCCESS', error: 'COMMENT_LOADING_ERROR' },
    meta: {
      externalId,
      parentId,
      // Turns the answer into a thunk that stores the comment and then lists it under parentId,
      // with its read state taken from the comment itself.
      normalize:
        (comment: CommentEntity): Thunk =>
        (dispatch) => {
          dispatch({ type: 'ADD_COMMENT', comment, id: comment.id });
          dispatch(addComment(comment.id, parentId, isMarkRead(comment)));
        },
    },
  };
}

/** Follows a comment that somebody wrote or removed. */
export function managePush(event: string, data: LiveComment): Thunk {
  const { truneId: commentId = 0, externalId = '', owner, parentId = 0 } = data;
  return (dispatch, getState) => {
    const state = getState();
    if (event === 'addTrune') {
      // Only somebody else's comment announces its loading; one's own is fetched without that.
      if (owner !== state.account.login) dispatch({ type: 'COMMENT_LOADING_START' });
      dispatch(load(commentId, externalId, parentId));
    }
    const comment = state.comments.byId[commentId];
    if (event !== 'removeTrune' || !comment) return;
    const meta = { commentId, truneId: parentId };
    // An unread comment that disappears takes one off the sphere's news. For a comment already
    // read nothing is subtracted, or the count would fall too low.
    if (!isMarkRead(comment)) {
      dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId: externalId, nb: 1 } });
    }
    // The removal has already happened elsewhere, so mark and commit follow each other without a
    // request.
    dispatch({ type: 'COMMENT_MARK_DELETE', ...meta });
    dispatch({ type: 'COMMENT_DELETE_COMMIT', meta });
  };
}
