import type { KeyValueStore } from '../../device/storage/keyValueStore';
import { dictionary } from '../../tables/dictionary';
import { isSaved, putTogether, type Records, type Value } from './layout';
import { reportSoon } from './report';
import { type Changes, type ListedRecord, SavedKey, type SavedRecord } from './savedKey';
import { hasShapeOf, isRecord, isSendable } from './shapes';

type State = Record<string, Value>;
type Found = { restText: string; rest: Value; records: SavedRecord[] };

/** Reads the saved state over the initial one. What can't be read is reported, and goes with `changes`. */
export function restore(initial: State, storage: KeyValueStore, changes: Changes) {
  const found = readAll(initial, storage, changes);
  const state: State = { ...initial };
  const savedKeys = new Map<string, SavedKey>();
  for (const [key, value] of Object.entries(initial)) {
    if (!isSaved(key)) continue;
    let [restored, savedKey] = assemble(key, value, found.get(key) ?? nothing);
    if (!hasShapeOf(value, restored)) {
      reportSoon('STORE_OF_ANOTHER_SHAPE', key);
      for (const path of storage.keys()) if (keyOf(path) === key) changes.set(path, null);
      [restored, savedKey] = assemble(key, value, nothing);
    }
    state[key] = restored;
    savedKeys.set(key, savedKey);
  }
  return { state, savedKeys };
}

function assemble(key: string, initial: Value, { rest, restText, records }: Found) {
  const listed = records.filter(isListed).sort(([one], [other]) => one - other);
  const order = listed.map(([, id]) => id);
  const value = putTogether(key, initial, { records: byId(records), order, rest });
  return [value, new SavedKey(key, initial, value, restText, listed)] as const;
}

function keyOf(path: string) {
  const slash = path.indexOf('/');
  return slash < 0 ? path : path.slice(0, slash);
}

function isSavedRecord(path: string, value: unknown): value is SavedRecord {
  if (!Array.isArray(value) || value.length !== 3 || !isRecord(value[2])) return false;
  // Under a damaged name nothing would ever remove it.
  if (!path.endsWith(`/${value[1]}`)) return false;
  return !path.startsWith('offline/') || isSendable(value[2]);
}

const nothing: Found = { rest: {}, restText: '', records: [] };

function readAll(initial: State, storage: KeyValueStore, changes: Changes): Map<string, Found> {
  const found = new Map<string, Found>();
  let damaged = 0;
  for (const path of storage.keys()) {
    const key = keyOf(path);
    if (!Object.hasOwn(initial, key)) continue;
    let held = found.get(key);
    if (!held) {
      held = { rest: {}, restText: '', records: [] };
      found.set(key, held);
    }
    const text = storage.get(path) ?? '';
    const value = read(text);
    if (path === key && isRecord(value)) {
      held.rest = value;
      held.restText = text;
    } else if (path !== key && isSavedRecord(path, value)) {
      held.records.push(value);
    } else {
      damaged += 1;
      changes.set(path, null);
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

const isListed = (saved: SavedRecord): saved is ListedRecord => saved[0] !== null;

function byId(saved: SavedRecord[]): Records {
  const records: Records = dictionary();
  for (const [, id, record] of saved) records[id] = record;
  return records;
}
