import type { UnknownAction } from '@reduxjs/toolkit';
import type { ClientCallbacks, Discussion, DiscussionMessage } from '../../../discussions/types';
import { accountActions } from '../../session/account';
import { authActions } from '../../session/auth';
import { sessionEnded } from '../../session/sessionEpoch';
import { type AppStore, createAppStore } from '../../store/store';
import { initialAttachments } from '../../tables/attachments';
import { selectRows } from '../conversation/rows';
import { DiscussionClient } from '../discussionClient';
import { selectDiscussionName, selectDiscussions, selectUnreadDialogsTotal } from '../selectors';
import { createDiscussionsService } from './discussionsService';

jest.mock('../discussionClient', () => ({
  DiscussionClient: new Proxy({} as Record<string | symbol, unknown>, {
    get(made, name) {
      made[name] ??= jest.fn(async () => {});
      return made[name];
    },
  }),
}));
const client = jest.mocked(DiscussionClient);

const ROOM = 'room';
const NOON = Date.parse('2030-03-01T12:00:00Z');
const MINUTE = 60_000;

/** Message n of the room, written at minute n after noon by the server's clock. */
const message = (n: number, more: Partial<DiscussionMessage> = {}): DiscussionMessage => ({
  id: `m${n}`,
  discussionId: ROOM,
  author: { id: 'bob', nickName: 'Bob' },
  body: `${n}`,
  stamp: new Date(NOON + n * MINUTE).toISOString(),
  temp: {},
  ...more,
});
const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, at) => from + at);

beforeEach(() => {
  jest.useFakeTimers({ now: NOON + 500 * MINUTE });
  jest.clearAllMocks();
  client.patienceLeft.mockReturnValue(0);
  client.getMessages.mockImplementation(() => `query ${client.getMessages.mock.calls.length}`);
});
afterEach(() => jest.useRealTimers());

const pass = (milliseconds = 0) => jest.advanceTimersByTimeAsync(milliseconds);
const clientsMade = () => client.initClient.mock.calls.length;
const reports = () => client.initClient.mock.lastCall?.[0].callbacks as Required<ClientCallbacks>;

function answerPage(messages: DiscussionMessage[], complete = false, queryId?: string) {
  const id = queryId ?? `query ${client.getMessages.mock.calls.length}`;
  for (const each of [...messages].reverse()) reports().onMessageResult(id, each);
  reports().onMessageResultMeta(ROOM, id, { complete, lastId: messages[0]?.id ?? 'textless' });
}
const page = (from: number, to: number) => range(from, to).map((n) => message(n));

const ANA = { complete_name: 'Ana Ruiz', sname: 'Ana', fname: 'Ruiz', external_id: 'ana' };

const openChat = jest.fn();
/** Whether people still are where they have begun a discussion. */
const isHere = jest.fn(() => true);

async function start(account: object | null = ANA) {
  const store = createAppStore();
  const signIn = (auth_token: string) =>
    ({ login: 'ana', auth_token, expirationTimestamp: Date.now() }) as never;
  store.dispatch(authActions.loginSucceed(signIn('first')) as UnknownAction);
  store.dispatch({ type: accountActions.getMe.fulfilled.type, payload: account });
  const { link, operations } = createDiscussionsService({
    store,
    config: {} as never,
    markPlace: () => isHere,
    openChat,
  });
  store.subscribe(link.checkTokens);
  operations.init();
  operations.init();
  await pass();
  const rows = () => selectRows(store.getState(), ROOM);
  return {
    ...operations,
    store,
    link,
    rows,
    texts: () => rows().map(({ dialog }) => dialog.body),
    unread: () => selectUnreadDialogsTotal(store.getState()),
    renewToken: () => store.dispatch(authActions.authStatusUpdated(signIn('second'))),
    write: (text: string) =>
      operations.send({ discussionId: ROOM, text, attachments: initialAttachments }),
  };
}

function attach(listed: Discussion[] = [{ id: ROOM, name: 'Room', rights: [] }]) {
  reports().onSessionStart('ana');
  reports().onConnectionStatus_Attached();
  reports().onGetDiscussions(listed);
}

/** Attached, with messages 1 to 20 held. */
async function startInRoom() {
  const app = await start();
  attach();
  app.getMessages(ROOM);
  answerPage(page(1, 20));
  return app;
}

