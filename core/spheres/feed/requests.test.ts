import { startPlatformStub } from '../../api/platformStub';
import { waitFor } from '../../api/waitFor';
import { getNews } from '../../orgs/summary';
import { createAppStore } from '../../store/store';
import { pruneOldPosts } from '../posts/pruning';
import { read, readTrunes } from '../posts/readMarks';
import { addMessage, managePush, write } from '../posts/requests';
import { toggleReaction } from '../reactions/requests';
import { feedLoad, fetchFlux, resetFeed } from './requests';
import { getAnchor } from './selectors';

const SPHERE = 'abc';
const platform = startPlatformStub();

const countDown = (from: number, to: number) =>
  Array.from({ length: from - to + 1 }, (_, at) => from - at);
const reactions = { details: { LIKE: 0, DISLIKE: 0 }, total: 0, mine: '' };

function open(stored: number[]) {
  const store = createAppStore();
  const session = {
    login: 'anna',
    auth_token: 'token',
    expirationTimestamp: Date.now() / 1000 + 86_400,
  };
  const post = (id: number) => ({
    id,
    reactions,
    not_read: id % 2 === 1,
    comments: [id + 1000],
    children: { count: 1, nbNotRead: 0 },
  });
  const byId = (make: (id: number) => object, ids: number[]) =>
    Object.fromEntries(ids.map((id) => [id, make(id)]));
  store.dispatch({ type: 'auth/loginSucceed', payload: session });
  store.dispatch({
    type: 'CREATE_SPHERE',
    externalId: SPHERE,
    sphere: { external_id: SPHERE, trunes: stored },
  });
  store.dispatch({ type: 'SET_MESSAGES', entities: byId(post, stored) });
  store.dispatch({
    type: 'SET_COMMENTS',
    entities: byId(
      (id) => ({ id }),
      stored.map((id) => id + 1000),
    ),
  });

  /** Loads a page that holds these posts, with so many more behind it. */
  const load = (ids: number[], more: number, after?: number, refresh = false, fields = {}) => {
    const messages = ids.map((id) => ({ id, reactions, ...fields }));
    platform.answer = () => ({
      body: { result: { messages, pagination: { total: ids.length + more } } },
    });
    store.dispatch(fetchFlux({ last_message_id: after }, SPHERE, refresh));
    return waitFor(() => store.getState().loads[feedLoad(SPHERE)] === 'done');
  };
  const feed = () => store.getState().spheres.byId[SPHERE]?.trunes ?? [];
  const next = () => {
    const { canLoadMore = true, loaded = [] } = store.getState().spherePage[SPHERE] ?? {};
    return canLoadMore ? getAnchor(feed(), loaded) : 'none';
  };
  return { store, load, feed, next };
}

test.each([
  ['the newest one', [9, 8, 7, 6], [8, 7], 5, undefined, [8, 7, 6]],
  ['one within the page', [9, 8, 7, 6], [9, 7], 5, undefined, [9, 7, 6]],
  ['one between the page and the post it continues', [9, 8, 7, 6, 5], [7, 6], 5, 9, [9, 7, 6, 5]],
  ['those behind the last page', [9, 8, 7, 6], [8], 0, 9, [9, 8]],
  ['all of a feed that is empty now', [9, 8], [], 0, undefined, []],
  ['none behind a gap', [3, 2], [9, 8], 6, undefined, [9, 8, 3, 2]],
])(
  'of the stored posts that a page lacks, %s leaves the feed',
  async (_, stored, page, more, after, expected) => {
    const { load, feed } = open(stored);
    await load(page, more, after);
    expect(feed()).toEqual(expected);
  },
);

test('a page undoes neither a post that came live nor a reaction that waits', async () => {
  const { store, load, feed } = open([8]);
  store.dispatch(toggleReaction('TRUNE', 8, 'LIKE'));
  const loaded = load([8, 7], 0);
  store.dispatch(addMessage(9, SPHERE));
  await loaded;
  expect(feed()).toEqual([9, 8, 7]);
  expect(store.getState().trunes.byId[8]?.reactions).toMatchObject({ mine: 'LIKE', total: 1 });
});

test('a page finds its place, and brings nothing back, when posts leave while it is on its way', async () => {
  const { store, load, feed } = open([9, 8, 7, 6]);
  const loaded = load([7, 6, 5], 4, 8);
  for (const truneId of [8, 6])
    store.dispatch(managePush('removeTrune', { truneId, externalId: SPHERE }));
  await loaded;
  expect(feed()).toEqual([9, 7, 5]);
});

test('the next page continues the pages loaded, whatever older posts are stored', async () => {
  const { store, load, next } = open([3, 2]);
  expect(next()).toBe(2);
  await load([20, 19], 18);
  expect(next()).toBe(19);
  await load([18, 17], 16, 19);
  await load([21, 20], 19);
  expect(next()).toBe(17);
  store.dispatch({ type: 'DELETE_TALK', sphereExtId: SPHERE, truneId: 17 });
  expect(next()).toBe(18);
  await load([21, 20], 19, undefined, true);
  expect(next()).toBe(20);
  await load([30, 29], 27);
  expect(next()).toBe(29);
  await load([], 27, 29);
  expect(next()).toBe('none');
});

