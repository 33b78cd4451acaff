import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Duplex } from 'node:stream';
import { Aedes, type Client } from 'aedes';
import { createWebSocketStream, WebSocketServer } from 'ws';
import {
  disconnect,
  initMqtt,
  type LiveEvent,
  releaseTopics,
  subscribeToSphere,
  subscribeToTalk,
  unsubscribeFromSphere,
} from './liveUpdates';
import { waitFor } from './waitFor';

let broker: Aedes;
let server: Server;
let subscriptions: string[];
let clients: Client[];

beforeEach(async () => {
  subscriptions = [];
  clients = [];
  broker = await Aedes.createBroker();
  broker.on('subscribe', (topics) => subscriptions.push(...topics.map(({ topic }) => topic)));
  broker.on('client', (client) => clients.push(client));
  server = createServer();
  new WebSocketServer({ server, path: '/ws' }).on('connection', (socket, request) => {
    const stream = createWebSocketStream(socket);
    stream.on('error', () => undefined);
    broker.handle(Duplex.from(stream), request);
  });
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
});

afterEach(async () => {
  disconnect();
  await new Promise<void>((resolve) => broker.close(resolve));
  server.closeAllConnections();
  server.close();
});

function connect(login: string, onEvent = (_: LiveEvent) => {}) {
  const events: LiveEvent[] = [];
  const heard = { events, losses: 0, connections: 0 };
  const { port } = server.address() as AddressInfo;
  const address = { PUSH_BASIC_URL: 'localhost', PUSH_PORT: String(port) };
  const callbacks = {
    onEvent: (event: LiveEvent) => {
      events.push(event);
      onEvent(event);
    },
    onLoss: () => {
      heard.losses += 1;
    },
    onConnection: () => {
      heard.connections += 1;
    },
  };
  const start = () => initMqtt(login, address, callbacks);
  start();
  return { heard, start };
}

const publish = (topic: string, payload: string) =>
  new Promise<void>((resolve) => {
    const packet = { cmd: 'publish', topic, payload, qos: 1, retain: false, dup: false } as const;
    broker.publish(packet, () => resolve());
  });

const event = (name: string) => JSON.stringify({ data: { event: name, data: {} } });

test('a new connection takes up the held topics again, and what was asked for meanwhile', async () => {
  subscribeToSphere('early', 'feed');
  const { heard, start } = connect('anna');
  await waitFor(() => subscriptions.length === 2);
  expect(subscriptions).toEqual(['person-anna', 'sphere-early']);

  subscribeToSphere('released', 'feed');
  subscribeToTalk(12, 'feed');
  await waitFor(() => subscriptions.length === 4);
  clients[0]?.close();
  await waitFor(() => heard.losses === 1);
  unsubscribeFromSphere('released', 'feed');
  subscribeToSphere('late', 'feed');
  subscriptions = [];
  start();
  await waitFor(() => subscriptions.length === 4);
  expect(subscriptions).toEqual(['person-anna', 'sphere-early', 'talk-12', 'sphere-late']);
});

test('one connection per login, and none after closing', async () => {
  const anna = connect('anna');
  anna.start();
  await waitFor(() => anna.heard.connections === 1);
  anna.start();
  const bela = connect('bela');
  await waitFor(() => bela.heard.connections === 1);
  expect(clients).toHaveLength(2);
  expect(anna.heard.losses).toBe(0);

  disconnect();
  await waitFor(() => broker.connectedClients === 0);
  expect(bela.heard.losses).toBe(0);
});

test('only the own person topic signs out, and unreadable messages are dropped', async () => {
  const { heard } = connect('anna');
  subscribeToSphere('abc', 'feed');
  await waitFor(() => subscriptions.includes('sphere-abc'));
  await publish('sphere-abc', 'not json');
  await publish('sphere-abc', '{"data": null}');
  await publish('sphere-abc', event('deconnect'));
  await publish('sphere-abc', event('read'));
  await publish('person-anna', event('deconnect'));
  await waitFor(() => heard.events.length === 2);
  expect(heard.events.map(({ event: name }) => name)).toEqual(['read', 'deconnect']);
});

test('an id is a number or its text, and no event ends the reading', async () => {
  const { heard } = connect('anna', (event) => {
    if (event.event === 'broken') throw new Error('broken');
  });
  subscribeToSphere('abc', 'feed');
  await waitFor(() => subscriptions.includes('sphere-abc'));
  const send = (name: string, data: object) =>
    publish('sphere-abc', JSON.stringify({ data: { event: name, data } }));
  await send('addTrune', { truneId: { toString: 1 } });
  await send('addTrune', { truneId: 'NaN' });
  await send('addTrune', { truneId: 7, externalId: ['abc'] });
  await send('broken', {});
  await send('removeTrune', { truneId: '7', parentId: null, externalId: 'abc' });
  await waitFor(() => heard.events.length === 2);
  expect(heard.events[1]).toEqual({
    event: 'removeTrune',
    data: { truneId: 7, externalId: 'abc' },
  });
});

test('a topic stays while a screen holds it, however often each one subscribed', async () => {
  const released: string[] = [];
  broker.on('unsubscribe', (topics) => released.push(...topics));
  const { heard } = connect('anna');
  await waitFor(() => heard.connections === 1);
  subscribeToSphere('abc', 'feed');
  subscribeToSphere('abc', 'feed');
  subscribeToSphere('abc', 'thread');
  subscribeToTalk(12, 'thread');
  unsubscribeFromSphere('abc', 'portal');
  releaseTopics('thread');
  await waitFor(() => released.length > 0);
  expect(released).toEqual(['talk-12']);
  unsubscribeFromSphere('abc', 'feed');
  await waitFor(() => released.length === 2);
  expect(subscriptions).toEqual(['person-anna', 'sphere-abc', 'talk-12']);
});