describe('the connection', () => {
  test('is tried after 10 s, 20 s, 40 s, at most every five minutes, and at once with the network', async () => {
    const { link } = await start();
    for (const [made, seconds] of [10, 20, 40, 80, 160, 300, 300].entries()) {
      await pass(seconds * 1000 - 1);
      expect(clientsMade()).toBe(made + 1);
      await pass(1);
      expect(clientsMade()).toBe(made + 2);
    }
    expect(link.getState().isIssueWithConnection).toBe(true);
    link.setReachable(false);
    await pass(60 * MINUTE);
    expect(clientsMade()).toBe(8);
    link.setReachable(true);
    await pass();
    attach();
    await pass(60 * MINUTE);
    expect(clientsMade()).toBe(9);
    expect(link.getState()).toMatchObject({ isAttached: true, isIssueWithConnection: false });
  });

  test('comes back with the same client, but not with an old token, and not in a loop', async () => {
    const { renewToken } = await startInRoom();
    reports().onConnectionStatus_Disconnected('conflict');
    reports().onSessionStart('ana');
    reports().onConnectionStatus_Disconnected('conflict');
    expect(client.connect).toHaveBeenCalledTimes(1);
    attach();
    renewToken();
    await pass(60 * MINUTE);
    expect(clientsMade()).toBe(1);
    reports().onConnectionStatus_Disconnected('item-not-found');
    await pass();
    expect(client.initClient.mock.lastCall?.[0].accessToken).toBe('second');
  });

  test('is made anew when the list of discussions never comes', async () => {
    await start();
    reports().onConnectionStatus_Attached();
    await pass(10_000);
    expect(clientsMade()).toBe(2);
  });

  test('is made anew after a long sleep, and for a push token that comes late', async () => {
    const { link, store } = await startInRoom();
    link.backInFront(5000);
    await pass();
    expect(clientsMade()).toBe(1);
    link.backInFront(24 * 60 * MINUTE);
    await pass();
    expect(clientsMade()).toBe(2);
    attach();
    store.dispatch({ type: 'messaging/fcmTokenSet', payload: 'push' });
    await pass();
    expect(client.initClient.mock.lastCall?.[0].fcmToken).toBe('push');
  });

  test.each([
    ['waits for the account', null, 0],
    ['needs no name in the account', { complete_name: '', sname: '', fname: '' }, 1],
  ])('%s', async (_, account, made) => {
    await start(account);
    expect(clientsMade()).toBe(made);
  });

  test('is not heard after the sign-out', async () => {
    const { texts } = await startInRoom();
    sessionEnded();
    reports().onHandleGroupMessage(message(21));
    expect(texts()).toHaveLength(20);
  });

  test('a rename that is refused or not answered fails', async () => {
    const { setDiscussionName } = await startInRoom();
    const refused = setDiscussionName(ROOM, 'New');
    reports().onHandleStanzaError({ discussionID: ROOM } as never);
    await expect(refused).rejects.toThrow();
    await Promise.all([expect(setDiscussionName(ROOM, 'New')).rejects.toThrow(), pass(10_000)]);
  });
});

