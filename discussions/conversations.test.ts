import './testing/phoneRequests';
import { PASSWORD } from '../local-platform/accounts';
import { hasEjabberd, startEjabberd } from '../local-platform/chat/ejabberd/startEjabberd';
import { type Platform, startPlatform } from '../local-platform/startPlatform';
import { createHost, type Host, until } from './testing/host';
import { download, network } from './testing/phoneRequests';
import type { ClientCallbacks, ClientUser, DiscussionGuest } from './types';

// The same conversations with the platform's small service and with a real server, so that the
// small one can't drift. Nothing is reset between them: each has rooms of its own.

jest.setTimeout(60_000);

type Server = { url: string; stop?: () => Promise<void> };
type Person = Host & { guest: DiscussionGuest };

const NAMES: Record<string, Partial<ClientUser>> = {
  ines: { firstName: 'Inès', lastName: 'Caron', avatar: { url: 'https://a.example/i?s=1&t=2' } },
  tom: { firstName: 'Tom', lastName: 'Becker' },
  paul: { firstName: 'Paul', lastName: 'Girard' },
  hugo: { firstName: 'Jean', lastName: 'Martin' },
  otto: { firstName: 'Jean', lastName: 'Martin' },
};

const guest = (login: string): DiscussionGuest => ({
  id: `person-${login}`,
  login,
  ...NAMES[login],
});

let platform: Platform;
let stopPlatform: () => void;
let server: Server;
let people: Person[] = [];

beforeAll(async () => {
  ({ platform, stop: stopPlatform } = await startPlatform());
});
afterAll(() => stopPlatform());

// The pause before strophe.js repeats a request outlasts its connection, and would keep Jest waiting.
const timers = jest.spyOn(globalThis, 'setTimeout');
afterAll(() => {
  for (const { value } of timers.mock.results) clearTimeout(value);
});

afterEach(async () => {
  network.mend();
  for (const person of people) {
    person.forget();
    person.client.disconnect();
  }
  await Promise.all(people.map(({ hears }) => hears('onConnectionStatus_DisconnectedGracefully')));
  people = [];
});

/** As the app does: a listing with every session. */
async function device(
  login: string,
  id = 'phone',
  callbacks: ClientCallbacks = {},
): Promise<Person> {
  const { token } = (await platform.control('sessions/open', { login })) as { token: string };
  const host: Host = createHost({
    me: guest(login),
    api: { domain: `${platform.origin}/api`, accessToken: token },
    resource: { type: 'mobile', id },
    // The query lets a test cut one person off.
    boshUrl: `${server.url}?${login}`,
    callbacks: {
      onConnectionStatus_Attached: () => host.client.getDiscussions(true),
      ...callbacks,
    },
  });
  const person = { ...host, guest: guest(login) };
  people.push(person);
  return person;
}

async function connect(person: Person) {
  person.forget();
  await person.client.connectWithSession();
  await person.hears('onGetDiscussions');
  await settled(person);
  return person;
}

const online = async (login: string, id?: string) => connect(await device(login, id));

/** The server has dealt with what this person has sent, and with what that led to. */
async function settled({ client }: Person) {
  for (let round = 0; round < 3; round += 1) await client.getDiscussionsAsync();
}

async function offline(person: Person) {
  person.client.disconnect();
  await person.hears('onConnectionStatus_DisconnectedGracefully');
}

const isListed = (person: Person, id: string) =>
  person.hears('onGetDiscussions', (list) => list.some((each) => each.id === id));

const meets = (person: Person, id: string, other: Person) =>
  person.hears(
    'onAddParticipant',
    (each) => each.discussionId === id && each.id === other.guest.id && each.active,
  );

async function gather(id: string, members: Person[]) {
  await Promise.all(members.flatMap((one) => members.map((other) => meets(one, id, other))));
  for (const member of members.slice(1)) await isListed(member, id);
  for (const member of members) await settled(member);
}

async function group() {
  const [ines, tom, paul] = await Promise.all([online('ines'), online('tom'), online('paul')]);
  const id = ines.client.createNewDiscussion([tom.guest, paul.guest]) ?? '';
  await gather(id, [ines, tom, paul]);
  return { id, ines, tom, paul };
}

const live = (person: Person, id: string) =>
  person
    .told('onHandleGroupMessage')
    .flatMap(([message]) => (message.discussionId === id ? message.body : []));

const receives = async (person: Person, id: string, body: string) =>
  (await person.hears('onHandleGroupMessage', (m) => m.discussionId === id && m.body === body))[0];

