/** @jest-environment jsdom */
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { setUserId } from '../../session/account';
import { sessionEnded } from '../../session/sessionEpoch';
import { createAppStore } from '../../store/store';
import { dialogsActions } from '../../tables/dialogs';
import { discussionsActions } from '../../tables/discussions';
import { showUnread, useChatToast } from './toasts';

// React expects this flag wherever act is used, and warns about updates without it.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/**
 * Draws the bare body, so the screen's text is the shown message, or empty without one.
 */
const Toast = () => useChatToast()?.body;

test('a tapped push shows what is newer than the open chat, and nothing in the next session', () => {
  // The clock stands still, so the 30 seconds after which showUnread stops listening never pass
  // here.
  jest.useFakeTimers();
  const store = createAppStore();
  const screen = document.createElement('div');
  act(() => createRoot(screen).render(<Toast />));
  const write = (discussionId: string, time: number, id = 'bob') => {
    const stamp = new Date(time).toISOString();
    const body = `${discussionId} ${time}`;
    const dialog = { id: body, discussionId, author: { id, nickName: id }, body, stamp, time };
    act(() => void store.dispatch(dialogsActions.dialogAdded({ dialog })));
  };
  store.dispatch(setUserId('me'));
  const discussions = ['forgotten', 'open', 'other'].map((id) => ({ id, name: id }));
  store.dispatch(discussionsActions.discussionsSet({ discussions }));
  store.dispatch(discussionsActions.discussionOpen({ discussionId: 'open' }));
  write('forgotten', 1);
  write('open', 2);

  // The newest news is "open 2", which sets the mark to 2 but shows nothing, as its chat is open.
  act(() => showUnread(store));
  // Once read and closed, "open" drops out of the news and "forgotten 1" leads. Its time 1 is
  // below the mark 2, so the screen stays empty.
  const read = { discussionId: 'open', readDialogId: 'open 2' };
  act(() => void store.dispatch(discussionsActions.latestReadDialogSet(read)));
  act(() => void store.dispatch(discussionsActions.discussionClosed(read)));
  expect(screen.textContent).toBe('');
  store.dispatch(discussionsActions.discussionOpen(read));
  // One's own message is no news. If it raised the mark to 5, "other 3" would not show.
  write('open', 5, 'me');
  write('other', 3);
  expect(screen.textContent).toBe('other 3');
  // Time 4 is newer than 3, but showUnread kept the epoch of its start and ignores what comes in
  // another.
  sessionEnded();
  write('other', 4);
  expect(screen.textContent).toBe('other 3');
});
