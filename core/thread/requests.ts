import { fetchRoles, rolesLoad } from '../orgs/requests';
import { fetchMessage, isMarkRead } from '../spheres/posts/requests';
import type { PostAction } from '../spheres/posts/writing';
import { getHasOrgSelector, getOrgIdSelector } from '../spheres/selectors';
import type { OfflineAction } from '../store/outbox';
import type { Thunk } from '../store/store';
import { isMarkRead as isCommentRead } from './comments/requests';

export const resetThread = (truneId: number) => ({ type: 'RESET_TALK', meta: { of: truneId } });
export const clearError = (truneId: number) => ({ type: 'CLEAR_ERROR', meta: { of: truneId } });

/** Marks a post and its comments as read. */
export function readThread(truneId: number, sphereExtId: string): Thunk {
  return (dispatch, getState) => {
    const { trunes, comments, offline } = getState();
    const post = trunes.byId[truneId];
    if (!post) return;
    const withParent = !isMarkRead(post);
    const commentsId = post.comments.filter((id) => {
      const comment = comments.byId[id];
      return comment && !isCommentRead(comment);
    });
    const nb = Number(withParent) + commentsId.length;
    const meta = { externalId: sphereExtId, commentsId, withParent, truneId };
    dispatch({ type: 'COMMENT_MARK_READ', commentIds: commentsId });
    dispatch({ type: 'ALL_COMMENT_MARK_READ', truneId });
    dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId, nb } });
    const marksThread = ({ type, meta: { offline: write } }: OfflineAction) =>
      type === 'TALK_READ' && write.effect?.params?.truneId === truneId;
    if (nb === 0 && offline.outbox.some(marksThread)) return;
    dispatch({
      type: 'TALK_READ',
      meta: {
        offline: {
          effect: { url: '/talk/read', method: 'POST', params: { truneId } },
          commit: { type: 'TALK_READ_COMMIT', meta } satisfies PostAction,
          rollback: { type: 'TALK_READ_ROLLBACK', meta: { ...meta, nb } } satisfies PostAction,
        },
      },
    });
  };
}

/** Whoever comes by a link or a push hasn't seen the feed, which asks for them too. */
export function loadMissingRoles(externalId: string): Thunk {
  return (dispatch, getState) => {
    const source = { externalId };
    const orgId = getHasOrgSelector(getState(), source) && getOrgIdSelector(getState(), source);
    if (!orgId || getState().loads[rolesLoad(orgId)] === 'running') return;
    if (!getState().orgs.byId[orgId]?.roles) dispatch(fetchRoles(orgId));
  };
}

export const postLoad = (truneId: number) => `thread ${truneId}`;

/** Loads a thread's post, which gets no place in the feed by it, and marks what came as read. */
export function loadPost(truneId: number, externalId: string): Thunk {
  return (dispatch) => {
    const markRead = () => dispatch(readThread(truneId, externalId));
    const request = fetchMessage(truneId, externalId, markRead, true);
    return dispatch({ ...request, meta: { ...request.meta, load: postLoad(truneId) } });
  };
}
