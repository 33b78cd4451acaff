import type { Picked } from '../device/files/picked';
import { takeInterrupted } from '../device/files/pickers';
import { keepText } from '../device/storage/keepText';
import { keyValueStore } from '../device/storage/keyValueStore';

const KEY = 'PICKING_COMPOSER';

/** Android may end the app while the camera is open: the next start still knows who asked for it. */
export async function pickFor<Result>(composer: string, pick: () => Promise<Result>) {
  keepText(KEY, composer);
  try {
    return await pick();
  } finally {
    keyValueStore.remove(KEY);
  }
}

/** What this composer asked for before the app was ended. */
export async function takeInterruptedFor(composer: string): Promise<Picked[]> {
  if (keyValueStore.get(KEY) !== composer) return [];
  keyValueStore.remove(KEY);
  return takeInterrupted();
}
