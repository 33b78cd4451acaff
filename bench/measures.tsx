import { AppRegistry, Text } from 'react-native';
import { Provider } from 'react-redux';
import { createMemoryStore } from '../core/device/memoryStore';
import { getChartersSelector } from '../core/session/notices';
import { useAppSelector } from '../core/store/hooks';
import { type AppStore, store as appStore, createAppStore } from '../core/store/store';
import type { TruneEntity } from '../core/tables/trunes';
import { selectLoadingActions } from '../core/tables/ui';
import { measureArchive } from './archive';
import { median } from './median';

export type Measure = { name: string; value: number; budget: number };

declare global {
  var measureStore: () => Promise<Measure[]>;
  var savePosts: (count: number) => Promise<void>;
}

const POSTS = 10_000;
const ROUNDS = 50;
const MOUNTED_ROWS = 30;

/** The platform's ids are large and have gaps, which makes the table slower to copy. */
const idOf = (index: number) => 48_000_000 + index * 37;

/** A short post with a picture, with every field that the platform sends. */
function makePost(index: number): TruneEntity {
  const id = idOf(index);
  const author = index % 50;
  const avatar = `https://platform.example/pictures/people/${author}.png`;
  return {
    id,
    string_original: `<p>Bonjour à tous, voici les nouvelles du jour numéro ${index}.</p>`.repeat(
      3,
    ),
    owner: {
      login: `user${author}`,
      avatar,
      img: avatar,
      complete_name: `Camille Martin ${author}`,
      fullname: `Camille Martin ${author}`,
      sname: 'Camille',
      fname: 'Martin',
    },
    isOwner: false,
    timestamp: 1_700_000_000 + index,
    not_read: true,
    reactions: { details: { LIKE: 2, DISLIKE: 0 }, total: 2, mine: '' },
    children: { count: 2, nbNotRead: 1 },
    comments: [id + 1, id + 2],
    pictures: [{ id, path: `https://platform.example/pictures/${id}.png`, title: 'harbour' }],
    docs: [],
    dislike_disabled: false,
    style: '',
    is_private: false,
    anonymous: false,
    event: null,
    task: null,
    bid: null,
    gift: {},
    options: {},
    scheduled_at: null,
    links_disabled: [],
    last_active: [],
  };
}

const makePosts = (count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [idOf(index), makePost(index)]));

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
  const read = () => {
    getChartersSelector(store.getState());
    selectLoadingActions(store.getState(), 'FETCH_FLUX');
  };
  const runs = () => getChartersSelector.recomputations() + selectLoadingActions.recomputations();
  read();
  const before = runs();
  store.dispatch({ type: 'TRUNE_MARK_READ', truneId: idOf(POSTS - 100) });
  read();
  return runs() - before;
}

globalThis.measureStore = measure;

/** Adds posts to what the app keeps in this browser. */
globalThis.savePosts = (count) => {
  const entities = makePosts(count);
  const ids = Object.keys(entities).map(Number).reverse();
  appStore.dispatch({ type: 'SET_MESSAGES', entities });
  // A start keeps only the newest 200 posts of each sphere.
  for (let at = 0; at < count; at += 200) {
    const sphere = { external_id: `bench-${at}`, trunes: ids.slice(at, at + 200) };
    appStore.dispatch({ type: 'CREATE_SPHERE', externalId: sphere.external_id, sphere });
  }
  return saved();
};
