import { apiPath } from '../../api/apiPath';
import type { ApiCallAction } from '../../api/requestActions';
import type { RootState, Thunk } from '../../store/store';
import { dictionary } from '../../tables/dictionary';
import { isMarkRead as isCommentRead } from '../../thread/comments/requests';
import { isMarkRead } from './requests';
import type { PostAction } from './writing';

export function read(truneId: number, sphereExtId: string): Thunk {
  return (dispatch) => {
    const meta = { truneId, sphereExtId };
    dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId, nb: 1 } });
    dispatch({ type: 'TRUNE_MARK_READ', ...meta } satisfies PostAction);
    dispatch({
      type: 'TRUNE_READ',
      meta: {
        offline: {
          effect: {
            url: '/trune/read',
            method: 'POST',
            params: { sphere_id: sphereExtId, trune_id: truneId },
          },
          commit: { type: 'TRUNE_READ_COMMIT', meta },
          rollback: { type: 'TRUNE_READ_ROLLBACK', meta: { ...meta, nb: 1 } } satisfies PostAction,
        },
      },
    });
  };
}

/** Marks all that a sphere holds as read, comments too. */
export function readTrunes(sphereExtId: string): Thunk {
  return (dispatch, getState) => {
    const { spheres, trunes, comments } = getState();
    const sphere = spheres.byId[sphereExtId];
    if (!sphere) return;
    const trunesId = sphere.trunes.filter((id) => {
      const post = trunes.byId[id];
      return post && (!isMarkRead(post) || post.children.nbNotRead > 0);
    });
    const commentsId = trunesId
      .flatMap((id) => trunes.byId[id]?.comments ?? [])
      .filter((id) => comments.byId[id] && !isCommentRead(comments.byId[id]));
    const meta = { externalId: sphereExtId, trunesId, commentsId };
    dispatch({ type: 'COMMENT_MARK_READ', commentIds: commentsId });
    dispatch({ type: 'TRUNE_ALL_MARK_READ', truneIds: trunesId } satisfies PostAction);
    dispatch({ type: 'SPHERE_MARK_READ', payload: { sphereExtId, nb: sphere.news } });
    dispatch({
      type: 'SPHERE_READ',
      meta: {
        offline: {
          effect: {
            url: '/person/read_messages',
            method: 'POST',
            params: { sphere_id: sphereExtId },
          },
          commit: { type: 'SPHERE_READ_COMMIT', meta },
          rollback: {
            type: 'SPHERE_READ_ROLLBACK',
            meta: { ...meta, nb: sphere.news },
          } satisfies PostAction,
        },
      },
    });
  };
}

export type News = { news: Record<string, number>; total: number };

/** What is missing or no number counts nothing. */
const countOf = (value: unknown) => Math.max(0, Number(value) || 0);

/** The platform's counts, less what has been read here and waits to be told. */
export function lessWaitingMarks({ news, total }: News, { offline }: RootState): News {
  const left = dictionary(news);
  for (const id of Object.keys(left)) left[id] = countOf(left[id]);
  let read = 0;
  for (const { meta } of offline.outbox) {
    const {
      nb = 0,
      sphereExtId = '',
      externalId = sphereExtId,
    } = (meta.offline.rollback?.meta ?? {}) as {
      nb?: number;
      sphereExtId?: string;
      externalId?: string;
    };
    const count = left[externalId];
    if (!count) continue;
    left[externalId] = Math.max(0, count - nb);
    read += Math.min(count, nb);
  }
  return { news: left, total: countOf(countOf(total) - read) };
}

export const markMessageAsUnread = (truneId: number, externalId: string): ApiCallAction => ({
  url: apiPath`/spheres/${externalId}/messages/${truneId}/unread`,
  method: 'POST',
  params: { trune_id: truneId },
  types: { success: 'MARK_MESSAGE_AS_UNREAD_SUCCESS', error: 'MARK_MESSAGE_AS_UNREAD_ERROR' },
  meta: { messageId: truneId, externalId, press: `unread ${truneId}` },
});

export const markCommentAsUnread = (
  commentId: number,
  truneId: number,
  externalId: string,
): ApiCallAction => ({
  url: apiPath`/comments/${commentId}/unread`,
  method: 'POST',
  params: { trune_id: truneId },
  types: { success: 'MARK_COMMENT_AS_UNREAD_SUCCESS', error: 'MARK_COMMENT_AS_UNREAD_ERROR' },
  meta: { commentId, messageId: truneId, externalId, press: `unread ${commentId}` },
});