describe('messages', () => {
  test.each([
    ['meets what is held', 15, range(1, 34)],
    ['leaves a gap', 31, range(31, 50)],
  ])('a listing finds news, and the newest page %s', async (_, from, held) => {
    const { texts } = await startInRoom();
    answerPage([message(from + 19)], false, 'of the listing');
    expect(texts()).toHaveLength(20);
    answerPage(page(from, from + 19));
    expect(texts()).toEqual(held.map(String));
  });

  test.each([-300, 300])('keep their order when this phone is %d minutes off', async (off) => {
    const { texts, getMessages } = await startInRoom();
    const live = (n: number) =>
      reports().onHandleGroupMessage(message(n, { stamp: message(n + off).stamp }));
    range(21, 45).forEach(live);
    getMessages(ROOM);
    live(46);
    answerPage(page(26, 45));
    live(46);
    expect(texts()).toEqual(range(1, 46).map(String));
  });

  test('a page that a session never got is asked for by the next', async () => {
    const { texts, getMessages } = await startInRoom();
    reports().onConnectionStatus_Disconnected('conflict');
    reports().onSessionStart('ana');
    getMessages(ROOM);
    reports().onConnectionStatus_Disconnected('connection-timeout');
    attach();
    client.getMessages.mockClear();
    answerPage([message(22)], false, 'of the listing');
    expect(client.getMessages).toHaveBeenCalledTimes(1);
    answerPage(page(3, 22));
    expect(texts()).toEqual(range(1, 22).map(String));
  });

  test('a newest page that stays away is asked for again, with more patience and not for ever', async () => {
    const { store, getMessages } = await startInRoom();
    client.getMessages.mockClear();
    getMessages(ROOM);
    for (const [at, seconds] of [20, 40, 80].entries()) {
      await pass(seconds * 1000 - 1);
      expect(client.getMessages).toHaveBeenCalledTimes(at + 1);
      await pass(1);
    }
    await pass(60 * MINUTE);
    expect(client.getMessages).toHaveBeenCalledTimes(3);
    expect(store.getState().loads[`dialogs ${ROOM}`]).toMatchObject({ name: 'NetworkError' });
  });

  test('a page that comes late is taken all the same', async () => {
    const { store, texts, getMessages, getOlderMessages } = await startInRoom();
    getOlderMessages(ROOM);
    await pass(20_000);
    expect(store.getState().loads[`dialogs ${ROOM}`]).toMatchObject({ name: 'NetworkError' });
    answerPage(page(-19, 0));
    expect(texts()).toEqual(range(-19, 20).map(String));
    expect(store.getState().loads[`dialogs ${ROOM}`]).toBe('done');

    getMessages(ROOM);
    const first = `query ${client.getMessages.mock.calls.length}`;
    await pass(20_000);
    reports().onHandleGroupMessage(message(41));
    for (const queryId of [first, undefined]) {
      answerPage(page(21, 40), false, queryId);
      expect(texts()).toEqual(range(21, 41).map(String));
    }
  });

  test('a page is not asked for twice while the server answers', async () => {
    const { getMessages } = await startInRoom();
    client.getMessages.mockClear();
    client.patienceLeft.mockReturnValue(1);
    getMessages(ROOM);
    await pass(60 * MINUTE);
    expect(client.getMessages).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['fills the hole', 30, 1, range(1, 30)],
    ['leaves what lies before it to the paging', 45, 1, range(26, 45)],
    ['does so in a later session too', 45, 2, range(26, 45)],
  ])('a new session is handed all but one, and its page %s', async (_, last, sessions, held) => {
    const { texts } = await startInRoom();
    reports().onConnectionStatus_Disconnected('connection-timeout');
    reports().onSessionStart('ana');
    for (const each of page(22, last)) reports().onHandleGroupMessage(each);
    for (const _ of range(1, sessions)) attach();
    client.getMessages.mockClear();
    answerPage([message(last)], false, 'of the listing');
    answerPage(page(last - 19, last));
    expect(texts()).toEqual(held.map(String));

    attach();
    answerPage([message(last)], false, 'of the listing');
    expect(client.getMessages).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['the last day of all', '+275760-09-13T00:00:00.000Z'],
    ['the first day of all', '-271821-04-20T00:00:00.000Z'],
    ['an hour from now', message(560).stamp],
    ['no date', 'soon'],
  ])('one that is stamped with %s counts from its reception', async (_, stamp) => {
    const { store, rows, texts } = await startInRoom();
    reports().onCreateDiscussion({ id: 'other', name: 'Other', rights: [] });
    reports().onHandleGroupMessage(message(21, { stamp }));
    reports().onHandleGroupMessage(message(22));
    expect(texts()).toEqual(range(1, 22).map(String));
    expect(rows().at(-2)?.dialog.stamp).toBe(new Date().toISOString());
    await pass(MINUTE);
    reports().onHandleGroupMessage(message(501, { discussionId: 'other' }));
    expect(selectDiscussions(store.getState()).map(({ id }) => id)).toEqual(['other', ROOM]);
  });

  test('a forged stamp in the archive neither turns its page round nor lies ahead', async () => {
    const { store, texts, getMessages } = await start();
    attach();
    getMessages(ROOM);
    const stamp = '+275760-09-13T00:00:00.000Z';
    answerPage([message(1, { stamp }), ...page(2, 4), message(5, { stamp })]);
    expect(texts()).toEqual(range(1, 5).map(String));
    expect(selectDiscussions(store.getState())[0]?.lastDialogReceived).toBe(message(500).stamp);
  });

  test.each([-7, 7])('a phone %d minutes off keeps the archive’s times and order', async (off) => {
    jest.setSystemTime(NOON + (21 + off) * MINUTE);
    const { store, rows, texts, write } = await startInRoom();
    const listed = ['other', ROOM].map((id) => ({ id, name: id, rights: [] }));
    reports().onGetDiscussions(listed);
    await pass(1000);
    reports().onMessageResult('last', message(19, { id: 'o19', discussionId: 'other' }));
    reports().onMessageResultMeta('other', 'last', { complete: true });
    expect(selectDiscussions(store.getState()).map(({ id }) => id)).toEqual([ROOM, 'other']);
    expect(rows().map(({ dialog }) => dialog.stamp)).toEqual(page(1, 20).map(({ stamp }) => stamp));

    reports().onHandleGroupMessage(message(21));
    reports().onHandleGroupMessage(message(22, { stamp: new Date().toISOString() }));
    write('23');
    expect(texts()).toEqual(range(1, 23).map(String));
  });

  test('a phone that is minutes behind lists its discussions by who spoke last', async () => {
    jest.setSystemTime(NOON + 17 * MINUTE);
    const { store } = await startInRoom();
    const order = () => selectDiscussions(store.getState()).map(({ id }) => id);
    reports().onGetDiscussions([ROOM, 'one', 'two'].map((id) => ({ id, name: id, rights: [] })));
    // On entering, a room tells its last message with the server's stamp.
    reports().onHandleGroupMessage(message(23, { discussionId: 'one' }));
    await pass(1000);
    reports().onHandleGroupMessage(message(22, { discussionId: 'two' }));
    expect(order()).toEqual(['one', 'two', ROOM]);

    reports().onHandleGroupMessage(message(24, { stamp: new Date().toISOString() }));
    expect(order()).toEqual([ROOM, 'one', 'two']);
  });

  test('one that came before its discussion was listed puts it first', async () => {
    const { store } = await startInRoom();
    reports().onHandleGroupMessage(message(21, { discussionId: 'new' }));
    reports().onGetDiscussions([ROOM, 'new'].map((id) => ({ id, name: id, rights: [] })));
    expect(selectDiscussions(store.getState()).map(({ id }) => id)).toEqual(['new', ROOM]);
  });

  test('without an id they stay apart, are unescaped once, and are never named to the server', async () => {
    const { texts, markAsRead } = await startInRoom();
    reports().onHandleGroupMessage(message(21, { id: '0', body: '&amp;lt;' }));
    reports().onHandleGroupMessage(message(21, { id: '0', body: 'a &amp; b' }));
    expect(texts().slice(-2)).toEqual(['&lt;', 'a & b']);
    markAsRead(ROOM);
    expect(client.publishLatestReadMessageEvent.mock.lastCall?.[0].id).toBe('m20');
  });

  test.each([1, 3, 5])('keep their order and their day when number %d has no stamp', async (n) => {
    const { rows, texts, getMessages } = await start();
    attach();
    getMessages(ROOM);
    answerPage(range(1, 5).map((each) => message(each, each === n ? { stamp: '' } : {})));
    expect(texts()).toEqual(range(1, 5).map(String));
    expect(rows()[0]?.dialog.time).toBeGreaterThan(NOON);
  });

  test('older ones are reached past a page without a text, and asked for no more at the beginning', async () => {
    const { texts, getOlderMessages } = await startInRoom();
    getOlderMessages(ROOM);
    answerPage([]);
    answerPage(page(-3, 0), true);
    getOlderMessages(ROOM);
    const cursors = client.getMessages.mock.calls.map(([, before]) => before);
    expect(cursors).toEqual([undefined, 'm1', 'textless']);
    expect(texts()).toEqual(range(-3, 20).map(String));
  });

  test('a live one is its author’s, whoever wrote before and whoever has the same name', async () => {
    const { rows } = await startInRoom();
    const live = (n: number, nickName: string) =>
      reports().onHandleGroupMessage(message(n, { author: { nickName } }));
    live(21, 'Cleo');
    live(22, 'Dan');
    live(23, 'Ana Ruiz');
    expect(rows().slice(-3)).toMatchObject([
      { beginsRun: true, isOwner: false },
      { beginsRun: true, isOwner: false },
      { isOwner: true },
    ]);
    reports().onAddParticipant({ id: 'other', discussionId: ROOM, jid: '', nick: 'Ana Ruiz' });
    expect(rows().at(-1)).toMatchObject({ isOwner: false, authorId: 'other' });
  });
});

