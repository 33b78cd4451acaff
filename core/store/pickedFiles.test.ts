import { heldCopies } from '../device/files/picked';
import { createMemoryStore } from '../device/storage/memoryStore';
import { closeAll } from '../session/sessionClosers';
import { keepPickedFilesTidy, releasePicked } from './pickedFiles';
import { createAppStore } from './store';

const mockCopies = new Set<string>();
jest.mock('../device/files/pickedCopies', () => ({
  copyIdOf: (path: string) => path,
  listCopies: async () => [...mockCopies],
  removeCopy: async (id: string) => mockCopies.delete(id),
}));

test("a picked file's copy goes once nothing waits for it", async () => {
  jest.useFakeTimers();
  const left = async () => {
    await jest.advanceTimersByTimeAsync(10_000);
    return [...mockCopies];
  };
  const storage = createMemoryStore();
  const store = createAppStore();
  for (const id of ['forgotten', 'of-failed-post', 'in-form', 'in-composer']) mockCopies.add(id);
  heldCopies.add('in-form').add('in-composer');
  storage.set('post', JSON.stringify({ path: 'of-failed-post' }));
  const file = { path: 'in-composer' };
  store.dispatch({ type: 'ADD_PICTURE', file, meta: { of: 'post' } });
  const stop = keepPickedFilesTidy(store, storage);

  releasePicked([file]);
  expect(await left()).toEqual(['of-failed-post', 'in-form', 'in-composer']);
  store.dispatch({ type: 'RESET_ATTACHMENT' });
  releasePicked([file]);
  expect(await left()).toEqual(['of-failed-post', 'in-form']);
  closeAll();
  expect(await left()).toEqual([]);
  stop();
});
