import { act, create, type ReactTestRenderer } from 'react-test-renderer';
import { navigateRef } from '../core/navigation/navigationRef';
import { store } from '../core/store/store';
import { App } from './App';

const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

/** Every text on the screen, what lies beneath a dialog included. */
function textsOf({ root }: ReactTestRenderer): string {
  const texts = root.findAll(({ type }) => (type as unknown) === 'Text');
  return texts
    .map(({ children }) => children.filter((child) => typeof child === 'string'))
    .join('\n');
}

test('the app draws its doors, its home and its dialogs', async () => {
  let app = {} as ReactTestRenderer;
  act(() => {
    app = create(<App />);
  });
  await settle();
  expect(textsOf(app)).toContain('Sign in');

  act(() => {
    const expirationTimestamp = Date.now() / 1000 + 86_400;
    const payload = { login: 'lea', auth_token: 'token', expirationTimestamp };
    store.dispatch({ type: 'auth/loginSucceed', payload });
    store.dispatch({
      type: 'purgatory/rootPurgatoryPassCheckedAsync/fulfilled',
      payload: { response: true },
      meta: { requestId: '' },
    });
  });
  await settle();
  expect(textsOf(app)).toContain('My spheres');

  const infos = '1. **a** @sam\n\n![](/a.png)\n\n|in a cell|\n|-|\n\n<iframe src="/b">c</iframe>';
  act(() => void store.dispatch({ type: 'CREATE_SPHERE', externalId: 'rich', sphere: { infos } }));

  const routes: [string, object | undefined, string][] = [
    ['AlertModal', { message: 'Something to know' }, 'Something to know'],
    ['SelectMenuModal', { title: 'A menu', initialValues: [], value: '' }, 'A menu'],
    ['ExternalLink', { uri: 'https://example.org/page' }, 'https://example.org/page'],
    ['ReportModal', { id: 1, reportTarget: 1 }, 'Report a message'],
    ['BlockModal', { id: 'sam', type: 0, completeName: 'Sam' }, 'Block Sam'],
    ['SphereBottomTab', { screen: 'Messages', params: { externalId: 'rich' } }, 'in a cell'],
    ['SphereBottomTab', { screen: 'Settings', params: { externalId: 'rich' } }, 'Leave the sphere'],
    ['AccountDeletionValidationModal', undefined, 'Confirm your account deletion'],
    ['NewMessage', { externalId: 'abc' }, 'Share in'],
    ['SearchGifs', { context: 'sphere', contextId: 'sphere abc' }, 'Attach a GIF'],
  ];
  for (const [name, params, text] of routes) {
    act(() => navigateRef(name, params));
    await settle();
    expect(textsOf(app)).toContain(text);
  }
  act(() => app.unmount());
});