test('after a gap the pages down to the reader are asked for again, but no more than fifty posts of them', async () => {
  const { store, load, feed, next } = open([]);
  const openPages = () => load(countDown(200, 101), 100);
  await openPages();
  store.dispatch(resetFeed(SPHERE, feed().indexOf(175)));
  await load(countDown(200, 191), 190);
  expect(next()).toBe(191);
  await openPages();
  // Another gap may end before the pages have come down to the reader.
  for (const _ of [1, 2]) {
    store.dispatch(resetFeed(SPHERE, feed().indexOf(110)));
    await load(countDown(201, 192), 191);
    expect(next()).toBe(161);
  }
});

test('a start keeps the newest 200 posts of a sphere, and all that is unsent', () => {
  const { store, feed } = open(countDown(203, 1));
  const attachments = { pictures: [], documents: [] };
  store.dispatch(
    write({ string: 'Soon', sphere_id: SPHERE, choice_write: 1, attachments, gifs: [] }),
  );
  store.dispatch({ type: 'COMMENT_CREATE', id: -5, comment: { id: -5, isTmp: true } });
  store.dispatch({ type: 'MESSAGE_ADD_COMMENT', id: -5, truneId: 2, isRead: true });
  const [unsent] = feed();
  store.dispatch(pruneOldPosts());
  const { trunes, comments } = store.getState();
  expect(feed()).toEqual([unsent, ...countDown(203, 4), 2]);
  expect(trunes.allIds).toHaveLength(202);
  expect([1001, 1002, 1003, 1004, -5].filter((id) => comments.byId[id])).toEqual([1002, 1004, -5]);
});

test('a start drops the events, tasks, ads and questions that no kept post carries', () => {
  const { store } = open(countDown(201, 1));
  const [kept, old, ofCalendar] = [201, 1, 900];
  for (const id of [kept, old]) {
    const carried = { event: id, task: id, bid: id, survey: { id, questions: [{ id }] } };
    const post = { ...store.getState().trunes.byId[id], ...carried };
    store.dispatch({ type: 'SET_MESSAGES', entities: { [id]: post }, ids: [id] });
  }
  const entities = Object.fromEntries([kept, old, ofCalendar].map((id) => [id, { id }]));
  for (const type of ['SET_EVENTS', 'SET_TASKS', 'SET_BIDS']) store.dispatch({ type, entities });
  store.dispatch(pruneOldPosts());
  const { events, tasks, bids, questions } = store.getState();
  for (const { allIds } of [events, tasks, bids, questions.data]) expect(allIds).toEqual([kept]);
});

test('a page that overtakes "all is read" leaves nothing unread behind', async () => {
  const { store, load } = open([1]);
  store.dispatch(readTrunes(SPHERE));
  const unread = { id: 1001, not_read: true };
  await load([1], 0, undefined, false, {
    not_read: true,
    comments: { comments: [unread], pagination: { total: 1 } },
  });
  const { trunes } = store.getState();
  expect(trunes.byId[1]).toMatchObject({ not_read: false, children: { count: 1, nbNotRead: 0 } });
});

test('all is marked as read at once, and unread again when the platform refuses', () => {
  const { store } = open([3, 2, 1]);
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { [SPHERE]: 5 }, total: 7 } });
  const stand = () => {
    const { trunes, spheres, account } = store.getState();
    const unread = trunes.allIds.filter((id) => trunes.byId[id]?.not_read);
    return [unread, spheres.byId[SPHERE]?.news, account.totalNews];
  };
  store.dispatch(readTrunes(SPHERE));
  expect(stand()).toEqual([[], 0, 2]);
  store.dispatch({ type: '', ...store.getState().offline.outbox[0]?.meta.offline.rollback });
  expect(stand()).toEqual([[1, 3], 5, 7]);
});

test('counts that come before the platform has heard of a read mark leave it out', async () => {
  const { store } = open([3, 2]);
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { [SPHERE]: 5 }, total: 7 } });
  store.dispatch(read(3, SPHERE));
  platform.answer = () => ({ body: { result: { news: { [SPHERE]: 5, other: 2 }, total: 7 } } });
  await store.dispatch(getNews());
  const { spheres, account } = store.getState();
  expect([spheres.byId[SPHERE]?.news, account.totalNews]).toEqual([4, 6]);
});

test.each([
  [{ news: { [SPHERE]: 5 } }, 5, 0],
  [{ news: { [SPHERE]: null, other: 'abc' }, total: null }, 0, 0],
  [{ news: { [SPHERE]: '5', other: '2' }, total: '7' }, 5, 7],
  [{ news: { [SPHERE]: -3 }, total: -1 }, 0, 0],
  [{ total: 7 }, 2, 7],
])('counts that come as %j leave numbers to show', async (result, inSphere, total) => {
  const { store } = open([3, 2]);
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { [SPHERE]: 2 }, total: 2 } });
  platform.answer = () => ({ body: { result } });
  await store.dispatch(getNews());
  const { spheres, account } = store.getState();
  expect([spheres.byId[SPHERE]?.news, account.totalNews]).toEqual([inSphere, total]);
});
