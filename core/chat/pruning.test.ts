/*
 * Checks that pruning goes by discussion: "busy" is cut, while "calm" stays under the limit and is
 * skipped.
 */
import { createAppStore } from '../store/store';
import { type Dialog, dialogsActions } from '../tables/dialogs';
import { pruneOldDialogs } from './pruning';

const written = (discussionId: string, count: number): Dialog[] =>
  Array.from({ length: count }, (_, time) => ({
    id: `${discussionId} ${time}`,
    discussionId,
    author: { nickName: 'Bob' },
    body: '',
    stamp: '',
    time,
  }));

test('a start keeps the newest 200 messages of each discussion, and all that is unsent', () => {
  const store = createAppStore();
  // The failed message has time 0, so it sorts last of 203. The newest 200 are times 202 to 3, so
  // 2 and 1 go, and its own survival rests on what dialogsReset does with unsent messages.
  const [unsent, ...busy] = written('busy', 203) as [Dialog, ...Dialog[]];
  const calm = written('calm', 3);
  const dialogs = [{ ...unsent, sending: { step: 'failed' } } as const, ...busy, ...calm];
  store.dispatch(dialogsActions.dialogsSet({ dialogs, droppedIds: [] }));
  store.dispatch(pruneOldDialogs());
  expect(store.getState().dialogs.ids).toEqual(
    [unsent, ...busy.slice(2), ...calm].map(({ id }) => id),
  );
});
