/*
 * Runs the whole app against a store filled by hand, to check how pages make room for the keyboard
 * and which links open a menu on a long press. Each test signs in and loads one post through
 * startWith, moves with navigateRef, and lets the app settle before it looks at the rendered tree.
 * Keyboard events are emitted by hand, and the time that passes is Jest's fake time.
 */
import { DeviceEventEmitter, Platform, StyleSheet, TextInput } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { act, create, type ReactTestInstance, type ReactTestRenderer } from 'react-test-renderer';
import { navigateRef } from '../core/navigation/navigationRef';
import { store } from '../core/store/store';
import { ActionMenu } from '../core/ui/dialogs/ActionMenu';
import { AboveKeyboard } from '../core/ui/layout/AboveKeyboard';
import { App } from './App';

const SYSTEM_BAR = 24;
/**
 * Moves the fake clock by 100 ms and lets promises resolve between timers, inside act so that the
 * resulting renders are done before the test reads the tree.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

/** As each system reports a keyboard that covers so much of the window. */
function playKeyboard(covered: number) {
  const isIos = Platform.OS === 'ios';
  // Android's height leaves out the system bar: 300 covered is reported as 276, and 0 stays 0
  // rather than -24.
  const height = isIos ? covered : Math.max(0, covered - SYSTEM_BAR);
  const event = { endCoordinates: { height, width: 360, screenX: 0, screenY: 640 - covered } };
  // For example, keyboardWillShow on iOS with 300 covered, keyboardDidHide on Android with 0.
  const name = `keyboard${isIos ? 'Will' : 'Did'}${covered ? 'Show' : 'Hide'}`;
  act(() => DeviceEventEmitter.emit(name, event));
}

const roomBelow = (page: ReactTestInstance) =>
  StyleSheet.flatten((page.children[0] as ReactTestInstance).props.style).paddingBottom;

/** Signed in, with post 1 and its one comment. */
async function startWith(text: string) {
  let app = {} as ReactTestRenderer;
  act(() => {
    app = create(<App />);
  });
  const written = { owner: { login: 'ana' }, timestamp: 1, reactions: { total: 0, details: {} } };
  act(() => {
    // In seconds, not milliseconds: one day ahead, so the session has not expired.
    const expirationTimestamp = Date.now() / 1000 + 86_400;
    const payload = { login: 'lea', auth_token: 'token', expirationTimestamp };
    store.dispatch({ type: 'auth/loginSucceed', payload });
    store.dispatch({
      type: 'purgatory/rootPurgatoryPassCheckedAsync/fulfilled',
      payload: { response: true },
      meta: { requestId: '' },
    });
    const comment = { ...written, id: 2, string_original: text };
    const children = { count: 1, nbNotRead: 0 };
    const message = { ...written, id: 1, string_original: 'A post', comments: [2], children };
    // The comment goes in before the post whose comments list names its id.
    store.dispatch({ type: 'ADD_COMMENT', id: 2, comment });
    store.dispatch({ type: 'ADD_MESSAGE', id: 1, message });
  });
  await settle();
  return app;
}

test('a thread and a new post end where the keyboard begins', async () => {
  jest.mocked(useSafeAreaInsets).mockReturnValue({ top: 0, left: 0, right: 0, bottom: SYSTEM_BAR });
  const app = await startWith('The newest');
  for (const name of ['Thread', 'NewMessage']) {
    act(() => navigateRef(name, { externalId: 'abc', truneId: 1 }));
    await settle();
    // The last match is taken because the thread may still be mounted beneath the new post.
    const page = app.root.findAllByType(AboveKeyboard).at(-1) as ReactTestInstance;
    expect(page.findAllByType(TextInput)).toHaveLength(1);
    // Only the thread shows the comment, which proves that the page measured is the one just
    // opened.
    expect(page.findAllByProps({ testID: 'comment 2' }).length > 0).toBe(name === 'Thread');
    // The letters, the taller page of emojis, and none.
    for (const covered of [300, 350, 0]) {
      playKeyboard(covered);
      // 300 covered must give 300, not 324: the bar's inset counts only when the keyboard is gone,
      // when 0 falls back to 24.
      expect(roomBelow(page)).toBe(covered || SYSTEM_BAR);
    }
  }
  act(() => app.unmount());
});

test.each([
  ['https://example.org/boxes', 1],
  ['Thanks @ana', 1],
  ['See https://example.org/boxes', 0],
])('a long press on the link in %j opens %i menu', async (text, menus) => {
  // The navigator warns of the functions in a menu's record.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const app = await startWith(text);
  act(() => navigateRef('Thread', { externalId: 'abc', truneId: 1 }));
  await settle();
  const [link] = app.root.findAllByProps({ accessibilityRole: 'link' });
  // void drops the handler's result, so act stays synchronous even if the handler returns a
  // promise.
  act(() => void link?.props.onLongPress());
  await settle();
  // Without this check the case that expects 0 menus would also pass if no link were rendered,
  // since the press above is skipped for a missing link.
  expect(link).toBeDefined();
  expect(app.root.findAllByType(ActionMenu)).toHaveLength(menus);
  act(() => app.unmount());
});
