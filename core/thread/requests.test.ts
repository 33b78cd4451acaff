import type { UnknownAction } from '@reduxjs/toolkit';
import { startPlatformStub } from '../api/platformStub';
import { waitFor } from '../api/waitFor';
import { authActions } from '../session/auth';
import { readTrunes } from '../spheres/posts/readMarks';
import { offlineActions } from '../store/outbox';
import { createAppStore } from '../store/store';
import { comments, managePush, write } from './comments/requests';
import { loadPost, readThread } from './requests';
import { getThread } from './selectors';

const platform = startPlatformStub();

const unread = (id: number) => ({ id, not_read: true, string_original: '', owner: {} });
const page = (total: number, ...ids: number[]) => ({
  comments: ids.map(unread),
  pagination: { total },
});
const answerWith = (result: unknown) => {
  platform.answer = () => ({ body: { result } });
};

/** A sphere with ten news, three of them in post 7. */
function open() {
  const store = createAppStore();
  const session = { login: 'ana', auth_token: 'token', expirationTimestamp: Date.now() };
  store.dispatch(authActions.loginSucceed(session) as UnknownAction);
  store.dispatch({
    type: 'SET_SPHERES',
    entities: { abc: { external_id: 'abc', news: 0, trunes: [] } },
  });
  store.dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId: 'abc', nb: -10 } });
  const message = { ...unread(7), comments: [9, 8], children: { count: 2, nbNotRead: 2 } };
  store.dispatch({ type: 'SET_COMMENTS', entities: { 8: unread(8), 9: unread(9) } });
  store.dispatch({ type: 'ADD_MESSAGE', id: 7, message });
  const loaded = () => waitFor(() => store.getState().loads['thread 7'] === 'done');
  return { store, loaded, news: () => store.getState().spheres.byId.abc?.news };
}

test.each([
  ['before', (mark: () => void, ask: () => void) => [mark(), ask()]],
  ['after', (mark: () => void, ask: () => void) => [ask(), mark()]],
])('a thread marked as read %s its post was asked for is counted once', async (_, inOrder) => {
  const { store, loaded, news } = open();
  answerWith({ ...unread(7), comments: page(2, 9, 8) });
  inOrder(
    () => store.dispatch(readThread(7, 'abc')),
    () => store.dispatch(loadPost(7, 'abc')),
  );
  await loaded();
  expect(news()).toBe(7);
  expect(store.getState().trunes.byId[7]).toMatchObject({
    not_read: false,
    children: { nbNotRead: 0 },
  });
});

test.each([
  ['the post', false],
  ['a page of comments', true],
])(
  'comments that are new to a stored post count once when %s brings them',
  async (_, isPageFirst) => {
    const { store, loaded, news } = open();
    store.dispatch(readThread(7, 'abc'));
    const bringPage = async () => {
      answerWith(page(4, 11, 10, 9, 8));
      await store.dispatch(comments(7));
      store.dispatch(readThread(7, 'abc'));
    };
    if (isPageFirst) await bringPage();
    answerWith({ ...unread(7), comments: page(4, 11, 10, 9, 8) });
    store.dispatch(loadPost(7, 'abc'));
    await loaded();
    expect(news()).toBe(5);
    await bringPage();
    expect(news()).toBe(5);
  },
);

test('comments that were read with their whole sphere are not counted again', () => {
  const { store, news } = open();
  store.dispatch({ type: 'SPHERE_ADD_MESSAGE', externalId: 'abc', id: 7 });
  store.dispatch(readTrunes('abc'));
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { abc: 4 } } });
  store.dispatch(readThread(7, 'abc'));
  expect(news()).toBe(4);
});

