import { LogLevel } from './constants';
import { createHost, type Host } from './testing/host';
import { archived, body, pageEnd, SESSION, startScriptedServer } from './testing/scriptedServer';
import type { ClientOptions } from './types';

// What no real server does on demand: strangers, silence, and a network that fails.

const PROTOCOL = 'http://jabber.org/protocol';
const ROOM = 'team@muc.localhost';
const FILE = { name: 'a.png', type: 'image/png', size: 1, data: new Uint8Array(1) };

let server: ReturnType<typeof startScriptedServer>;
let host: Host;

const pass = (milliseconds = 150) => jest.advanceTimersByTimeAsync(milliseconds);

async function say(...stanzas: string[]) {
  await pass();
  server.open[0]?.finish(200, body(stanzas.join('')));
  await pass();
}

/** Answers the newest request that holds `asked`. */
async function answer(asked: string, from: string, content = '', type = 'result') {
  await pass();
  await say(`<iq type="${type}" id="${server.idOf(asked)}" from="${from}">${content}</iq>`);
}

const error = (type: string, condition: string) =>
  `<error type="${type}"><${condition} xmlns="urn:ietf:params:xml:ns:xmpp-stanzas"/></error>`;
const info = (content: string) => `<query xmlns="${PROTOCOL}/disco#info">${content}</query>`;
const event = (from: string, node: string, content: string) =>
  `<message from="${from}"><event xmlns="${PROTOCOL}/pubsub#event"><items node="${node}">${content}</items></event></message>`;
const inRoom = (from: string, jid: string, more = '') =>
  `<presence from="${from}"${more}><x xmlns="${PROTOCOL}/muc#user"><item jid="${jid}" affiliation="owner"/></x></presence>`;
const invitation = (room: string, reason = '[[INVITATION]] come') =>
  `<message from="bob@localhost/phone"><x xmlns="jabber:x:conference" jid="${room}" reason="${reason}"/></message>`;
const said = (from: string, content: string) =>
  `<message from="${from}" type="groupchat">${content}</message>`;

async function start(options?: Partial<ClientOptions>) {
  host = createHost(options);
  await host.client.connectWithSession();
}

async function attach(options?: Partial<ClientOptions>) {
  await start(options);
  await answer('to="localhost"', 'localhost', info('<feature var="any"/>'));
  await answer('to="muc.localhost"', 'muc.localhost', info('<feature var="urn:xmpp:mucsub:0"/>'));
  const limit = '<field var="max-file-size"><value>10</value></field>';
  const form = `<x xmlns="jabber:x:data" type="result">${limit}</x>`;
  await answer('to="upload.localhost"', 'upload.localhost', info(form));
  const features = '<feature var="vcard-temp"/><feature var="urn:xmpp:mam:2"/>';
  await answer('to="ann@localhost"', 'ann@localhost', info(features));
  expect(host.names()).toEqual(['onSessionStart', 'onConnect', 'onConnectionStatus_Attached']);
  host.forget();
}

let hours = 0;

beforeEach(() => {
  // What one test has taught about a slow network is forgotten by the next.
  hours += 1;
  jest.useFakeTimers({ now: Date.now() + hours * 3_600_000 });
  server = startScriptedServer();
});

