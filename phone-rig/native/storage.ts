// What outlives the app. The driver keeps a copy, with which a test starts the phone again.
import type { Saved } from '../protocol.ts';
import { phone, tellDriver } from './driver.ts';
import { provide } from './engine.ts';
import { standIn } from './standIn.ts';

const { texts, secrets } = phone.saved;

function save(place: keyof Saved, key: string, value: string | null) {
  phone.saved[place][key] = value;
  tellDriver('save', place, key, value);
}

const contains = (key: string) => typeof texts[key] === 'string';

const mmkv = {
  getAllKeys: () => Object.keys(texts).filter(contains),
  getString: (key: string) => texts[key] ?? undefined,
  contains,
  set(key: string, text: unknown) {
    if (typeof text !== 'string' || !key) throw new Error(`MMKV: ${key} takes no ${typeof text}`);
    save('texts', key, text);
  },
  remove(key: string) {
    const isHeld = contains(key);
    if (isHeld) save('texts', key, null);
    return isHeld;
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
