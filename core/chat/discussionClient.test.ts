import '../../discussions/testing/phoneRequests';
import { createHost, until } from '../../discussions/testing/host';
import { network } from '../../discussions/testing/phoneRequests';
import { type Platform, startPlatform } from '../../local-platform/startPlatform';
import { NativeConfig } from '../config/nativeConfig';
import { type ClientSetup, DiscussionClient } from './discussionClient';

jest.mock('../device/application', () => ({ instanceId: async () => 'this-phone' }));
jest.setTimeout(30_000);

let platform: Platform;
let stop: () => void;

beforeAll(async () => {
  ({ platform, stop } = await startPlatform());
});
afterAll(() => stop());
beforeEach(() => platform.control('reset', {}));
afterEach(async () => {
  DiscussionClient.destroy();
  await until(network.isQuiet);
});

const tokenOf = async (login: string) =>
  ((await platform.control('sessions/open', { login })) as { token: string }).token;

const atServer = (login: string) =>
  platform.control(`chat/people/${login}`) as Promise<{ pushTokens: string[] }>;

async function setupOf(login: string, fcmToken: string | null = null) {
  const callbacks = {
    onSessionStart: jest.fn(),
    onConnectionStatus_Attached: jest.fn(),
    onConnectionStatus_DisconnectedGracefully: jest.fn(),
  };
  const app = { xmppPushModuleName: 'App', supportMail: '', legalMentionsUrl: '' };
  const config = { app, env: { ...NativeConfig, ...platform.env } };
  const setup = { config, accessToken: await tokenOf(login), fcmToken, login, callbacks };
  return setup satisfies ClientSetup;
}

type Setup = Awaited<ReturnType<typeof setupOf>>;

const isAttached = ({ callbacks }: Setup) =>
  until(() => callbacks.onConnectionStatus_Attached.mock.calls.length);

test('without a client every call gives nothing, and runs no hook', async () => {
  const pre = jest.fn();
  DiscussionClient.getDiscussions(true, { pre });
  expect(DiscussionClient.getMessages('team', undefined, true, { pre })).toBeNull();
  expect(DiscussionClient.createNewDiscussion([])).toBeNull();
  expect(await DiscussionClient.getDiscussionInfoAsync('team')).toBe('');
  expect(await DiscussionClient.getOccupants('team')).toEqual([]);
  expect(pre).not.toHaveBeenCalled();
});

test("push is this phone's alone: neither no token nor a sign-out touches the other's", async () => {
  const tablet = createHost({
    api: { domain: `${platform.origin}/api`, accessToken: await tokenOf('lea') },
    boshUrl: `${platform.origin}/bosh`,
    mobileOptions: {
      enablePushNotifications: true,
      pushServerComponentJID: 'push.localhost',
      pushToken: 'tablet',
    },
  });
  await tablet.client.connectWithSession();
  await tablet.hears('onConnectionStatus_Attached');
  tablet.client.destroy();

  const early = await setupOf('lea');
  await DiscussionClient.initClient(early);
  await isAttached(early);
  DiscussionClient.destroy();
  const setup = await setupOf('lea', 'phone');
  await DiscussionClient.initClient(setup);
  await isAttached(setup);
  expect((await atServer('lea')).pushTokens).toEqual(['tablet', 'phone']);

  DiscussionClient.disablePushOnThisDevice();
  DiscussionClient.destroy();
  await until(network.isQuiet);
  expect(await atServer('lea')).toMatchObject({ devices: [], pushTokens: ['tablet'] });
  expect(setup.callbacks.onConnectionStatus_DisconnectedGracefully).not.toHaveBeenCalled();
  expect(DiscussionClient.getDiscussionNickName()).toBeUndefined();
});

test.each([
  ['the id of the device', false],
  ['its session', true],
])('a start that waits for %s does not outlive a sign-out', async (_, hasClient) => {
  const [former, next, surplus] = await Promise.all([
    setupOf('lea'),
    setupOf('sam'),
    setupOf('mina'),
  ]);
  const starting = DiscussionClient.initClient(former);
  if (hasClient) await starting;
  DiscussionClient.destroy();
  await Promise.all([DiscussionClient.initClient(next), DiscussionClient.initClient(surplus)]);
  await isAttached(next);
  expect(DiscussionClient.getDiscussionNickName()).toBe('sam');
  expect(former.callbacks.onSessionStart).not.toHaveBeenCalled();
  expect(surplus.callbacks.onSessionStart).not.toHaveBeenCalled();
});
