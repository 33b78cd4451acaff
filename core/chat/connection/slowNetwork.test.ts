import type { UnknownAction } from '@reduxjs/toolkit';
import { ApiClient } from '../../../discussions/apiClient';
import type { DiscussionSession } from '../../../discussions/types';
import { provideDom } from '../../../discussions/xmpp/dom.ts';
import { answerBosh } from '../../../local-platform/chat/bosh';
import { prebind } from '../../../local-platform/chat/prebind';
import { resetWorld } from '../../../local-platform/world';
import { NativeConfig } from '../../config/nativeConfig';
import { accountActions } from '../../session/account';
import { authActions } from '../../session/auth';
import { createAppStore } from '../../store/store';
import { initialAttachments } from '../../tables/attachments';
import { selectDiscussions, selectSortedDialogsByDiscussion } from '../selectors';
import { createDiscussionsService } from './discussionsService';

// The service, the client and the platform's own chat server together, with the time played.

jest.mock('../../device/application', () => ({ instanceId: async () => 'this-phone' }));
jest.setTimeout(60_000);
provideDom();

const [OPENED, LOADING, DONE] = [1, 3, 4];
const MINUTE = 60_000;
const env = {
  ...NativeConfig,
  XMPP_MUC_DOMAIN: 'muc.localhost',
  XMPP_PUSUB_DOMAIN: 'pubsub.localhost',
  XMPP_UPLOAD_DOMAIN: 'upload.localhost',
};

/** How many seconds an answer takes, and whether its beginning arrives meanwhile. */
type Network = { secondsFor: (answer: string) => number; trickles?: boolean };
const QUICK: Network = { secondsFor: () => 0 };
let network = QUICK;

const post = (body: string) => answerBosh(body, 'http://localhost');
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

class SlowRequest {
  readyState = 0;
  status = 0;
  responseText = '';
  onreadystatechange?: () => void;

  open() {
    this.readyState = OPENED;
  }

  setRequestHeader() {}
  getAllResponseHeaders() {}
  abort() {}

  async send(body: string) {
    const answer = await post(body);
    const seconds = network.secondsFor(answer);
    for (let second = 1; second <= seconds; second += 1) {
      await pause(1000);
      if (!network.trickles) continue;
      this.readyState = LOADING;
      this.responseText = answer.slice(0, (answer.length * second) / seconds);
    }
    Object.assign(this, { readyState: DONE, status: 200, responseText: answer });
    this.onreadystatechange?.();
  }
}
Object.assign(globalThis, { XMLHttpRequest: SlowRequest });

const startSession = jest
  .spyOn(ApiClient.prototype, 'startSession')
  .mockImplementation(
    async () => (await prebind(post, 'person-lea', 'phone')) as DiscussionSession,
  );

beforeAll(() => jest.useFakeTimers({ doNotFake: ['queueMicrotask'] }));
afterAll(() => jest.useRealTimers());

const withMessages = (seconds: number) => (answer: string) =>
  answer.includes('groupchat') ? seconds : 0;

function startWith(first: Network) {
  resetWorld();
  // What one test has taught about a slow network is forgotten by the next.
  jest.setSystemTime(Date.now() + 60 * MINUTE);
  startSession.mockClear();
  network = first;
  const store = createAppStore();
  const session = { login: 'lea', auth_token: 'token', expirationTimestamp: Date.now() };
  store.dispatch(authActions.loginSucceed(session as never) as UnknownAction);
  const account = { complete_name: 'Léa Moreau', sname: 'Léa', fname: 'Moreau' };
  store.dispatch({ type: accountActions.getMe.fulfilled.type, payload: account });
  const config = { env, app: {} } as never;
  const { link, operations } = createDiscussionsService({
    store,
    config,
    markPlace: () => () => false,
    openChat: () => {},
  });
  operations.init();
  return { store, link, operations };
}

test.each([
  [8, 35, 1],
  [12, 60, 2],
])('with answers after %d s the discussions show in %d s, in %d sessions', async (...numbers) => {
  const [seconds, mostSeconds, sessions] = numbers;
  const { store, link } = startWith({ secondsFor: () => seconds });
  await jest.advanceTimersByTimeAsync(mostSeconds * 1000);
  expect(selectDiscussions(store.getState())).not.toEqual([]);
  expect(link.getState()).toMatchObject({ isAttached: true, isIssueWithConnection: false });
  expect(startSession).toHaveBeenCalledTimes(sessions);
  link.stop();
});

test.each<[string, Network, number]>([
  ['every answer takes 12 s', { secondsFor: () => 12 }, 5],
  ['messages take 25 s, and short answers overtake them', { secondsFor: withMessages(25) }, 2],
  ['messages trickle in for 25 s', { secondsFor: withMessages(25), trickles: true }, 0],
])('when %s, the chat settles in one session', async (_, slow, mostNewSessions) => {
  const { store, link, operations } = startWith(QUICK);
  await jest.advanceTimersByTimeAsync(5000);
  const discussionId = selectDiscussions(store.getState())[0]?.id ?? '';

  /** Two messages in a row, twice a minute. */
  async function chatFor(minutes: number, text: string) {
    for (let turn = 0; turn < 2 * minutes; turn += 1) {
      for (const wait of [1000, 29_000]) {
        operations.send({ discussionId, text, attachments: initialAttachments });
        await jest.advanceTimersByTimeAsync(wait);
      }
    }
  }
  startSession.mockClear();
  network = slow;
  await chatFor(4, 'early');
  expect(startSession.mock.calls.length).toBeLessThanOrEqual(mostNewSessions);
  startSession.mockClear();
  await chatFor(4, 'settled');
  await jest.advanceTimersByTimeAsync(2 * MINUTE);

  expect(startSession).not.toHaveBeenCalled();
  const arrived = selectSortedDialogsByDiscussion(store.getState(), discussionId).filter(
    ({ body, sending }) => body === 'settled' && !sending,
  );
  expect(arrived).toHaveLength(16);
  link.stop();
});