describe('what is sent', () => {
  const echo = (n: number) =>
    message(n, {
      author: { id: 'ana', nickName: 'Ana Ruiz' },
      body: 'mine',
      temp: { id: client.sendMessage.mock.lastCall?.[2]?.tempId },
    });

  test('is not taken before the client is attached', async () => {
    const { write } = await start();
    reports().onSessionStart('ana');
    expect(write('mine')).toBe(false);
  });

  test('keeps its row and its place when the echo comes, and is never unread', async () => {
    const { write, rows, texts, unread, markAsRead } = await startInRoom();
    markAsRead(ROOM);
    write('mine');
    reports().onHandleGroupMessage(message(21));
    const before = [rows().map(({ key }) => key), texts(), unread()];
    reports().onHandleGroupMessage(echo(22));
    expect([rows().map(({ key }) => key), texts(), unread()]).toEqual(before);
    expect(rows().at(-1)?.dialog.sending).toBeUndefined();
    expect(unread()).toBe(1);
  });

  test.each([
    ['the newest page holds it', () => [[...page(2, 20), echo(21)]], undefined],
    ['the newest page lacks it', () => [page(2, 21)], 'failed'],
    ['the newest page doesn’t reach back', () => [page(31, 50)], 'handedOver'],
    ['the page before holds it', () => [page(31, 50), [echo(21), ...page(22, 30)]], undefined],
    ['the page before lacks it', () => [page(31, 50), page(11, 30)], 'failed'],
  ])('without an echo: %s', async (_, pages, step) => {
    const { write, rows, getMessages } = await startInRoom();
    const mine = () => rows().filter(({ dialog }) => dialog.body === 'mine');
    getMessages(ROOM);
    write('mine');
    answerPage(page(1, 20));
    expect(mine()[0]?.dialog.sending?.step).toBe('handedOver');
    await pass(10_000);
    for (const each of pages()) answerPage(each);
    expect(mine().map(({ dialog }) => dialog.sending?.step)).toEqual([step]);
  });

  test('and went down with its session is sent once more, before what was written since', async () => {
    const { write, rows } = await startInRoom();
    const sent = () => client.sendMessage.mock.calls.map(([, text]) => text);
    const steps = () => rows().flatMap(({ dialog }) => dialog.sending?.step ?? []);
    async function breakDown() {
      reports().onConnectionStatus_Disconnected('connection-timeout');
      attach();
      client.sendMessage.mockClear();
      answerPage([message(20)], false, 'of the listing');
    }
    write('arrived');
    write('lost');
    write('lost too');
    const [arrived, lost] = client.sendMessage.mock.calls.map(([, , data]) => data?.tempId);
    await breakDown();
    write('new');
    await pass();
    expect(sent()).toEqual([]);
    answerPage(page(22, 41));
    answerPage([...page(2, 20), message(21, { body: 'arrived', temp: { id: arrived } })]);
    await pass();
    expect(sent()).toEqual(['lost', 'lost too', 'new']);
    expect(client.sendMessage.mock.calls[0]?.[2]).toEqual({ tempId: lost });

    await breakDown();
    answerPage(page(2, 41));
    expect(sent()).toEqual(['new']);
    expect(steps()).toEqual(['failed', 'failed', 'handedOver']);
  });

  test('does not wait for ever for an archive that refuses to tell', async () => {
    const { write } = await startInRoom();
    write('lost');
    reports().onConnectionStatus_Disconnected('connection-timeout');
    attach();
    client.sendMessage.mockClear();
    write('new');
    const id = `query ${client.getMessages.mock.calls.length}`;
    reports().onHandleStanzaError({ id, discussionID: ROOM } as never);
    await pass();
    expect(client.sendMessage.mock.calls.map(([, text]) => text)).toEqual(['new']);
  });
});

