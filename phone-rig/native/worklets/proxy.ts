// The native half of the worklets library, the same in both runtimes.
import { askUi, tellApp } from './channel.ts';
import { type Callable, idOf, pack, packFunction, type Ref, recordOf, unpack } from './values.ts';

type Fields = Record<string, Ref>;

/**
 * References can't cross between the runtimes as objects, so the fields keep their keys and hold
 * ids.
 */
const entriesOf = (fields: Fields) =>
  Object.entries(fields).map(([key, ref]): [string, string] => [key, idOf(ref)]);

const plain = (value: unknown) => pack({ kind: 'plain', value });
const array = (refs: Ref[], isKept?: boolean) =>
  pack({ kind: 'array', items: refs.map(idOf), isKept });
const object = (fields: Fields, isKept?: boolean) =>
  pack({ kind: 'object', entries: entriesOf(fields), isKept });

const readCell = (cell: Ref) => unpack(askUi('readCell', idOf(cell)));

/**
 * A fixed cell is given bare values, which must be packed before they have an id: 5 becomes a
 * plain record, and its id is stored. Other cells are given a reference, whose id is taken as it
 * is.
 */
function writeCell(cell: Ref, value: unknown) {
  const record = recordOf(idOf(cell));
  const isBare = record.kind === 'cell' && record.isFixed;
  askUi('writeCell', idOf(cell), idOf(isBare ? plain(value) : value));
}

function runOnUi(worklet: Ref) {
  const result = askUi('run', idOf(worklet));
  // A worklet without a result to give has no id, and there is nothing to unpack.
  return result && unpack(result);
}

/**
 * Without arguments the last place is undefined, which becomes null when the message crosses as
 * JSON.
 */
const callLater = (callback: Ref, args?: Ref) =>
  tellApp('callLater', idOf(callback), args && idOf(args));

export const workletsProxy = {
  createSerializableNull: () => plain(null),
  createSerializableUndefined: () => plain(undefined),
  createSerializableBoolean: plain,
  createSerializableString: plain,
  // JSON has neither NaN nor Infinity.
  createSerializableNumber: (value: number) => pack({ kind: 'number', text: String(value) }),
  createSerializableObject: object,
  createSerializableTurboModuleLike: object,
  // A function is packed as one; anything else is taken for an object's fields.
  createSerializableLEGACY: (value: Callable | Fields) =>
    typeof value === 'function' ? packFunction(value) : object(value),
  createSerializableHostObject: (value: object) => plain({ ...value }),
  createSerializableArray: array,
  createSerializableSet: (refs: Ref[]) => pack({ kind: 'set', items: refs.map(idOf) }),
  // Keys and values are paired by their place, so both lists must have the same length: `[a, b]`
  // and `[c, d]` give `[[a, c], [b, d]]`.
  createSerializableMap: (keys: Ref[], values: Ref[]) =>
    pack({ kind: 'map', entries: keys.map((key, at) => [idOf(key), idOf(values[at])]) }),
  createSerializableRegExp: (source: string, flags: string) =>
    pack({ kind: 'regExp', source, flags }),
  // Only the text is packed; the error's name is dropped.
  createSerializableError: (_name: string, text: string) => pack({ kind: 'error', text }),
  createSerializableNonWorkletFunction: packFunction,
  createSerializableWorklet: (fields: Fields, isKept?: boolean) =>
    pack({ kind: 'worklet', entries: entriesOf(fields), isKept }),
  // The runtime's number and `_atOnce` have no effect. The record is marked as kept whatever the
  // caller passes.
  createShareable: (_runtime: number, initial: Ref, _atOnce: boolean, host: Ref, guest: Ref) =>
    pack({
      kind: 'shared',
      initial: idOf(initial),
      host: idOf(host),
      guest: idOf(guest),
      isKept: true,
    }),
  // The cell is packed before its value is written, because `writeCell` looks up its record to
  // learn whether it is fixed.
  createSynchronizable(value: unknown, isFixed: boolean) {
    const cell = pack({ kind: 'cell', isFixed });
    writeCell(cell, value);
    return cell;
  },
  synchronizableGetDirty: readCell,
  synchronizableGetBlocking: readCell,
  synchronizableSetDirty: writeCell,
  synchronizableSetBlocking: writeCell,
  // A lock holds nothing back: dirty and blocking access are the same functions, each a single
  // call answered at once.
  synchronizableLock() {},
  synchronizableUnlock() {},
  runOnUISync: runOnUi,
  // The runtime's number is ignored, so the worklet runs in the one that animates.
  runOnRuntimeSyncWithId: (_runtime: number, worklet: Ref) => runOnUi(worklet),
  scheduleOnUI: (worklets: Ref, args: Ref) => askUi('schedule', idOf(worklets), idOf(args)),
  scheduleOnRuntimeWithId: (_runtime: number, worklet: Ref) => askUi('scheduleOne', idOf(worklet)),
  scheduleOnRN: callLater,
  // `callLater` takes a list of arguments, so the single value is wrapped in one.
  handlePromise: (settle: Ref, value: Ref) => callLater(settle, array([value])),
  reportFatalErrorOnJS: (message: string, stack: string) =>
    tellApp('crash', `${message}\n${stack}`),
  /** Each unpacker comes as its code, its place and its source map. */
  loadUnpackersWithCode(...parts: string[]) {
    // Of six parts, those at 0 and 3 are code and go on; the places and source maps are left
    // behind.
    const codes = parts.filter((_, at) => at % 3 === 0);
    askUi('install', codes);
  },
  getStaticFeatureFlag: () => false,
  setDynamicFeatureFlag() {},
  isRuntimeAlive: () => true,
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
};