async function page(person: Person, id: string, lastMessageId?: string, markAsRead = false) {
  const queryId = person.client.getMessages(id, { lastMessageId, markAsRead });
  const [, , meta] = await person.hears('onMessageResultMeta', (_, query) => query === queryId);
  const results = person.told('onMessageResult').filter(([query]) => query === queryId);
  return { ...meta, messages: results.map(([, message]) => message) };
}

function conversations() {
  test('a group is created, its guests are invited, and everybody knows everybody', async () => {
    const { id, ines, tom } = await group();
    const rights = ['UPDATE', 'LEAVE_PERMANENTLY', 'DESTROY'];
    expect(ines.told('onCreateDiscussion')).toEqual([[{ id, name: 'Tom, Paul, Inès', rights }]]);
    expect(ines.told('onSetDiscussionName')).toEqual([[id, 'Tom, Paul']]);
    expect((await isListed(tom, id))[0]).toContainEqual({ id, name: 'Paul, Inès', rights });

    const [withPicture] = await meets(tom, id, ines);
    expect(withPicture).toMatchObject({ nick: 'Inès Caron', affiliation: 'owner' });
    expect(withPicture.avatar?.url).toBe('https://a.example/i?s=1&t=2');
    expect((await meets(ines, id, tom))[0].avatar).toBeUndefined();

    expect(await tom.client.getDiscussionInfoAsync(id)).toBe(id);
    expect(await tom.client.getDiscussionOccupants(id)).toHaveLength(3);
    await expect(tom.client.getDiscussionInfoAsync('nowhere')).rejects.toMatchObject({
      condition: 'item-not-found',
    });
  });

  test('a message comes back with its temporary id, and is read on the other device too', async () => {
    const { id, ines, tom } = await group();
    const tablet = await online('ines', 'tablet');
    ines.client.sendMessage(id, 'a < b & "c"\u0007\n😀', { tempId: 'temp-1' });

    const body = 'a &lt; b &amp; &quot;c&quot;\n😀';
    const echo = await receives(ines, id, body);
    const author = { id: 'person-ines', nickName: 'Inès Caron' };
    expect(echo).toMatchObject({ author, temp: { id: 'temp-1' } });
    expect(await receives(tom, id, body)).toMatchObject({ id: echo.id, author });
    await tablet.hears('onLatestReadMessageUpdated', (marker) => marker.id === echo.id);

    tom.client.sendMessage(id, 'answer');
    const answer = await receives(ines, id, 'answer');
    ines.client.publishLatestReadMessageEvent({ discussionId: id, id: answer.id });
    await tablet.hears('onLatestReadMessageUpdated', (marker) => marker.id === answer.id);
    await offline(tablet);
    await connect(tablet);
    const markers = tablet.told('onLatestReadMessageUpdated').flat();
    expect(markers.filter((marker) => marker.discussionId === id)).toEqual([
      { discussionId: id, id: answer.id },
    ]);
  });

  test('the archive is read page by page, back to the first message', async () => {
    const { id, ines, tom } = await group();
    expect(await page(tom, id, undefined, true)).toEqual({ complete: true, messages: [] });
    const texts = Array.from({ length: 45 }, (_, index) => `n° ${index}`);
    for (const text of texts) ines.client.sendMessage(id, text, { tempId: `temp-${text}` });
    const newest = await receives(tom, id, 'n° 44');
    expect(live(tom, id)).toEqual(texts);

    const first = await page(tom, id, undefined, true);
    const second = await page(tom, id, first.messages.at(-1)?.id, true);
    const third = await page(tom, id, second.messages.at(-1)?.id, true);
    const pages = [first, second, third];
    expect(pages.map(({ complete }) => complete)).toEqual([false, false, true]);
    const read = pages.flatMap(({ messages }) => messages);
    expect(read.map(({ body }) => body)).toEqual(texts.toReversed());
    expect(read[0]).toEqual({ ...newest, stamp: expect.stringMatching(/^\d{4}-.*Z$/) });

    await tom.hears('onLatestReadMessageUpdated', (marker) => marker.discussionId === id);
    const markers = tom.told('onLatestReadMessageUpdated').flat();
    const moves = markers.filter((marker) => marker.discussionId === id);
    expect(moves.map((marker) => marker.id)).toEqual([newest.id]);
  });

  test('favourites are kept, told to the other device, and removed', async () => {
    const [phone, tablet] = await Promise.all([online('nora'), online('nora', 'tablet')]);
    expect(await phone.hears('onGetFavorites')).toEqual([[]]);
    phone.client.addToFavorites('one', 'One');
    phone.client.addToFavorites('two', 'Two ⊹');
    await tablet.hears('onAddToFavorites', ({ id }) => id === 'two');
    phone.client.removeFromFavorites('one');
    await phone.hears('onRemoveFromFavorites', (id) => id === 'one');

    tablet.forget();
    tablet.client.getFavorites();
    const [favorites] = await tablet.hears('onGetFavorites');
    expect(favorites).toEqual([{ id: 'two', name: 'Two', bookmarked: true }]);
  });

  test('a file is sent and fetched', async () => {
    const { id, ines, tom } = await group();
    const data = new TextEncoder().encode('..some bytes..').subarray(2, 12);
    const file = { name: 'a note.txt', type: 'text/plain', size: data.length, data };
    const url = await ines.client.uploadFile(file);
    expect(url).toMatch(/^http:\/\/upload\.localhost:\d+\/.*\/a_note\.txt$/);
    ines.client.sendFile(id, url);
    expect((await receives(tom, id, url)).attachedUrl).toBe(url);
    expect((await page(tom, id)).messages[0]?.attachedUrl).toBe(url);
    expect(await download(url)).toEqual([200, 'some bytes']);

    await expect(ines.client.uploadFile({ ...file, size: 104_857_600 })).rejects.toThrow(
      'File size exceeds limit of 104857600 bytes',
    );
  });

  test('a group is renamed, stepped out of, left for good and destroyed', async () => {
    const { id, ines, tom, paul } = await group();
    tom.client.setDiscussionName(id, 'Paul, & co');
    await tom.hears('onSetDiscussionName', (_, name) => name === 'Paul, & co');
    const listed = await paul.client.getDiscussionsAsync();
    expect(listed.find((each) => each.id === id)?.name).toBe('Paul, & co');

    paul.client.leaveDiscussion(id);
    await ines.hears(
      'onParticipantPresenceChanged',
      ({ type, participant }) => type === 'unavailable' && participant.discussionId === id,
    );
    ines.client.sendMessage(id, 'meanwhile');
    await receives(ines, id, 'meanwhile');
    paul.client.joinDiscussion(id, 1);
    await paul.hears('onMessageResult', (_, { body }) => body === 'meanwhile');
    expect(live(paul, id)).toEqual([]);

    paul.client.leaveDiscussionPermanently(id);
    await paul.hears('onLeaveDiscussionPermanently', (left) => left === id);
    await ines.hears('onRemoveParticipant', (gone) => gone.id === 'person-paul');
    expect((await paul.client.getDiscussionsAsync()).map((each) => each.id)).not.toContain(id);

    tom.client.destroyDiscussion(id);
    for (const person of [ines, tom]) await person.hears('onDestroyDiscussion', (it) => it === id);
    expect((await ines.client.getDiscussionsAsync()).map((each) => each.id)).not.toContain(id);
  });

  test('a guest renames and leaves a group whose third has never connected; then two are left', async () => {
    const [ines, tom] = await Promise.all([online('ines'), online('tom')]);
    const id = ines.client.createNewDiscussion([tom.guest, guest('nora')]) ?? '';
    await gather(id, [ines, tom]);
    tom.client.setDiscussionName(id, 'Three');
    await tom.hears('onSetDiscussionName', (_, name) => name === 'Three');
    tom.client.leaveDiscussionPermanently(id);
    await ines.hears('onRemoveParticipant', (gone) => gone.id === 'person-tom');

    ines.client.leaveDiscussionPermanently(id);
    await settled(ines);
    expect((await ines.client.getDiscussionsAsync()).map((each) => each.id)).toContain(id);
  });

  test('a stranger is refused, and not told that he has joined', async () => {
    const [{ id }, stranger] = await Promise.all([group(), online('alba')]);
    stranger.forget();
    stranger.client.joinDiscussion(id, 1);
    const [refusal] = await stranger.hears('onHandleStanzaError');
    expect(refusal).toMatchObject({ discussionID: id, condition: 'registration-required' });
    await settled(stranger);
    expect(stranger.told('onHandleStanzaError')).toHaveLength(1);
    for (const over of [id, 'nowhere']) {
      stranger.client.enterDiscussion(over);
      await stranger.hears('onLeaveDiscussionPermanently', (left) => left === over);
    }
    expect(stranger.told('onJoinDiscussion')).toEqual([]);
  });

  test('two people find the same room, listed or not, and after its end a new one', async () => {
    const [lucie, kofi] = await Promise.all([online('lucie'), online('kofi')]);
    const unaware = await online('lucie', 'tablet');
    const id = lucie.client.startOneToOneDiscussion(kofi.guest) ?? '';
    await gather(id, [lucie, kofi]);
    expect(kofi.client.startOneToOneDiscussion(lucie.guest)).toBe(id);
    await kofi.hears('onStartOneToOneDiscussion', (started) => started === id);

    unaware.forget();
    unaware.client.startOneToOneDiscussion(kofi.guest);
    await unaware.hears('onJoinDiscussion');
    expect(unaware.names().filter((name) => name.match(/Discussion/))).toEqual([
      'onGetDiscussions',
      'onStartOneToOneDiscussion',
      'onJoinDiscussion',
    ]);
    expect((await isListed(unaware, id))[0]).toEqual([{ id, name: 'kofi', rights: ['DESTROY'] }]);

    await offline(kofi);
    lucie.client.destroyDiscussion(id);
    await lucie.hears('onDestroyDiscussion');
    await connect(kofi);
    lucie.forget();
    kofi.client.startOneToOneDiscussion(lucie.guest);
    await kofi.hears('onCreateDiscussion');
    await isListed(lucie, id);
  });

  test.each([1, 2])('a beginning with %i guests that was cut off is finished', async (count) => {
    const [tom, paul] = await Promise.all([online('tom'), online('paul')]);
    const guests = [tom.guest, paul.guest].slice(0, count);
    const cut = jest.fn().mockImplementationOnce(() => network.cut((url) => url.endsWith('?ines')));
    const ines = await connect(await device('ines', 'phone', { onCreateDiscussion: cut }));
    const id = ines.client.createNewDiscussion(guests) ?? '';
    await ines.hears('onCreateDiscussion');
    ines.client.resetConnection();
    network.mend();

    await connect(ines);
    expect((await isListed(ines, id))[0]).toContainEqual(expect.objectContaining({ id, name: '' }));
    ines.client.sendMessage(id, 'early');
    expect(ines.client.createNewDiscussion(guests, undefined, id)).toBe(id);
    await ines.hears('onSetDiscussionName', (named) => named === id);
    const [list] = await isListed(tom, id);
    expect(list.find((each) => each.id === id)?.name).toMatch(/Inès/);
    await tom.hears('onMessageResult', (_, m) => m.discussionId === id && m.body === 'early');

    ines.forget();
    ines.client.createNewDiscussion(guests, undefined, id);
    await ines.hears('onStartOneToOneDiscussion', (started) => started === id);
    await settled(ines);
    expect(ines.names()).not.toContain('onSetDiscussionName');
  });

  test('an invitation to a discussion that has ended meanwhile leaves no empty room', async () => {
    const yann = await online('yann');
    const id = yann.client.createNewDiscussion([guest('rosa'), guest('emil')]) ?? '';
    await yann.hears('onSetDiscussionName');
    yann.client.destroyDiscussion(id);
    await yann.hears('onDestroyDiscussion');

    const rosa = await online('rosa');
    await rosa.hears('onDestroyDiscussion', (ended) => ended === id);
    expect(await rosa.client.getDiscussionsAsync()).toEqual([]);
  });

  test('a discussion that ends while a guest enters it leaves no empty room', async () => {
    const [yann, emil] = await Promise.all([online('yann'), online('emil')]);
    const id = yann.client.createNewDiscussion([emil.guest, guest('rosa')]) ?? '';
    await gather(id, [yann, emil]);
    await offline(emil);
    const cut = jest.fn().mockImplementationOnce(() => network.cut((url) => url.endsWith('?emil')));
    const again = await device('emil', 'phone', { onGetDiscussions: cut });
    await again.client.connectWithSession();
    await isListed(again, id);
    yann.client.destroyDiscussion(id);
    await yann.hears('onDestroyDiscussion');
    network.mend();
    await settled(again);
    expect(await again.client.getDiscussionsAsync()).toEqual([]);
  });

  test('two people of the same name both hear and write', async () => {
    const [hugo, otto] = await Promise.all([online('hugo'), online('otto')]);
    const id = hugo.client.startOneToOneDiscussion(otto.guest) ?? '';
    await gather(id, [hugo, otto]);
    await offline(otto);
    await connect(otto);
    await meets(otto, id, otto);

    otto.client.sendMessage(id, 'it is me');
    const own = await receives(hugo, id, 'it is me');
    expect(own.author).toEqual({ id: 'person-otto', nickName: 'Jean Martin (otto)' });
    hugo.client.sendMessage(id, 'and me');
    await receives(otto, id, 'and me');
    await settled(otto);
    expect(otto.told('onLatestReadMessageUpdated').map(([marker]) => marker.id)).toEqual([own.id]);
    expect(otto.told('onHandleStanzaError')).toEqual([]);
  });

  test('a member who was away is seen to leave, and gets what he missed', async () => {
    const { id, ines, tom, paul } = await group();
    ines.client.getDiscussions({ handleMucSubActions: true });
    for (const person of [ines, tom]) await settled(person);
    tom.client.sendMessage(id, 'last words');
    await offline(tom);
    await receives(ines, id, 'last words');
    await ines.hears('onUserPresenceChanged', ({ externalId }) => externalId === 'person-tom');

    const later = ines.client.createNewDiscussion([tom.guest, paul.guest], 'Later') ?? '';
    await isListed(paul, later);
    ines.client.sendMessage(id, 'missed');
    await receives(ines, id, 'missed');

    await connect(tom);
    await isListed(tom, later);
    await tom.hears('onMessageResult', (_, m) => m.discussionId === id && m.body === 'missed');
  });

  test('a break of a few seconds loses and doubles nothing', async () => {
    const { id, ines, tom } = await group();
    tom.forget();
    const isToms = jest.fn((url: string) => url.endsWith('?tom'));
    network.cut(isToms);
    isToms.mockClear();
    tom.client.sendMessage(id, 'from the tunnel');
    for (const text of ['one', 'two']) {
      ines.client.sendMessage(id, text);
      await receives(ines, id, text);
    }
    // The held request and the message have both been tried in vain.
    await until(() => isToms.mock.results.filter(({ value }) => value).length >= 2);
    expect(live(tom, id)).toEqual([]);
    network.mend();

    for (const person of [tom, ines]) {
      await receives(person, id, 'from the tunnel');
      await settled(person);
      expect(live(person, id)).toEqual(['one', 'two', 'from the tunnel']);
    }
    expect(tom.names().filter((name) => name.startsWith('onConnection'))).toEqual([]);
  });

  test('after a longer break a new session and the archive bring each message once', async () => {
    const { id, ines, tom } = await group();
    network.cut((url) => url.endsWith('?tom'));
    for (const text of ['one', 'two']) ines.client.sendMessage(id, text);
    await receives(ines, id, 'two');
    tom.client.resetConnection();
    network.mend();

    await connect(tom);
    await meets(tom, id, tom);
    ines.client.sendMessage(id, 'three');
    await receives(tom, id, 'three');
    const { messages } = await page(tom, id);
    expect(messages.map(({ body }) => body)).toEqual(['three', 'two', 'one']);
    // ejabberd hands the new session what the old one never fetched: under the archive's ids.
    const heard = tom.told('onHandleGroupMessage').map(([message]) => message.id);
    expect(heard).toEqual(
      messages
        .slice(0, heard.length)
        .map((message) => message.id)
        .reverse(),
    );
    expect(tom.names().filter((name) => name.startsWith('onConnectionStatus'))).toEqual([
      'onConnectionStatus_Attached',
    ]);
  });

  test('a standing session is left alone; a second one of the same device ends it', async () => {
    const first = await online('gwen');
    await first.client.connectWithSession();
    await settled(first);
    expect(first.told('onSessionStart')).toEqual([['person-gwen']]);

    const second = await online('gwen');
    await first.hears('onConnectionStatus_Disconnected');
    await expect(first.client.getDiscussionsAsync()).rejects.toThrow('Not connected');
    await settled(second);
  });

  test('a client logs in with a password', async () => {
    const alba = await device('alba');
    await alba.client.connectWithCredentials('person-alba@localhost/desk', PASSWORD);
    await alba.hears('onGetDiscussions');
    expect(alba.names().filter((name) => name.startsWith('onConnect'))).toEqual([
      'onConnectionStatus_Connected',
      'onConnect',
      'onConnectionStatus_Attached',
    ]);
  });
}

describe("with the platform's own service", () => {
  beforeAll(() => {
    server = { url: `${platform.origin}/bosh` };
  });

  conversations();

  test('the world begins with discussions, and takes orders', async () => {
    const lea = await online('lea');
    const id = lea.client.startOneToOneDiscussion(guest('sam')) ?? '';
    await lea.hears('onStartOneToOneDiscussion');
    expect(lea.told('onLatestReadMessageUpdated')).toHaveLength(3);
    await platform.control('chat/write', { login: 'sam', discussionId: id, text: 'Hello' });
    await receives(lea, id, 'Hello');
    await platform.control('chat/sessions/end', { login: 'lea' });
    expect(await lea.hears('onConnectionStatus_Disconnected')).toEqual(['item-not-found']);
  });
});

(hasEjabberd ? describe : describe.skip)('with ejabberd', () => {
  beforeAll(async () => {
    server = await startEjabberd();
    await platform.control('chat/server', { url: server.url });
  });
  afterAll(() => server.stop?.());

  conversations();
});
