import { heldCopies } from '../device/files/picked';
import { copyIdOf, listCopies, removeCopy } from '../device/files/pickedCopies';
import { utilLog } from '../device/logging';
import { type KeyValueStore, keyValueStore } from '../device/storage/keyValueStore';
import { closeWithSession } from '../session/sessionClosers';
import type { AppStore, RootState } from './store';

/** Long enough for the state to be saved, and for a sent post to get the platform's pictures. */
const PAUSE_MS = 10_000;

let tidySoon: (() => void) | undefined;

/**
 * For whoever picked files and needs them no more. The app's copies go as soon as nothing that waits
 * names them: no composer, no write, no message that failed. What nobody lets go of goes at the next start.
 */
export function releasePicked(files: readonly { path?: string }[]) {
  for (const { path = '' } of files) heldCopies.delete(copyIdOf(path) ?? '');
  tidySoon?.();
}

async function removeUnnamed(getState: () => RootState, storage: KeyValueStore) {
  let unnamed = (await listCopies()).filter((id) => !heldCopies.has(id));
  if (unnamed.length === 0) return;
  const { attachments, box, offline } = getState();
  const spareNamedIn = (text = '') => {
    unnamed = unnamed.filter((id) => !text.includes(id));
  };
  spareNamedIn(
    JSON.stringify([attachments, offline, Object.values(box).map((one) => one.uploadingFiles)]),
  );
  for (const key of storage.keys()) spareNamedIn(storage.get(key));
  await Promise.all(unnamed.map(removeCopy));
}

async function removeAll() {
  heldCopies.clear();
  await Promise.all((await listCopies()).map(removeCopy));
}

const report = (failure: unknown) => utilLog('picked').error('tidying failed', failure);

/** Removes the copies of picked files that are no longer needed. The answer stops it. */
export function keepPickedFilesTidy({ getState, subscribe }: AppStore, storage = keyValueStore) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  tidySoon = () => {
    clearTimeout(timer);
    timer = setTimeout(() => removeUnnamed(getState, storage).catch(report), PAUSE_MS);
  };
  tidySoon();

  let { outbox } = getState().offline;
  const stopWatching = subscribe(() => {
    if (outbox === getState().offline.outbox) return;
    ({ outbox } = getState().offline);
    releasePicked(outbox.flatMap(({ meta }) => meta.offline.effect?.uploads?.files ?? []));
  });
  const stopClosing = closeWithSession(() => removeAll().catch(report));
  return () => {
    clearTimeout(timer);
    stopWatching();
    stopClosing();
  };
}
