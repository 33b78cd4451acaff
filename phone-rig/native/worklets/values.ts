// A value crosses to the other runtime as a record, which that one asks for by its id and unpacks.
import { bundleGlobal, engine } from '../engine.ts';
import { askOtherRuntime, serve } from './channel.ts';

/** What the library holds in place of a packed value. */
export type Ref = object;
export type Callable = (...args: unknown[]) => unknown;

type Packed = { isKept?: boolean } & (
  | { kind: 'plain'; value: unknown }
  | { kind: 'number' | 'error' | 'function'; text: string }
  | { kind: 'array' | 'set'; items: string[] }
  | { kind: 'map' | 'object' | 'worklet'; entries: [string, string][] }
  | { kind: 'regExp'; source: string; flags: string }
  | { kind: 'cell'; isFixed: boolean }
  | { kind: 'shared'; initial: string; host: string; guest: string }
);

const UI_RUNTIME = 2;

const records = new Map<string, Packed>();
const ids = new WeakMap<Ref, string>();
const kept = new Map<string, unknown>();
let count = 0;

serve({ record: (id: string) => records.get(id) });

function refTo(id: string, ref: Ref = { __serializableRef: true }) {
  ids.set(ref, id);
  return ref;
}

export function pack(record: Packed): Ref {
  const id = `${engine.isUi ? 'ui' : 'app'}${++count}`;
  records.set(id, record);
  return refTo(id);
}

/** A function that is no worklet stays at home: the other runtime gets a handle on it. */
export function packFunction(callback: Callable): Ref {
  const ref = pack({ kind: 'function', text: callback.name });
  kept.set(idOf(ref), callback);
  return ref;
}

export const findId = (value: unknown) => ids.get(value as Ref);

export function idOf(ref: unknown): string {
  const id = findId(ref);
  if (!id) throw new Error('[Worklets] Not a serializable');
  return id;
}

export function recordOf(id: string): Packed {
  const record = records.get(id) ?? (askOtherRuntime('record', id) as Packed);
  records.set(id, record);
  return record;
}

/** The library installs its unpackers as globals. */
const unpacker = (kind: string) => bundleGlobal<Callable>(`__${kind}Unpacker`);

const fieldsOf = (entries: [string, string][]) =>
  Object.fromEntries(entries.map(([key, id]) => [key, unpack(id)]));

function build(id: string, record: Packed): unknown {
  switch (record.kind) {
    case 'plain':
      return record.value;
    case 'number':
      return Number(record.text);
    case 'error':
      return new Error(record.text);
    case 'regExp':
      return new RegExp(record.source, record.flags);
    case 'array':
      return record.items.map(unpack);
    case 'set':
      return new Set(record.items.map(unpack));
    case 'map':
      return new Map(record.entries.map(([key, value]) => [unpack(key), unpack(value)]));
    case 'object':
      return fieldsOf(record.entries);
    case 'worklet':
      return unpacker('value')(fieldsOf(record.entries), 'Worklet');
    case 'function':
      return refTo(id, unpacker('remoteFunction')(record.text) as Ref);
    case 'cell':
      return unpacker('synchronizable')(refTo(id), record.isFixed);
    case 'shared':
      return engine.isUi
        ? unpacker('shareableHost')(unpack(record.initial), unpack(record.host))
        : unpacker('shareableGuest')(UI_RUNTIME, refTo(id), unpack(record.guest));
  }
}

export function unpack(id: string): unknown {
  if (kept.has(id)) return kept.get(id);
  const record = recordOf(id);
  const value = build(id, record);
  if (record.isKept) kept.set(id, value);
  return value;
}

export const unpackFunction = (id: string) => unpack(id) as Callable;
