import type { KeyValueStore } from '../../device/keyValueStore';
import { isSaved, type Parts, putTogether, type Records, type Value } from './layout';
import type { Places } from './places';
import { reportSoon } from './report';
import { SavedKey, type SavedRecord } from './savedKey';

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
    const { parts, places } = shelve(records, rest);
    state[key] = putTogether(key, value, parts);
    savedKeys.set(key, new SavedKey(key, state[key], places, restText));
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
    } else if (slash > 0 && Array.isArray(value) && isRecord(value[2])) {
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

function shelve(saved: SavedRecord[], rest: Value): { parts: Parts; places: Places } {
  const records: Records = {};
  for (const [, id, record] of saved) records[id] = record;
  const listed = saved.filter(([place]) => place !== null) as [number, string | number, object][];
  listed.sort(([one], [other]) => one - other);
  return {
    parts: { records, order: listed.map(([, id]) => id), rest },
    places: new Map(listed.map(([place, id]) => [id, place])),
  };
}