afterEach(() => {
  host.client.resetConnection();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('who says it', () => {
  const marker = `<item id="1"><latestread><message id="7" room="${ROOM}"/></latestread></item>`;
  const markers = 'http://localhost/protocol/latestread-team';
  const favorite = `<item id="${ROOM}"><conference xmlns="urn:xmpp:bookmarks:1"/></item>`;
  const gone = '<item id="1"><unsubscribe xmlns="urn:xmpp:mucsub:0" jid="bob@localhost"/></item>';
  const relayed = (from: string, room: string) =>
    event(
      from,
      'urn:xmpp:mucsub:nodes:presence',
      `<item id="1">${inRoom(`${room}/Ann`, 'ann@localhost')}</item>`,
    );
  const mediated = (from: string) =>
    `<message from="${from}"><x xmlns="${PROTOCOL}/muc#user"><invite/></x></message>`;

  test.each<[string, (from: string) => string, string, string]>([
    ['a marker', (from) => event(from, markers, marker), 'ann@localhost', 'bob@localhost'],
    ['a favourite', (from) => event(from, 'urn:xmpp:bookmarks:1', favorite), 'ann@localhost', ROOM],
    [
      'a removed favourite',
      (from) => event(from, 'urn:xmpp:bookmarks:1', `<retract id="${ROOM}"/>`),
      'ann@localhost',
      'bob@localhost',
    ],
    [
      'a subscriber who left',
      (from) => event(from, 'urn:xmpp:mucsub:nodes:subscribers', gone),
      ROOM,
      'team@localhost',
    ],
    ['a relayed presence', (from) => relayed(from, from), ROOM, 'team@localhost'],
    ["a presence in another's room", (from) => relayed(from, ROOM), ROOM, 'other@muc.localhost'],
    ['a message', (from) => said(`${from}/Bob`, '<body>hi</body>'), ROOM, 'team@localhost'],
    ['a presence', (from) => inRoom(`${from}/Ann`, 'ann@localhost'), ROOM, 'team@muc.example'],
    ['a direct invitation', invitation, ROOM, 'team@muc.example'],
    ['an invitation by a room', mediated, ROOM, 'bob@localhost'],
  ])('%s counts from the right sender only', async (_, stanza, right, wrong) => {
    await attach();
    const effects = () => host.names().length + server.sent.length;
    const before = effects();
    await say(stanza(wrong));
    expect(effects()).toBe(before);
    await say(stanza(right));
    expect(effects()).toBeGreaterThan(before);
  });

  test.each([
    ['come [[INVITATION]]', 1],
    ['[[invitation]]', 0],
    ['[[OTHER]] [[INVITATION]]', 0],
    ['[[REQUEST_TO_LEAVE_ROOM]]', 0],
  ])('the reason "%s" leads into %i rooms', async (reason, entries) => {
    await attach();
    await say(invitation(ROOM, reason));
    expect(server.having(`to="${ROOM}/Ann Lee"`)).toHaveLength(entries);
  });

  test("only the user's own account changes the roster", async () => {
    await attach();
    const push = (from: string, jid: string) =>
      `<iq type="set" id="p"${from}><query xmlns="jabber:iq:roster"><item jid="${jid}"/></query></iq>`;
    await say(
      push(' from="bob@localhost"', 'a'),
      push(' from="ann@localhost"', 'b'),
      push('', 'c'),
    );
    const known = ['a', 'b', 'c'].filter((jid) => host.client.cache.get('contact', jid));
    expect(known).toEqual(['b', 'c']);
  });

  test('an archive result counts while its query runs, from the room that was asked', async () => {
    await attach();
    const id = host.client.getMessages('team') ?? '';
    await say(
      archived('other@muc.localhost', id, 1, 'other room'),
      archived(ROOM, 'unasked', 2, 'other query'),
      pageEnd('bob@localhost', id, 0, 0),
      archived(ROOM, id, 3, 'right'),
      archived(ROOM, id, 4, ''),
      pageEnd(ROOM, id, 3, 4),
      archived(ROOM, id, 5, 'too late'),
    );
    expect(host.told('onMessageResult').map(([, message]) => message.body)).toEqual(['right']);
    expect(host.told('onMessageResultMeta')).toEqual([
      ['team', id, { firstId: '3', lastId: '4', complete: false }],
    ]);
  });

  test('a message is by whoever bears its nickname, whoever it names', async () => {
    await attach();
    const subscriber = '<subscribe xmlns="urn:xmpp:mucsub:0" jid="dan@localhost" nick="Dan"/>';
    await say(
      event(ROOM, 'urn:xmpp:mucsub:nodes:subscribers', `<item id="1">${subscriber}</item>`),
    );
    await answer('to="dan@localhost"', 'dan@localhost');
    const byCy = (nick: string) =>
      said(`${ROOM}/${nick}`, '<addresses><address jid="cy@localhost"/></addresses><body/>');
    await say(inRoom(`${ROOM}/Bob`, 'bob@localhost/phone'), byCy('Bob'), byCy('Dan'), byCy('Cy'));
    const authors = host.told('onHandleGroupMessage').map(([{ author }]) => author.id);
    expect(authors).toEqual(['bob', 'dan', 'cy']);
  });

  test("a vCard is its sender's, whoever it names", async () => {
    await attach();
    await say(inRoom(`${ROOM}/Bob`, 'bob@localhost/phone'));
    const card = '<JABBERID>cy@localhost</JABBERID><URL>https://a.example/?a=1&amp;b=2</URL>';
    await answer(
      'to="bob@localhost"',
      'bob@localhost',
      `<vCard xmlns="vcard-temp">${card}</vCard>`,
    );
    expect(host.client.cache.getVCard('cy@localhost')).toBeNull();
    expect(host.told('onAddParticipant')[0]?.[0].avatar?.url).toBe('https://a.example/?a=1&b=2');
  });
});

test('the last message is found behind what was archived without a text', async () => {
  await attach();
  host.client.getDiscussions({ fetchLastMessage: true });
  const list = `<query xmlns="${PROTOCOL}/disco#items"><item jid="${ROOM}" name="Team"/></query>`;
  await answer('disco#items', 'muc.localhost', list);
  const textless = server.idOf('<max>1</max>');
  await say(archived(ROOM, textless, 9, ''), pageEnd(ROOM, textless, 9, 9));
  const id = server.idOf('<before>9</before>');
  await say(archived(ROOM, id, 8, ''), archived(ROOM, id, 7, 'last'), pageEnd(ROOM, id, 8, 7));
  expect(host.told('onMessageResult').map(([, message]) => message.body)).toEqual(['last']);
  expect(host.told('onMessageResultMeta')).toHaveLength(1);
});

describe('read markers', () => {
  const published = () =>
    server.having('<latestread').map((stanza) => /<message id="(.*?)"/.exec(stanza)?.[1]);

  test("follow the user's own echoes that have an id, and no namesake's", async () => {
    await attach();
    host.client.joinDiscussion('team');
    await pass();
    await say(inRoom(`${ROOM}/Ann Lee`, SESSION.user_id, ` id="${server.idOf('<history')}"`));
    const namesake = '<addresses><address jid="lee@localhost"/></addresses>';
    await say(
      said(`${ROOM}/Ann Lee`, '<body>no id</body>'),
      said(`${ROOM}/Ann Lee`, `<stanza-id id="1"/>${namesake}<body>earlier</body>`),
      said(`${ROOM}/Bob Roy`, '<stanza-id id="2"/><body/>'),
      said(`${ROOM}/Ann Lee`, '<stanza-id id="3"/><subject>no message</subject>'),
      said(`${ROOM}/Ann Lee`, '<stanza-id id="4"/><body>mine</body>'),
    );
    expect(published()).toEqual(['4']);
    expect(host.told('onHandleGroupMessage').map(([{ id }]) => id)).toEqual(['0', '1', '2', '4']);
  });

  test('go to the newest message of a page that the server has not turned round', async () => {
    await attach();
    const id = host.client.getMessages('team', { markAsRead: true }) ?? '';
    await say(archived(ROOM, id, 1, 'old'), archived(ROOM, id, 2, 'new'), pageEnd(ROOM, id, 1, 2));
    expect(published()).toEqual(['2']);
  });
});

describe('no wait is endless', () => {
  const PROMISES: [string, () => Promise<unknown>, string, number][] = [
    ['the list', () => host.client.getDiscussionsAsync(), 'muc.localhost', 10],
    ["a room's information", () => host.client.getDiscussionInfoAsync('team'), ROOM, 10],
    ['the occupants', () => host.client.getDiscussionOccupants('team'), ROOM, 10],
    ['an upload', () => host.client.uploadFile(FILE), 'upload.localhost', 30],
  ];

  test.each(PROMISES)('%s fails on a refusal, silence or the end', async (_, ask, to, seconds) => {
    await attach();
    const failed = jest.fn();
    ask().catch(failed);
    await answer(`to="${to}"`, to, error('cancel', 'not-allowed'), 'error');
    expect(failed).toHaveBeenLastCalledWith(expect.objectContaining({ condition: 'not-allowed' }));

    ask().catch(failed);
    await pass(seconds * 1000 - 1);
    expect(failed).toHaveBeenCalledTimes(1);
    await pass(1);
    expect(failed).toHaveBeenCalledTimes(2);

    ask().catch(failed);
    host.client.resetConnection();
    await pass(0);
    expect(failed).toHaveBeenCalledTimes(3);
  });

  test('a start goes on without the discoveries that stay unanswered', async () => {
    await start();
    await answer('to="localhost"', 'localhost', error('cancel', 'not-allowed'), 'error');
    await pass(20_000);
    expect(host.names()).toContain('onConnectionStatus_Attached');
    host.client.getFavorites();
    await pass();
    expect(server.having('urn:xmpp:bookmarks:1')).toEqual([]);
    await expect(host.client.uploadFile(FILE)).rejects.toThrow('HTTP upload not configured');
  });

  test('a session that answers nothing is ended', async () => {
    await start();
    await pass(30_000);
    expect(host.names()).toEqual(['onSessionStart', 'onConnectionStatus_Disconnected']);
    expect(server.open).toEqual([]);
  });

  test('a contact who refuses is asked once', async () => {
    await attach();
    const item = '<item jid="bob@localhost" subscription="none"/>';
    for (let round = 0; round < 2; round += 1) {
      await say('<presence from="bob@localhost" type="unsubscribed"/>');
      const roster = `<query xmlns="jabber:iq:roster">${item}</query>`;
      await answer('jabber:iq:roster', 'ann@localhost', roster);
    }
    expect(server.having('type="subscribe"')).toHaveLength(1);
  });

  test('a member whose vCard never comes is reported without it', async () => {
    await attach();
    await say(inRoom(`${ROOM}/Bob`, 'bob@localhost/phone'));
    await pass(10_000);
    expect(host.client.cache.getParticipants('team')).toMatchObject([{ id: 'bob', nick: 'Bob' }]);
  });
});

describe('the connection', () => {
  const ENDED = ['onConnectionStatus_Failed', 'onConnectionStatus_Disconnected'];
  const terminate = (attributes: string) =>
    `<body xmlns="${PROTOCOL}/httpbind" type="terminate" ${attributes}/>`;

  test.each([
    ['an end', terminate('condition="item-not-found"')],
    ['an answer with an attribute twice', terminate('condition="a" condition="a"')],
    ["a hotel's page", '<html/>'],
    ['an empty answer', ''],
  ])('ends with %s, and nothing is sent after it', async (_, text) => {
    await start();
    await pass();
    server.open[0]?.finish(200, text);
    const sent = [...server.sent];
    host.client.sendMessage('team', 'too late');
    await pass(60_000);
    expect(host.names()).toEqual(['onSessionStart', ...ENDED]);
    expect(server.sent).toEqual(sent);
  });

  test('tells a lost network after five failed requests', async () => {
    await attach();
    for (let second = 0; second < 120; second += 1) {
      server.open[0]?.finish(0);
      await pass(1000);
    }
    expect(host.names()).toEqual([
      'onConnectionStatus_Timeout',
      'onConnectionStatus_DisconnectedGracefully',
    ]);
  });

  test('sends nothing of a session that was reset while it waited to try again', async () => {
    await attach();
    server.open[0]?.finish(0);
    server.open[0]?.finish(0);
    host.client.resetConnection();
    await pass(60_000);
    expect([server.open, host.names()]).toEqual([[], []]);
  });

  test('reads an answer that overtook another in its turn', async () => {
    await attach();
    server.releasesHeld = false;
    const id = host.client.getMessages('team') ?? '';
    await pass();
    const [first, second] = server.open;
    second?.finish(200, body(pageEnd(ROOM, id, 1, 1)));
    first?.finish(200, body(archived(ROOM, id, 1, 'hi')));
    expect(host.names()).toEqual(['onMessageResult', 'onMessageResultMeta']);
  });

  test.each([
    ['is answered', true],
    ['waits behind it', false],
  ])('ends when a request stays open 10 s after a later one that %s', async (_, isAnswered) => {
    await attach();
    server.releasesHeld = false;
    await pass(20_000);
    host.client.sendMessage('team', 'hello?');
    await pass();
    if (isAnswered) server.open[1]?.finish(200, body(''));
    await pass(9500);
    expect(host.names()).toEqual([]);
    await pass(600);
    expect(host.told('onConnectionStatus_Disconnected')).toEqual([['connection-timeout']]);
    expect(server.open).toEqual([]);
  });

  test('misses a lost answer within 36 s, though nobody writes', async () => {
    await attach();
    server.releasesHeld = false;
    await pass(24_000);
    expect(server.open).toHaveLength(1);
    await pass(12_000);
    expect(host.told('onConnectionStatus_Disconnected')).toEqual([['connection-timeout']]);
  });

  test("takes the phone's sleep for no slowness of its network", async () => {
    await attach();
    server.releasesHeld = false;
    host.client.sendMessage('team', 'good night');
    await pass();
    jest.setSystemTime(Date.now() + 50_000);
    server.open[0]?.finish(200, body(''));
    await pass();
    host.client.sendMessage('team', 'good morning');
    await pass(9500);
    expect(host.names()).toEqual([]);
    await pass(1000);
    expect(host.names()).toEqual(['onConnectionStatus_Disconnected']);
  });

  test('ends without a condition when asked to, even if the server says nothing', async () => {
    await attach();
    server.releasesHeld = false;
    host.client.disconnect('bye');
    await pass(3000);
    expect(host.names()).toEqual(['onConnectionStatus_DisconnectedGracefully']);
  });

  test('binds anew while no answer has proved the session; an overtaken start gives up', async () => {
    await start();
    await Promise.all([host.client.connectWithSession(), host.client.connectWithSession()]);
    await pass();
    expect(host.names()).toEqual(['onSessionStart', 'onSessionStart']);
    expect(server.open).toHaveLength(1);
  });

  test('outlives a host that throws', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    const onHandleGroupMessage = () => {
      throw new Error('a fault of the host');
    };
    await attach({ callbacks: { onHandleGroupMessage } });
    await say(said(`${ROOM}/Bob`, '<body>1</body>'), said(`${ROOM}/Bob`, '<body>2</body>'));
    expect(host.told('onHandleGroupMessage')).toHaveLength(2);
  });
});

test('the presence follows the vCard, and names what the client can do', async () => {
  await attach();
  expect(server.having('<priority>')).toEqual([]);
  await answer('<vCard', 'ann@localhost');
  expect(server.having('<priority>')[0]).toContain(
    'node="http://localhost/discussions" ver="n7wfLhjI2mf0tW5kl5vYvxrxNxA"',
  );
});

test.each([
  ['seconds="0">', { online: true, status: '' }],
  ['seconds="120">', { online: false, status: '' }],
  ['seconds="120">away', { online: false, since: 120, status: 'away' }],
])('the last activity %s is reported', async (query, presence) => {
  await attach();
  await say('<presence from="bob@localhost/desk" type="unavailable"/>');
  await answer('jabber:iq:last', 'bob@localhost', `<query xmlns="jabber:iq:last" ${query}</query>`);
  expect(host.told('onUserPresenceChanged')).toEqual([
    [{ externalId: 'bob', resource: { id: 'desk', type: 'unavailable' }, ...presence }],
  ]);
});

test('a vCard is asked for once, and again after half an hour', async () => {
  await attach();
  const bob = (room: string) => inRoom(`${room}@muc.localhost/Bob`, 'bob@localhost/phone');
  await say(bob('one'), bob('two'));
  await answer('to="bob@localhost"', 'bob@localhost', '<vCard xmlns="vcard-temp"/>');
  await say(bob('three'));
  expect(host.told('onAddParticipant')).toHaveLength(3);
  expect(server.having('to="bob@localhost"')).toHaveLength(1);

  jest.setSystemTime(Date.now() + 30 * 60_000);
  await say(bob('four'));
  expect(server.having('to="bob@localhost"')).toHaveLength(2);
});

test('a room is entered once, and again after a refusal or its end', async () => {
  await attach();
  const entries = async () => {
    const asked = server.having('muc#admin').length;
    host.client.enterDiscussion('team');
    await pass();
    if (server.having('muc#admin').length > asked) await answer('muc#admin', ROOM);
    return server.having('<history').length;
  };
  const own = (more: string) => `from="${ROOM}/Ann Lee" ${more}`;
  expect([await entries(), await entries()]).toEqual([1, 1]);
  const refusal = own(`type="error" id="${server.idOf('<history')}"`);
  await say(`<presence ${refusal}>${error('auth', 'registration-required')}</presence>`);
  expect([await entries(), await entries()]).toEqual([2, 2]);
  const end = `<x xmlns="${PROTOCOL}/muc#user"><destroy/><item affiliation="none"/></x>`;
  await say(`<presence ${own('type="unavailable"')}>${end}</presence>`);
  expect(await entries()).toBe(3);
});

test('a room service that stops ends the session, and no discussion', async () => {
  await attach();
  const codes = '<status code="332"/><status code="110"/>';
  const x = `<x xmlns="${PROTOCOL}/muc#user"><item affiliation="none"/>${codes}</x>`;
  await say(`<presence from="${ROOM}/Ann Lee" type="unavailable">${x}</presence>`);
  expect(host.names()).toEqual(['onConnectionStatus_Disconnected']);
});

test.each([
  ['has ended', error('cancel', 'item-not-found'), 0, [['team']]],
  ['has put the user out', error('auth', 'forbidden'), 0, [['team']]],
  ['is too busy', error('wait', 'resource-constraint'), 1, []],
  // It may have ended, and entering would create it anew.
  ['says nothing', undefined, 0, []],
])(
  'a room that a listing lacks is asked before it is entered: one that %s',
  async (_, refusal, entries, left) => {
    await attach();
    host.client.enterDiscussion('team');
    if (refusal) await answer('muc#admin', ROOM, refusal, 'error');
    else await pass(40_000);
    expect(server.having('<history')).toHaveLength(entries);
    expect(host.told('onLeaveDiscussionPermanently')).toEqual(left);
  },
);

test('an invitation is reported though the listing lacks its busy room', async () => {
  await attach();
  await say(invitation(ROOM));
  await say(inRoom(`${ROOM}/Ann Lee`, SESSION.user_id, ` id="${server.idOf('<history')}"`));
  await answer('disco#items', 'muc.localhost', `<query xmlns="${PROTOCOL}/disco#items"/>`);
  await answer('disco#info', ROOM, info('<identity category="conference" name="Team ⊹"/>'));
  expect(host.told('onGetDiscussions')).toMatchObject([[[{ id: 'team', name: 'Team' }]]]);
});

test('favourites that are refused are not reported as none', async () => {
  await attach();
  await answer('<items node="urn:xmpp:bookmarks:1"', '', error('wait', 'conflict'), 'error');
  expect(host.names()).toEqual([]);
});

test('a discussion of two is neither renamed nor left for good', async () => {
  await attach();
  await say(inRoom(`${ROOM}/Ann Lee`, SESSION.user_id));
  host.client.setDiscussionName('team', 'New');
  host.client.leaveDiscussionPermanently('team');
  await pass();
  expect(server.having(ROOM)).toEqual([]);
  expect(() => host.client.createNewDiscussion([])).toThrow('At least one participant');
});

test("an upload carries its slot's headers unchanged, and the trace keeps no secret", async () => {
  const lines: unknown[] = [];
  for (const method of ['debug', 'info', 'warn'] as const) {
    jest.spyOn(console, method).mockImplementation((...parts) => lines.push(...parts));
  }
  const uploadFile = jest.fn();
  await attach({
    log: { level: LogLevel.TRACE },
    actions: { startSession: async () => SESSION, uploadFile },
    mobileOptions: {
      enablePushNotifications: true,
      pushServerComponentJID: 'push.localhost',
      pushToken: 'secret-push',
    },
  });
  const uploading = host.client.uploadFile(FILE);
  const header = '<header name="Authorization">secret "a"&amp;b</header>';
  const slot = `<put url="https://up.example/secret">${header}</put><get url="https://up.example/a"/>`;
  await answer(
    'filename',
    'upload.localhost',
    `<slot xmlns="urn:xmpp:http:upload:0">${slot}</slot>`,
  );

  expect(await uploading).toBe('https://up.example/a');
  const headers = { Authorization: 'secret "a"&b' };
  expect(uploadFile).toHaveBeenCalledWith(FILE.data, 'https://up.example/secret', headers);
  expect(JSON.stringify(lines)).toContain('Authorization');
  expect(JSON.stringify(lines)).not.toContain('secret');
});
