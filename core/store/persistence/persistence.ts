import type { CredentialStore } from '../../device/storage/credentials';
import type { KeyValueStore } from '../../device/storage/keyValueStore';
import type { RootState } from '../rootReducer';
import { showInterruptedWrites } from './interruptedWrites';
import type { Value } from './layout';
import { reportSoon } from './report';
import { restore } from './restoring';
import type { Changes } from './savedKey';
import { SavedSession } from './session';
import { Writer } from './writing';

export type Device = { storage: KeyValueStore; credentials: CredentialStore };

type Store = { getState: () => RootState; subscribe: (listener: () => void) => unknown };

/** Of the saved state's form, for a later app to convert from. Another one alone drops nothing. */
const VERSION = '1';

/** Reads the saved state, and hands over the function that keeps a store's changes from then on. */
export function openSavedState(initial: RootState, { storage, credentials }: Device) {
  const writer = new Writer(storage);
  writer.finishInterrupted();
  const session = new SavedSession(storage, credentials);
  const changes: Changes = new Map();
  const plain = initial as unknown as Record<string, Value>;
  const { state, savedKeys } = restore(plain, storage, changes);
  const restored = state as unknown as RootState;
  const tokens = session.restore();
  if (restored.auth.isConnected) restored.auth = { ...restored.auth, ...tokens };

  if (storage.get('version') !== VERSION) changes.set('version', VERSION);
  let saved = restored;

  function save(current: RootState) {
    session.collect(current.auth, changes);
    for (const [key, savedKey] of savedKeys) {
      const value = current[key as keyof RootState] as unknown as Value;
      if (value === (saved[key as keyof RootState] as unknown)) continue;
      try {
        savedKey.collect(value, changes);
      } catch (failure) {
        // One value that has no text form keeps no other from being saved.
        reportSoon('STATE_NOT_SAVED', failure);
      }
    }
    saved = current;
    writer.write(changes);
  }

  /**
   * Saves once for all actions of one go: what belongs together, like a write's answer and the
   * outbox without that write, is found again together.
   */
  function keepSaved({ getState, subscribe }: Store) {
    let isDue = false;
    const saveNow = () => {
      isDue = false;
      if (getState() !== saved) save(getState());
    };
    subscribe(() => {
      if (isDue || getState() === saved) return;
      isDue = true;
      Promise.resolve().then(saveNow);
    });
    return saveNow;
  }

  return { restored: showInterruptedWrites(restored), keepSaved };
}