test('what was written after the platform had the mark counts', async () => {
  const { store, loaded, news } = open();
  store.dispatch(offlineActions.changeOnlineStatus(true));
  answerWith({ ...unread(7), not_read: false, comments: page(3, 10) });
  store.dispatch(readThread(7, 'abc'));
  await waitFor(() => store.getState().offline.outbox.length === 0);
  store.dispatch(loadPost(7, 'abc'));
  await loaded();
  expect(news()).toBe(6);
});

test('only the last page ends the paging, and only that of its own post', async () => {
  const { store } = open();
  answerWith(page(40, 9, 8));
  await store.dispatch(comments(7));
  platform.answer = () => ({ body: { error: { code: 1, message: 'unavailable-service' } } });
  await store.dispatch(comments(7, 8));
  store.dispatch({ type: 'COMMENT_ROLLBACK', payload: {}, meta: { id: -1, truneId: 7 } });
  answerWith(page(1, 50));
  await store.dispatch(comments(49));
  expect(getThread(store.getState(), 7)).toMatchObject({ canLoadMore: true, firstChildId: 8 });

  answerWith(page(38));
  await store.dispatch(comments(7, 8));
  expect(getThread(store.getState(), 7).canLoadMore).toBe(false);
  expect(store.getState().trunes.byId[7]?.comments).toEqual([9, 8]);
});

test('comments written offline keep their order while they are sent', async () => {
  const { store } = open();
  const attachments = { pictures: [], documents: [] };
  for (const string of ['one', 'two']) {
    store.dispatch(write({ string, sphere_id: 'abc', parent: 7, attachments, gifs: [] }));
  }
  const orders = new Set<string>();
  store.subscribe(() => {
    const { trunes, comments: table } = store.getState();
    orders.add(String(trunes.byId[7]?.comments.map((id) => table.byId[id]?.string_original)));
  });
  platform.answer = () => ({ body: { result: { id: 20 + platform.received.length } } });
  store.dispatch(offlineActions.changeOnlineStatus(true));
  await waitFor(() => store.getState().offline.outbox.length === 0);
  expect([...orders]).toEqual(['two,one,,']);
  expect(store.getState().comments.byId[22]).toMatchObject({ parent_id: 7, isTmp: false });
});

test('ten quick comments cost one read mark, and what is unread always its own', async () => {
  const { store } = open();
  const attachments = { pictures: [], documents: [] };
  const marks = () =>
    store.getState().offline.outbox.filter(({ type }) => type === 'TALK_READ').length;
  store.dispatch(readThread(7, 'abc'));
  for (let count = 0; count < 10; count += 1) {
    store.dispatch(write({ string: 'Moi !', sphere_id: 'abc', parent: 7, attachments, gifs: [] }));
    store.dispatch(readThread(7, 'abc'));
  }
  expect(marks()).toBe(1);
  store.dispatch({ type: 'ADD_COMMENT', id: 10, comment: unread(10) });
  store.dispatch({ type: 'MESSAGE_ADD_COMMENT', truneId: 7, id: 10, isRead: false });
  store.dispatch(readThread(7, 'abc'));
  expect(marks()).toBe(2);
});

test('one’s own comment from another phone shows while this phone sends one, and its own once', async () => {
  const { store } = open();
  const attachments = { pictures: [], documents: [] };
  store.dispatch(write({ string: 'here', sphere_id: 'abc', parent: 7, attachments, gifs: [] }));
  const listed = () => store.getState().trunes.byId[7]?.comments.slice(1);
  const announce = async (truneId: number, string_original: string) => {
    answerWith({ id: truneId, string_original, owner: { login: 'ana' } });
    const before = platform.received.length;
    store.dispatch(
      managePush('addTrune', { truneId, externalId: 'abc', owner: 'ana', parentId: 7 }),
    );
    await waitFor(() => platform.received.length > before);
    await new Promise((resolve) => setTimeout(resolve, 50));
  };
  await announce(60, 'here');
  expect(listed()).toEqual([9, 8]);
  await announce(61, 'there');
  expect(listed()).toEqual([61, 9, 8]);
});
