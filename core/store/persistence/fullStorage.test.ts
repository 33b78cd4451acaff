// With its ending: the phone's own file, not the browser's.
import { keyValueStore } from '../../device/storage/keyValueStore.ts';
import { disk } from '../../device/storage/mmkvStandIn';
import type { OfflineAction } from '../outbox';
import { type RootState, rootReducer } from '../rootReducer';
import { openSavedState } from './persistence';

jest.mock('react-native-mmkv', () => jest.requireActual('../../device/storage/mmkvStandIn'));

const initial = rootReducer(undefined, { type: 'start' });
const credentials = { get: () => '', set: () => {} };

const writing = (key: number): OfflineAction => ({
  type: 'TRUNE_WRITE',
  meta: { offline: { effect: { url: '/trune/write' }, queue: { method: 'CREATE', key } } },
});

function openApp() {
  const { restored, keepSaved } = openSavedState(initial, { storage: keyValueStore, credentials });
  let state = restored;
  const save = keepSaved({ getState: () => state, subscribe: () => {} });
  return {
    restored,
    save: (changed: Partial<RootState>) => {
      state = { ...state, ...changed };
      save();
    },
  };
}

/** Not even a removal fits behind the last text. */
function fillToTheLastByte() {
  const fits = (key: string, text: string) => {
    try {
      keyValueStore.set(key, text);
      return true;
    } catch {
      return false;
    }
  };
  for (let id = 2000; id > 0; id -= 1) {
    fits(`articles/${id}`, JSON.stringify([id, id, { id, content: 'x'.repeat(id) }]));
  }
  for (let length = 40; length >= 0 && !fits('other', 'x'.repeat(length)); length -= 1);
}

test.each([0, 2000, 12_000, 100_000])(
  'with %d bytes left, restarts bring back all that was written and not sent',
  (room) => {
    disk.format(room);
    const outbox: OfflineAction[] = [];
    for (let start = 1; start <= 5; start += 1) {
      const { restored, save } = openApp();
      expect(restored.offline.outbox).toEqual(outbox);
      fillToTheLastByte();
      outbox.push(writing(-start));
      save({ offline: { ...initial.offline, outbox: [...outbox] } });
    }
    expect(disk.isAskedWithoutEnd).toBe(false);
  },
);
