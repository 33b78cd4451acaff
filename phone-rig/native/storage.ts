// What outlives the app. The driver keeps a copy, with which a test starts the phone again.
import { createMMKV, disk } from '../../core/device/storage/mmkvStandIn.ts';
import type { Saved } from '../protocol.ts';
import { phone, tellDriver } from './driver.ts';
import { provide } from './engine.ts';
import { standIn } from './standIn.ts';

/**
 * The same object that `save` writes to, so a secret can be read as soon as it is set.
 */
const { secrets } = phone.saved;

function save(place: keyof Saved, key: string, value: string | null) {
  // A removed key stays with null as its value; loading skips such texts, and reading such a
  // secret gives null.
  phone.saved[place][key] = value;
  tellDriver('save', place, key, value);
}

const store = createMMKV({ id: 'store' });
for (const [key, text] of Object.entries(phone.saved.texts))
  if (text !== null) store.set(key, text);
disk.freeBytes = phone.freeBytes ?? Number.POSITIVE_INFINITY;

/**
 * The writing functions are replaced so that a change reaches both the store and, through `save`,
 * the driver's copy.
 */
const mmkv = {
  ...store,
  set(key: string, text: unknown) {
    if (typeof text !== 'string' || !key) throw new Error(`MMKV: ${key} takes no ${typeof text}`);
    store.set(key, text);
    save('texts', key, text);
  },
  remove(key: string) {
    const isRemoved = store.remove(key);
    // Removing a key that isn't there changes nothing, so the driver isn't told.
    if (isRemoved) save('texts', key, null);
    return isRemoved;
  },
  clearAll() {
    // Must come before the store is cleared, since the keys to report are read from it.
    for (const key of store.getAllKeys()) save('texts', key, null);
    store.clearAll();
  },
};

/** MMKV is the only library that stands on Nitro. */
export const nitroModule = {
  install() {
    const factory = { createMMKV: () => standIn('MMKV', mmkv) };
    const createHybridObject = (name: string) => standIn(name, factory);
    provide({ NitroModulesProxy: standIn('Nitro', { createHybridObject }) });
  },
};

export const secureStoreModule = {
  getValueWithKeySync: (key: string) => secrets[key] ?? null,
  setValueWithKeySync: (value: string, key: string) => save('secrets', key, value),
};
