import type { CommentsState } from '../../tables/comments';
import { changeRecords, patch } from '../../tables/entityTable';
import type { TrunesState, WrittenEntity } from '../../tables/trunes';
import { isUnsent, STATUS_ERROR } from '../../tables/unsentWrites';
import type { OfflineState } from '../outbox';

type State = { trunes: TrunesState; comments: CommentsState; offline: OfflineState };

/**
 * The app may have been stopped after a write had shown and before the outbox had it. Nothing will
 * send it any more: a text shows as failed, and what was to be deleted shows again.
 */
export function showInterruptedWrites<Stored extends State>(state: Stored): Stored {
  const waiting = state.offline.outbox.map(({ type, meta }) => ({ type, ...meta.offline }));
  const written = new Set(waiting.map(({ queue }) => queue?.key));
  const idsOf = (type: string, name: string) =>
    new Set(
      waiting.flatMap((entry) => (entry.type === type ? [entry.rollback?.meta?.[name]] : [])),
    );

  const correct = (deleted: Set<unknown>) => (record: WrittenEntity) => {
    if (isUnsent(record.id) && !written.has(record.id)) {
      return patch(record, { tmpStatus: STATUS_ERROR });
    }
    return record.isDeleted && !deleted.has(record.id)
      ? patch(record, { isDeleted: false })
      : record;
  };
  const correctTrune = correct(idsOf('TRUNE_DELETE', 'truneId'));
  const correctComment = correct(idsOf('COMMENT_DELETE', 'commentId'));
  return {
    ...state,
    trunes: changeRecords(state.trunes, state.trunes.allIds, correctTrune as never),
    comments: changeRecords(state.comments, state.comments.allIds, correctComment as never),
  };
}
