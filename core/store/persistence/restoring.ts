import type { KeyValueStore } from '../../device/keyValueStore';
import { isSaved, putTogether, type Records, type Value } from './layout';
import { reportSoon } from './report';
import { type ListedRecord, SavedKey, type SavedRecord } from './savedKey';

type State = Record<string, Value>;
type Found = { restText: string; rest: Value; records: SavedRecord[] };

/** Reads the saved state over the initial one. What can't be read is dropped and reported. */
export function restore(initial: State, storage: KeyValueStore) {
  const found = readAll(initial, storage);
  const state: State = { ...initial };
  const savedKeys = new Map<string, SavedKey>();
  for (const [key, value] of Object.entries(initial)) {
    if (!isSaved(key)) continue;
    const { rest, restText, records } = found.get(key) ?? nothing;
    const listed = records.filter(isListed).sort(([one], [other]) => one - other);
    const order = listed.map(([, id]) => id);
    state[key] = putTogether(key, value, { records: byId(records), order, rest });
    savedKeys.set(key, new SavedKey(key, state[key], restText, listed));
  }
  return { state, savedKeys };
}

const nothing: Found = { rest: {}, restText: '', records: [] };

function readAll(initial: State, storage: KeyValueStore): Map<string, Found> {
  const found = new Map<string, Found>();
  let damaged = 0;
  for (const path of storage.keys()) {
    const slash = path.indexOf('/');
    const key = slash < 0 ? path : path.slice(0, slash);
    if (!Object.hasOwn(initial, key)) continue;
    let held = found.get(key);
    if (!held) {
      held = { rest: {}, restText: '', records: [] };
      found.set(key, held);
    }
    const text = storage.get(path) ?? '';
    const value = read(text);
    if (slash < 0 && isRecord(value)) {
      held.rest = value;
      held.restText = text;
    } else if (slash > 0 && Array.isArray(value) && value.length === 3) {
      held.records.push(value as SavedRecord);
    } else {
      damaged += 1;
      storage.remove(path);
    }
  }
  if (damaged > 0) reportSoon('STORE_DAMAGED', `${damaged} saved texts can't be read`);
  return found;
}

function read(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

const isRecord = (value: unknown): value is Value =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isListed = (saved: SavedRecord): saved is ListedRecord => saved[0] !== null;

function byId(saved: SavedRecord[]): Records {
  const records: Records = {};
  for (const [, id, record] of saved) records[id] = record;
  return records;
}
