import type { Thunk } from '../../store/store';
import type { TruneEntity, WrittenEntity } from '../../tables/trunes';
import { isUnsent } from '../../tables/unsentWrites';

const KEPT_PER_SPHERE = 200;

/** The outbox may still have to put it back. */
const isUnsettled = (record: WrittenEntity | undefined) => !!(record?.isTmp || record?.isDeleted);

/**
 * The whole store is read at each start, so old posts leave it with what they carry, and so do the
 * events that only a calendar has brought. Paging brings them back.
 */
export const pruneOldPosts = (): Thunk => (dispatch, getState) => {
  const { spheres, trunes, comments, events, tasks, bids, questions } = getState();
  const newest = new Set(
    Object.values(spheres.byId).flatMap((sphere) =>
      sphere.trunes.filter((id) => !isUnsent(id)).slice(0, KEPT_PER_SPHERE),
    ),
  );
  const isKept = (id: number) =>
    newest.has(id) || isUnsettled(trunes.byId[id]) || trunes.byId[id]?.comments.some(isUnsent);
  const kept = trunes.allIds.filter(isKept).flatMap((id) => trunes.byId[id] ?? []);
  const uncarried = (
    ids: number[],
    carriedBy: (post: TruneEntity) => number[] | number | null | undefined,
  ) => {
    const carried = new Set(kept.flatMap(carriedBy));
    return ids.filter((id) => !carried.has(id));
  };
  const pruned = {
    trunesId: trunes.allIds.filter((id) => !isKept(id)),
    commentsId: uncarried(comments.allIds, (post) => post.comments).filter(
      (id) => !isUnsettled(comments.byId[id]),
    ),
    eventsId: uncarried(events.allIds, (post) => post.event),
    tasksId: uncarried(tasks.allIds, (post) => post.task),
    bidsId: uncarried(bids.allIds, (post) => post.bid),
    questionsId: uncarried(questions.data.allIds, (post) => post.survey?.questionIds),
  };
  if (Object.values(pruned).some((ids) => ids.length > 0))
    dispatch({ type: 'POSTS_PRUNED', ...pruned });
};
