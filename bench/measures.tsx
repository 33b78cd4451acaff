import { AppRegistry, Text } from 'react-native';
import { Provider } from 'react-redux';
import { createMemoryStore } from '../core/device/storage/memoryStore';
import { getChartersSelector } from '../core/session/notices';
import { useAppSelector } from '../core/store/hooks';
import { type AppStore, createAppStore } from '../core/store/store';
import { measureArchive } from './archive';
import { median } from './median';
import { idOf, makePosts } from './posts';
import * as savedStores from './savedStores';

export type Measure = { name: string; value: number; budget: number };

declare global {
  var measureStore: () => Promise<Measure[]>;
  var savePosts: typeof savedStores.savePosts;
  var saveAYear: typeof savedStores.saveAYear;
}

const POSTS = 10_000;
const ROUNDS = 50;
const MOUNTED_ROWS = 30;

async function time(work: () => unknown): Promise<number> {
  const began = performance.now();
  await work();
  return performance.now() - began;
}

/** How much longer the one takes than the other. Measured in turns, a busy machine slows both. */
async function compare(
  work: (round: number) => unknown,
  reference: () => unknown,
  rounds = ROUNDS,
) {
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round += 1) {
    const expected = await time(reference);
    ratios.push((await time(() => work(round))) / expected);
  }
  return median(ratios);
}

const saved = () => Promise.resolve();

async function measure(): Promise<Measure[]> {
  const texts = new Map<string, string>();
  let written = 0;
  const memory = createMemoryStore(texts);
  const storage = {
    ...memory,
    set: (key: string, text: string) => {
      written += key.length + text.length;
      memory.set(key, text);
    },
  };
  const store = createAppStore({ storage });
  store.dispatch({ type: 'SET_MESSAGES', entities: makePosts(POSTS) });
  await saved();

  const markRead = (index: number) => {
    store.dispatch({ type: 'TRUNE_MARK_READ', truneId: idOf(index) });
    return saved();
  };

  const change = await compare(markRead, () => ({ ...store.getState().trunes.byId }));

  let unread = ROUNDS;
  const markAllRead = (count: number) => {
    const truneIds = Array.from({ length: count }, () => idOf(unread++));
    store.dispatch({ type: 'TRUNE_ALL_MARK_READ', truneIds });
  };
  const many = await compare(
    () => markAllRead(200),
    () => markAllRead(1),
    20,
  );
  await saved();

  written = 0;
  await markRead(POSTS / 2);
  const record = JSON.stringify(store.getState().trunes.byId[idOf(POSTS / 2)]);

  const whole = `[${[...texts.values()].join(',')}]`;
  const restore = await compare(
    () => createAppStore({ storage }),
    () => JSON.parse(whole),
  );

  return [
    { name: 'one changed record, against one copy of its table', value: change, budget: 2 },
    { name: '200 records changed by one action, against one', value: many, budget: 2 },
    {
      name: 'bytes written, against the changed record',
      value: written / record.length,
      budget: 3,
    },
    { name: 'restoring the store, against parsing its text', value: restore, budget: 1.5 },
    { name: 'rows drawn again after a change to one', value: await countRenders(store), budget: 1 },
    {
      name: 'selectors run again after a change elsewhere',
      value: countSelectors(store),
      budget: 0,
    },
    await measureArchive(),
  ];
}

async function countRenders(store: AppStore): Promise<number> {
  let renders = 0;
  function Row({ id }: { id: number }) {
    const post = useAppSelector(({ trunes }) => trunes.byId[id]);
    renders += 1;
    return <Text>{post?.not_read ? 'new' : 'read'}</Text>;
  }
  const rows = Array.from({ length: MOUNTED_ROWS }, (_, index) => idOf(POSTS - 1 - index));
  AppRegistry.registerComponent('rows', () => () => (
    <Provider store={store as never}>
      {rows.map((id) => (
        <Row key={id} id={id} />
      ))}
    </Provider>
  ));
  AppRegistry.runApplication('rows', {
    initialProps: {},
    rootTag: document.getElementById('root') as never,
  });
  await drawn();
  renders = 0;
  store.dispatch({ type: 'TRUNE_MARK_READ', truneId: rows[3] });
  await drawn();
  return renders;
}

const drawn = () => new Promise((resolve) => setTimeout(resolve, 200));

function countSelectors(store: AppStore): number {
  getChartersSelector(store.getState());
  const before = getChartersSelector.recomputations();
  store.dispatch({ type: 'TRUNE_MARK_READ', truneId: idOf(POSTS - 100) });
  getChartersSelector(store.getState());
  return getChartersSelector.recomputations() - before;
}

globalThis.measureStore = measure;
globalThis.savePosts = savedStores.savePosts;
globalThis.saveAYear = savedStores.saveAYear;