describe('a new discussion', () => {
  const guests = ['bob', 'cleo'].map((id) => ({ id, login: id, firstName: id }));
  const asked = () => client.createNewDiscussion.mock.calls.map(([, , id]) => id);
  const nameless = { id: 'new', name: '', rights: [] };
  const title = (store: AppStore) => selectDiscussionName(store.getState(), 'new');

  function breakDown(listed = [nameless]) {
    reports().onConnectionStatus_Disconnected('connection-timeout');
    attach(listed);
  }

  beforeEach(() => void client.createNewDiscussion.mockReturnValue('new'));

  test('that was cut off is finished by the next session, and opens for whoever still waits', async () => {
    const { createNewDiscussion, store } = await startInRoom();
    const press = createNewDiscussion(guests);
    reports().onGetDiscussions([nameless]);
    expect(asked()).toEqual([undefined]);
    expect(title(store)).toBe('bob, cleo');
    breakDown();
    expect(asked()).toEqual([undefined, 'new']);
    reports().onCreateDiscussion({ ...nameless, name: 'bob, cleo, Ana' });
    await press;
    expect(openChat.mock.calls).toEqual([['new']]);

    // It may have been ended meanwhile: its room is asked, and nothing begun again.
    breakDown([]);
    expect(asked()).toHaveLength(2);
    breakDown();
    expect(asked()).toEqual([undefined, 'new', 'new']);
    expect(title(store)).toBe('bob, cleo, Ana');
    reports().onCreateDiscussion({ ...nameless, name: 'bob, cleo, Ana' });
    reports().onSetDiscussionName('new', 'bob, cleo');
    expect(openChat).toHaveBeenCalledTimes(1);
    breakDown();
    expect(asked()).toHaveLength(3);
  });

  test('opens nothing over what its beginner has gone on to', async () => {
    const { createNewDiscussion, store } = await startInRoom();
    isHere.mockReturnValueOnce(false);
    const press = createNewDiscussion(guests);
    reports().onCreateDiscussion({ ...nameless, name: 'bob, cleo, Ana' });
    await press;
    expect(openChat).not.toHaveBeenCalled();
    expect(title(store)).toBe('bob, cleo, Ana');
  });

  test('is the same one when it is begun again, until it is whole', async () => {
    const { createNewDiscussion } = await startInRoom();
    const begin = async (people = guests) => {
      const press = createNewDiscussion(people);
      await Promise.all([expect(press).rejects.toThrow(), pass(30_000)]);
    };
    await begin();
    await begin(guests.toReversed());
    await begin(guests.slice(1));
    reports().onGetDiscussions([{ ...nameless, name: 'bob, cleo' }]);
    await begin();
    expect(asked()).toEqual([undefined, 'new', undefined, undefined]);
  });
});

