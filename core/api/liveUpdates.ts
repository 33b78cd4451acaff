import { connect, type MqttClient } from 'mqtt';
import type { NativeConfig } from '../config/nativeConfig';
import { recordError } from '../device/crashReports';
import { utilLog } from '../device/logging';

/** Something that happened elsewhere on the platform. */
export type LiveEvent = {
  event: string;
  data: { truneId?: number; externalId?: string; owner?: string; parentId?: number };
};

export type LossReport = { errorCode: number; errorMessage: string };

export type LiveCallbacks = {
  onEvent: (event: LiveEvent) => void;
  onLoss: (report: LossReport) => void;
  onConnection: () => void;
};

type Address = Pick<NativeConfig, 'PUSH_BASIC_URL' | 'PUSH_PORT'>;

const log = utilLog('messaging');

let client: MqttClient | null = null;
let clientLogin: string | null = null;
/** The screens that hold each topic, also while nothing is connected. */
const holders = new Map<string, Set<string>>();

const isLoopback = (host: string) => ['localhost', '127.0.0.1', '[::1]'].includes(host);

function addressOf({ PUSH_BASIC_URL, PUSH_PORT }: Address) {
  return `${isLoopback(PUSH_BASIC_URL) ? 'ws' : 'wss'}://${PUSH_BASIC_URL}:${PUSH_PORT}/ws`;
}

/** An id is a number or its text. Whoever may write to a sphere's topic could send anything else. */
function readId(value: unknown): number | undefined {
  const id = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  if (id === undefined || id === null || Number.isSafeInteger(id))
    return (id as number) ?? undefined;
  throw new TypeError('No id');
}

function readText(value: unknown): string | undefined {
  if (value === undefined || value === null || typeof value === 'string') return value ?? undefined;
  throw new TypeError('No text');
}

function readEvent(payload: Uint8Array): LiveEvent | null {
  try {
    const { event, data } = JSON.parse(new TextDecoder().decode(payload)).data;
    if (typeof event !== 'string') return null;
    const { truneId, parentId, externalId, owner } = data ?? {};
    return {
      event,
      data: {
        truneId: readId(truneId),
        parentId: readId(parentId),
        externalId: readText(externalId),
        owner: readText(owner),
      },
    };
  } catch {
    return null;
  }
}

function request(topic: string, onAnswer?: () => void) {
  client?.subscribe(topic, { qos: 1 }, (error) => {
    if (error) log.error('subscription refused', topic);
    onAnswer?.();
  });
}

function subscribe(topic: string, holder: string) {
  const held = holders.get(topic);
  if (held) {
    held.add(holder);
    return;
  }
  holders.set(topic, new Set([holder]));
  if (client?.connected) request(topic);
}

function unsubscribe(topic: string, holder: string) {
  const held = holders.get(topic);
  if (!held?.delete(holder) || held.size > 0) return;
  holders.delete(topic);
  if (client?.connected) client.unsubscribe(topic);
}

/** Ends the connection, or the attempt to make one. The topics stay held. */
export function dropConnection() {
  const ending = client;
  client = null;
  clientLogin = null;
  ending?.end(true);
}

/** Opens the one connection. It stays as it is while it stands, or is being made, for this login. */
export function initMqtt(login: string, address: Address, callbacks: LiveCallbacks) {
  if (client && clientLogin === login) return;
  if (client) disconnect();

  const personTopic = `person-${login}`;
  const opened = connect(addressOf(address), {
    clientId: String(Date.now()),
    reconnectPeriod: 0,
    connectTimeout: 30_000,
    // The first packet would fill a table of 65,536 buffers, just when the home loads its lists.
    writeCache: false,
  });
  let hasStood = false;
  const isCurrent = () => client === opened;
  client = opened;
  clientLogin = login;

  opened.on('connect', () => {
    if (!isCurrent()) return;
    const stand = () => {
      if (!isCurrent() || !opened.connected) return;
      hasStood = true;
      callbacks.onConnection();
    };
    // The broker answers in turn: once it has taken the last topic, nothing is missed.
    const topics = [personTopic, ...holders.keys()];
    for (const topic of topics) request(topic, topic === topics.at(-1) ? stand : undefined);
  });

  opened.on('message', (topic, payload) => {
    const event = readEvent(payload);
    if (!isCurrent() || !event) return;
    // Whoever may write to a sphere's topic must not be able to sign people out.
    if (event.event === 'deconnect' && topic !== personTopic) return;
    try {
      callbacks.onEvent(event);
    } catch (failure) {
      // Thrown into the client, it would end its reading.
      recordError('LIVE_EVENT', failure);
    }
  });

  opened.on('error', (error) => log.error('live updates', error.message));

  opened.on('close', () => {
    if (!isCurrent()) return;
    dropConnection();
    if (hasStood) callbacks.onLoss({ errorCode: 8, errorMessage: 'The connection was lost.' });
  });
}

/** Closes the connection, or the attempt to make one, and forgets every topic. */
export function disconnect() {
  dropConnection();
  holders.clear();
}

/** A topic is listened to while anybody holds it. `holder` is the key of the screen's route. */
export const subscribeToSphere = (externalId: string, holder: string) =>
  subscribe(`sphere-${externalId}`, holder);
export const unsubscribeFromSphere = (externalId: string, holder: string) =>
  unsubscribe(`sphere-${externalId}`, holder);
export const subscribeToTalk = (truneId: number, holder: string) =>
  subscribe(`talk-${truneId}`, holder);
export const unsubscribeFromTalk = (truneId: number, holder: string) =>
  unsubscribe(`talk-${truneId}`, holder);

/** Whether live events tell that screen what changes. */
export const isListening = (holder: string) =>
  [...holders.values()].some((held) => held.has(holder));

/** Lets go of all that a closing screen holds. */
export function releaseTopics(holder: string) {
  for (const topic of [...holders.keys()]) unsubscribe(topic, holder);
}
