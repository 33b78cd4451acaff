import { isTempDialog } from '../../tables/dialogs';
import type { OfflineAction, OfflineState } from '../outbox';

/** One key of the state, as plain data. */
export type Value = Record<string, unknown>;
export type Id = string | number;
export type Records = Record<string, unknown>;

/** Where a key holds its many records and the list of their ids. */
type Shelf = { inside?: string; records: string; order?: string };

const table: Shelf = { records: 'byId', order: 'allIds' };
const nestedTable: Shelf = { ...table, inside: 'data' };
const chatSection: Shelf = { records: 'entities', order: 'ids' };

const shelves: Record<string, Shelf> = {
  bids: table,
  comments: table,
  events: table,
  orgs: table,
  profiles: table,
  spheres: table,
  tasks: table,
  trunes: table,
  articles: nestedTable,
  forms: nestedTable,
  profilesV2: nestedTable,
  questions: nestedTable,
  dialogs: chatSection,
  discussions: chatSection,
  participants: chatSection,
  offline: { records: 'entries', order: 'waiting' },
};

/** These belong to the screen that was open, or to somebody else's profile: they start empty. */
const unsaved = new Set([
  'answers',
  'attachments',
  'badges',
  'box',
  'calendars',
  'discussion',
  'families',
  'loads',
  'members',
  'otherProfiles',
  'reactions',
  'removed',
  'repliers',
  'spherePage',
  'widgets',
]);

export const isSaved = (key: string) => !unsaved.has(key);

/** Whether a record was written on this phone and has not been sent: it exists nowhere else. */
export function isUnsentRecord(path: string): boolean {
  const [key, id = ''] = path.split('/', 2);
  return (key === 'offline' && id !== '') || id.startsWith('-') || isTempDialog(id);
}

/** Whether the platform can tell again what is saved there. Where unsent records stand is kept. */
export function isReplaceable(path: string): boolean {
  const [key = ''] = path.split('/', 1);
  const isKept = ['offline', 'spheres', 'discussions'].includes(key);
  return Object.hasOwn(shelves, key) && !isKept && !isUnsentRecord(path);
}

/** A key's value in parts: each record is saved by itself, the rest in one piece. */
export type Parts = { records: Records; order: readonly Id[]; rest: Value };

const noRecords: Records = {};
const noOrder: readonly Id[] = [];

export function takeApart(key: string, value: Value): Parts {
  const saved = toSavedForm(key, value);
  const shelf = shelves[key];
  if (!shelf) return { records: noRecords, order: noOrder, rest: saved };
  const { inside, records, order = '' } = shelf;
  const holder = (inside ? saved[inside] : saved) as Value;
  const { [records]: held, [order]: ids = noOrder, ...others } = holder;
  return {
    records: held as Records,
    order: ids as Id[],
    rest: inside ? { ...saved, [inside]: others } : others,
  };
}

/** The reverse of `takeApart`. What was not saved is as in the initial value. */
export function putTogether(key: string, initial: Value, { records, order, rest }: Parts): Value {
  // Of the outbox only its entries are saved.
  const value = key === 'offline' ? initial : { ...initial, ...rest };
  const shelf = shelves[key];
  if (!shelf) return value;
  const held: Value = { [shelf.records]: records };
  if (shelf.order) held[shelf.order] = order;
  if (!shelf.inside) return fromSavedForm(key, { ...value, ...held });
  const holder = {
    ...(initial[shelf.inside] as Value),
    ...(value[shelf.inside] as Value),
    ...held,
  };
  return { ...value, [shelf.inside]: holder };
}

function toSavedForm(key: string, value: Value): Value {
  if (key === 'offline') return numberEntries(value as OfflineState);
  if (key !== 'auth') return value;
  // The tokens live in the credential store; an error's data can hold another one.
  const { accessToken: _, refreshToken: __, error: ___, ...saved } = value;
  return saved;
}

function fromSavedForm(key: string, value: Value): Value {
  if (key !== 'offline') return value;
  const { entries, waiting, ...rest } = value as Value & {
    entries: Record<string, OfflineAction>;
    waiting: number[];
  };
  const outbox = waiting.flatMap((number) => entries[number] ?? []);
  for (const [at, entry] of outbox.entries()) entryNumbers.set(entry, waiting[at] ?? 0);
  lastEntryNumber = Math.max(lastEntryNumber, ...waiting);
  return { ...rest, outbox };
}

const entryNumbers = new WeakMap<OfflineAction, number>();
let lastEntryNumber = 0;

/** Entries have no ids of their own: each gets a number, so that it is saved by itself. */
function numberEntries({ outbox }: OfflineState): Value {
  const waiting = outbox.map((entry) => {
    const number = entryNumbers.get(entry) ?? ++lastEntryNumber;
    entryNumbers.set(entry, number);
    return number;
  });
  return {
    entries: Object.fromEntries(waiting.map((number, at) => [number, outbox[at]])),
    waiting,
  };
}
