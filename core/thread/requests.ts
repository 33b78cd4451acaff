import { isMarkRead as isCommentRead } from '../spheres/comments';
import { fetchMessage, isMarkRead } from '../spheres/posts';
import type { Thunk } from '../store/store';
import { getThread } from './selectors';

export const resetThread = (truneId: number) => ({ type: 'RESET_TALK', meta: { of: truneId } });
export const clearError = (truneId: number) => ({ type: 'CLEAR_ERROR', meta: { of: truneId } });

/** Marks a post and its comments as read. `isCounted`: an earlier mark has counted the post. */
export function readThread(truneId: number, sphereExtId: string, isCounted = false): Thunk {
  return (dispatch, getState) => {
    const { trunes, comments } = getState();
    const post = trunes.byId[truneId];
    if (!post) return;
    const withParent = !isCounted && !isMarkRead(post);
    const commentsId = post.comments.filter((id) => {
      const comment = comments.byId[id];
      return comment && !isCommentRead(comment);
    });
    // The post's own count holds for the first mark only: an answer may bring marked comments back
    // into it, and a page adds none. From then on what is still unread has come since.
    const isFirst = !isCounted && getThread(getState(), truneId).marks === 0;
    const nb = Number(withParent) + (isFirst ? post.children.nbNotRead : commentsId.length);
    const meta = { externalId: sphereExtId, commentsId, withParent, truneId };
    dispatch({ type: 'COMMENT_MARK_READ', commentIds: commentsId });
    dispatch({ type: 'ALL_COMMENT_MARK_READ', truneId, meta: { of: truneId } });
    dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId, nb } });
    dispatch({
      type: 'TALK_READ',
      meta: {
        offline: {
          effect: { url: '/talk/read', method: 'POST', params: { truneId } },
          commit: { type: 'TALK_READ_COMMIT', meta },
          rollback: { type: 'TALK_READ_ROLLBACK', meta: { ...meta, nb } },
        },
      },
    });
  };
}

export const postLoad = (truneId: number) => `thread ${truneId}`;

/** Loads a thread's post, which gets no place in the feed by it, and marks what came as read. */
export function loadPost(truneId: number, externalId: string): Thunk {
  return (dispatch, getState) => {
    const countMarks = () => getThread(getState(), truneId).marks;
    const marks = countMarks();
    const isMarkWaiting = getState().offline.outbox.some(
      ({ type, meta }) => type === 'TALK_READ' && meta.offline.commit?.meta?.truneId === truneId,
    );
    // An answer that is older than the last mark calls unread what has been counted as read.
    const markAgain = () =>
      dispatch(readThread(truneId, externalId, isMarkWaiting || marks !== countMarks()));
    const request = fetchMessage(truneId, externalId, markAgain, true);
    dispatch({ ...request, meta: { ...request.meta, load: postLoad(truneId) } });
  };
}