test('what a listing lacks stays, and its rooms are asked one after the other', async () => {
  const { store } = await start();
  const listed = ['one', 'two', 'three', ROOM].map((id) => ({ id, name: id, rights: [] }));
  attach(listed);
  const asked = () => client.enterDiscussion.mock.calls.map(([id]) => id);
  let answer = () => {};
  client.enterDiscussion.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  reports().onGetDiscussions(listed.slice(3));
  await pass();
  expect(asked()).toEqual(['one']);
  answer();
  await pass();
  reports().onLeaveDiscussionPermanently('two');
  expect(asked()).toEqual(['one', 'two']);
  reports().onGetDiscussions(listed.slice(2));
  answer();
  await pass();
  expect(asked()).toEqual(['one', 'two', 'one', 'three']);
  expect(selectDiscussions(store.getState())).toHaveLength(3);
});

test('of two read marks the newer one counts, here and on the server', async () => {
  const { unread, markAsRead, getMessages } = await startInRoom();
  const report = (id: string) => reports().onLatestReadMessageUpdated({ discussionId: ROOM, id });
  report('m17');
  expect(unread()).toBe(3);
  markAsRead(ROOM);
  attach();
  report('m17');
  expect(unread()).toBe(0);
  expect(client.publishLatestReadMessageEvent.mock.calls.map(([{ id }]) => id)).toEqual([
    'm20',
    'm20',
  ]);

  report('m24');
  getMessages(ROOM);
  answerPage(page(6, 25));
  expect(unread()).toBe(1);

  report('long gone');
  markAsRead(ROOM);
  expect(client.publishLatestReadMessageEvent.mock.lastCall?.[0].id).toBe('m25');
});

test('a read mark that comes back late is not followed by another', async () => {
  const { markAsRead } = await startInRoom();
  const read = ['m21', 'm22', 'm23'];
  for (const id of read) {
    reports().onHandleGroupMessage(message(Number(id.slice(1))));
    markAsRead(ROOM);
  }
  for (const id of read) reports().onLatestReadMessageUpdated({ discussionId: ROOM, id });
  expect(client.publishLatestReadMessageEvent.mock.calls.map(([{ id }]) => id)).toEqual(read);
});

test('a favourite that the list lacks is none, and a listing keeps the other marks', async () => {
  const { store, markAsRead } = await startInRoom();
  const discussion = () => store.getState().discussions.entities[ROOM];
  markAsRead(ROOM);
  reports().onAddToFavorites({ id: ROOM, name: '', bookmarked: true });
  attach();
  expect(discussion()).toMatchObject({ bookmarked: true, latestReadDialogId: 'm20' });
  reports().onGetFavorites([]);
  expect(discussion()?.bookmarked).toBe(false);
});
