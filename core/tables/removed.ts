import { appendOnce, createTable } from './entityTable';

/** The posts and comments that were deleted since the app was started. An answer from before would bring them back. */
export type RemovedState = number[];

export type RemovedActions = {
  TRUNE_DELETE_COMMIT: { meta: { truneId: number } };
  COMMENT_DELETE_COMMIT: { meta: { commentId: number } };
};

export const removed = createTable<RemovedState, RemovedActions>([], {
  TRUNE_DELETE_COMMIT: (ids, { meta }) => appendOnce(ids, meta.truneId),
  COMMENT_DELETE_COMMIT: (ids, { meta }) => appendOnce(ids, meta.commentId),
});
