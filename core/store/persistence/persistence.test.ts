import { createMemoryStore } from '../../device/memoryStore';
import { createAppStore } from '../store';

test('smoke', async () => {
  const texts = new Map<string, string>();
  const storage = createMemoryStore(texts);
  const store = createAppStore({ storage });
  store.dispatch({
    type: 'SET_MESSAGES',
    entities: { 5: { id: 5, comments: [], children: { count: 0, nbNotRead: 0 } } },
  });
  await null;
  await null;
  console.log([...texts]);
  const again = createAppStore({ storage });
  console.log(JSON.stringify(again.getState().trunes));
});
