import { startPlatformStub } from '../api/platformStub';
import { waitFor } from '../api/waitFor';
import { createAppStore } from '../store/store';
import { getOrgCharter } from './charters';
import { fetchSubOrganizations } from './requests';
import { getActiveSphere, getSummary, SUMMARY } from './summary';

jest.mock('../device/crashReports', () => ({ recordError: jest.fn() }));

const platform = startPlatformStub();

/** What the store holds once the platform has given this result. */
async function stateAfter(request: ReturnType<typeof getOrgCharter>, result: unknown) {
  platform.answer = () => ({ body: { result } });
  const store = createAppStore();
  const known = { type: 'FETCH_SUB_ORGANIZATIONS_SUCCESS', payload: [{ id: 1, name: 'One' }] };
  store.dispatch(known);
  const settled = new Promise<void>((resolve) => {
    store.subscribe(() => {
      const { charters, ui } = store.getState();
      if (platform.received.length > 0 && !charters.isLoading && ui.actions.length === 0) resolve();
    });
  });
  store.dispatch({ ...request, doNotCheck: true });
  await settled;
  return store.getState();
}

test.each([[null], ['none']])(
  'a federation that comes as %j leaves the known one',
  async (result) => {
    const { federations } = await stateAfter(fetchSubOrganizations(1), result);
    expect(federations.suborganizations).toEqual([{ id: 1, name: 'One' }]);
    expect(federations.error).not.toBeNull();
  },
);

test('a charter without a text is none that could be accepted', async () => {
  const { charters } = await stateAfter(getOrgCharter(1), { content: null });
  expect(charters.charter).toBe('');
});

test.each([
  { body: { result: null } },
  { body: { result: {} } },
  { body: { result: { categories: null } } },
  { status: 503 },
])(
  'a home that comes as %j leaves the known one, says that it failed, and asks for nothing behind it',
  async (answer) => {
    platform.answer = () => answer;
    const store = createAppStore();
    const expirationTimestamp = Date.now() / 1000 + 86_400;
    const session = { login: 'anna', auth_token: 'token', expirationTimestamp };
    store.dispatch({ type: 'auth/loginSucceed', payload: session });
    store.dispatch({ type: 'LOAD_SUMMARY_SUCCESS', payload: { categories: [{ id: 7 }] } });
    store.dispatch({ ...getSummary(), doNotCheck: true });
    await waitFor(() => !['running', undefined].includes(store.getState().loads[SUMMARY] as never));
    const { summary, loads } = store.getState();
    expect(summary).toMatchObject({ orgs: [7], isLoading: false });
    expect(loads[SUMMARY]).toHaveProperty('message');
    await store.dispatch(getActiveSphere());
    const asked = platform.received.map(({ url }) => url.split('?')[0]);
    expect(asked).toEqual(['/api/person/getSpheres', '/api/sphere/lastActive']);
  },
);
