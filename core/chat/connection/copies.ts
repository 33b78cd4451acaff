import type { AppStore } from '../../store/store';
import { type Dialog, dialogsActions } from '../../tables/dialogs';
import { DiscussionClient } from '../discussionClient';
import { selectSortedDialogsByDiscussion } from '../selectors';
import { ANSWER_PATIENCE_MS } from './answers';

/** Hands the temporary copies over to the client, and sees to those that went down with a session. */
export function createCopies(store: AppStore, askArchive: (discussionId: string) => void) {
  const { dispatch, getState, subscribe } = store;
  /** Those that the present session has got. Of the others only the archive knows what became of them. */
  const known = new Set<string>();

  const isInDoubt = ({ id, sending }: Dialog) => sending?.step === 'handedOver' && !known.has(id);
  const hasDoubts = (discussionId: string) =>
    selectSortedDialogsByDiscussion(getState(), discussionId).some(isInDoubt);

  function handOver(copy: Dialog, url = copy.sending?.gif?.src) {
    const { id, discussionId, body } = copy;
    known.add(id);
    dispatch(dialogsActions.tempDialogsMoved({ ids: [id], step: 'handedOver' }));
    if (url) DiscussionClient.sendFile(discussionId, url, { tempId: id });
    else DiscussionClient.sendMessage(discussionId, body, { tempId: id });
    // Without an echo, only the archive knows whether the room has it.
    setTimeout(() => {
      const { sending } = getState().dialogs.entities[id] ?? {};
      if (sending?.step === 'handedOver') askArchive(discussionId);
    }, ANSWER_PATIENCE_MS);
  }

  return {
    handOver,
    hasDoubts,
    /** What was written later must not overtake what may have to be sent again. */
    afterDoubts(discussionId: string) {
      askArchive(discussionId);
      return new Promise<void>((resolve) => {
        const stop = subscribe(() => {
          if (hasDoubts(discussionId)) return;
          stop();
          resolve();
        });
      });
    },
    /** The room lacks them; the oldest comes first. What went down with its session is sent once more. */
    takeMissing(copies: Dialog[]) {
      for (const copy of copies) {
        const { id, sending } = copy;
        if (isInDoubt(copy) && sending && !sending.file && !sending.isRepeated) {
          const repeated = { ...copy, sending: { ...sending, isRepeated: true } };
          dispatch(dialogsActions.tempDialogAdded({ dialog: repeated }));
          handOver(repeated);
        } else {
          dispatch(dialogsActions.tempDialogsMoved({ ids: [id], step: 'failed' }));
        }
      }
    },
    /** The archive can't tell: nothing waits for them any longer. */
    leave(ids: string[]) {
      for (const id of ids) known.add(id);
    },
    /** The session has ended. */
    abandon: () => known.clear(),
  };
}

export type Copies = ReturnType<typeof createCopies>;
