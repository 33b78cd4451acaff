import { connect, type MqttClient } from 'mqtt';
import type { NativeConfig } from '../config/nativeConfig';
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

function readEvent(payload: Uint8Array): LiveEvent | null {
  try {
    const { data } = JSON.parse(new TextDecoder().decode(payload));
    return typeof data?.event === 'string' ? { event: data.event, data: data.data ?? {} } : null;
  } catch {
    return null;
  }
}

function request(topic: string) {
  client?.subscribe(topic, { qos: 1 }, (error) => {
    if (error) log.error('subscription refused', topic);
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

function endClient() {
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
  });
  let hasStood = false;
  const isCurrent = () => client === opened;
  client = opened;
  clientLogin = login;

  opened.on('connect', () => {
    if (!isCurrent()) return;
    hasStood = true;
    callbacks.onConnection();
    for (const topic of [personTopic, ...holders.keys()]) request(topic);
  });

  opened.on('message', (topic, payload) => {
    const event = readEvent(payload);
    if (!isCurrent() || !event) return;
    // Whoever may write to a sphere's topic must not be able to sign people out.
    if (event.event === 'deconnect' && topic !== personTopic) return;
    callbacks.onEvent(event);
  });

  opened.on('error', (error) => log.error('live updates', error.message));

  opened.on('close', () => {
    if (!isCurrent()) return;
    endClient();
    if (hasStood) callbacks.onLoss({ errorCode: 8, errorMessage: 'The connection was lost.' });
  });
}

/** Closes the connection, or the attempt to make one, and forgets every topic. */
export function disconnect() {
  endClient();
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

/** Lets go of all that a closing screen holds. */
export function releaseTopics(holder: string) {
  for (const topic of [...holders.keys()]) unsubscribe(topic, holder);
}
