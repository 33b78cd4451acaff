import { type Element, PROTOCOL, type Xml } from './xml.ts';

// As the app's `.env` names them.
export const DOMAIN = 'localhost';
export const ROOM_SERVICE = 'muc.localhost';
export const UPLOAD_SERVICE = 'upload.localhost';
export const LATEST_READ = 'http://localhost/protocol/latestread';
export const NAME_SEPARATOR = ', ';

export const MUC_USER = `${PROTOCOL}/muc#user`;

/** One session of one person. People are known by their bare address, `user`. */
export type Device = {
  jid: string;
  user: string;
  /** Where this device reaches the platform. */
  origin: string;
  /** What its latest presence held; absent until it has come online. */
  presence?: Element[];
  send: (stanza: Xml) => void;
};

export type Account = {
  vCard?: Element;
  /** Whose presence this person gets, and whose they have asked for. */
  follows: Set<string>;
  asked: Set<string>;
  /** Messages that came while no device was online. */
  waiting: Xml[];
  /** When the last device left, in milliseconds. */
  lastSeen: number;
  /** Markers and favourites: by node, then by id. */
  nodes: Map<string, Map<string, Xml>>;
  pushTokens: Set<string>;
};

export type Message = { id: string; nick: string; author: string; time: number; content: Xml };

export type Room = {
  jid: string;
  name: string;
  /** All its members are. */
  owners: Set<string>;
  /** The devices that are in it, and the people who hear of it anyway; each with the nickname. */
  inside: Map<Device, string>;
  subscribers: Map<string, string>;
  messages: Message[];
};

export const newAccount = (): Account => ({
  follows: new Set(),
  asked: new Set(),
  waiting: [],
  lastSeen: 0,
  nodes: new Map(),
  pushTokens: new Set(),
});

export const newRoom = (jid: string, owners: string[]): Room => ({
  jid,
  name: '',
  owners: new Set(owners),
  inside: new Map(),
  subscribers: new Map(),
  messages: [],
});

export const jidOf = (person: { external_id: string }) => `${person.external_id}@${DOMAIN}`;

/** A message's id is its time in microseconds, and greater than every id before it. */
export function archive(room: Room, message: Omit<Message, 'id'>): Message {
  const id = Math.max(message.time * 1000, Number(room.messages.at(-1)?.id ?? 0) + 1);
  const stored = { ...message, id: String(id) };
  room.messages.push(stored);
  return stored;
}
