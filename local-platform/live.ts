/*
 * Runs an MQTT broker inside the process and connects it to web sockets at /ws. The broker exists
 * once this module is loaded, and startLive opens the port through which clients reach it. Its
 * events keep the topics of each client current for listeners(), while publish sends an event to
 * whoever subscribed.
 */
import { Aedes } from 'aedes';
import { createWebSocketStream, WebSocketServer } from 'ws';

export type LiveData = { truneId?: number; externalId?: string; owner?: string; parentId?: number };

const broker = await Aedes.createBroker();
let server: WebSocketServer | undefined;

/** The topics each connection listens to, for tests that wait until somebody does. */
const topics = new Map<string, Set<string>>();

broker.on('clientReady', ({ id }) => topics.set(id, new Set()));
broker.on('clientDisconnect', ({ id }) => topics.delete(id));
broker.on('subscribe', (subscriptions, { id }) => {
  for (const { topic } of subscriptions) topics.get(id)?.add(topic);
});
broker.on('unsubscribe', (released, { id }) => {
  for (const topic of released) topics.get(id)?.delete(topic);
});

/** The broker of live updates, over web sockets. */
export function startLive(port: number, host: string): Promise<number> {
  const started = new WebSocketServer({ port, host, path: '/ws' });
  server = started;
  started.on('connection', (socket, request) => {
    const stream = createWebSocketStream(socket);
    // Without a listener, a stream's error would end the whole process.
    stream.on('error', () => socket.terminate());
    broker.handle(stream, request);
  });
  return new Promise((resolve, reject) => {
    started.once('error', reject);
    // The port is read back from the server, as a requested port of 0 lets the system choose one.
    started.once('listening', () => resolve((started.address() as { port: number }).port));
  });
}

export function publish(topic: string, event: string, data: LiveData = {}) {
  const payload = JSON.stringify({ data: { event, data } });
  // With qos 1 a subscriber may get an acknowledged delivery; without retain, whoever subscribes
  // later misses the event.
  broker.publish(
    { cmd: 'publish', topic, payload, qos: 1, retain: false, dup: false },
    (failure) => {
      if (failure) console.error(`No live update for ${topic}: ${failure.message}`);
    },
  );
}

export function publishToPeople(logins: Iterable<string>, event: string, data?: LiveData) {
  for (const login of logins) publish(`person-${login}`, event, data);
}

export const listeners = () => [...topics.values()].map((each) => [...each]);

export function dropConnections() {
  // Cuts the connections without a closing handshake. Before startLive there is nothing to cut.
  for (const socket of server?.clients ?? []) socket.terminate();
}
