import type { WrittenEntity } from '../tables/trunes';
import { isUnsent } from '../tables/unsentWrites';
import type { Thunk } from './writing';

const KEPT_PER_SPHERE = 200;

/** The outbox may still have to put it back. */
const isUnsettled = (record: WrittenEntity | undefined) => !!(record?.isTmp || record?.isDeleted);

/** The whole store is read at each start, so old posts leave it. Paging brings them back. */
export const pruneOldPosts = (): Thunk => (dispatch, getState) => {
  const { spheres, trunes, comments } = getState();
  const newest = new Set(
    Object.values(spheres.byId).flatMap((sphere) =>
      sphere.trunes.filter((id) => !isUnsent(id)).slice(0, KEPT_PER_SPHERE),
    ),
  );
  const isKept = (id: number) =>
    newest.has(id) || isUnsettled(trunes.byId[id]) || trunes.byId[id]?.comments.some(isUnsent);
  const trunesId = trunes.allIds.filter((id) => !isKept(id));
  if (trunesId.length === 0) return;
  const listed = new Set(
    trunes.allIds.filter(isKept).flatMap((id) => trunes.byId[id]?.comments ?? []),
  );
  const commentsId = comments.allIds.filter(
    (id) => !listed.has(id) && !isUnsettled(comments.byId[id]),
  );
  dispatch({ type: 'POSTS_PRUNED', trunesId, commentsId });
};
