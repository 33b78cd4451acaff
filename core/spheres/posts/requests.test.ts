import { findNext, type OfflineAction, sendingActions } from '../../store/outbox';
import { createAppStore } from '../../store/store';
import { read } from './readMarks';
import { managePush, remove, write } from './requests';

const SPHERE = 'abc123';

function storeWithPosts(...ids: number[]) {
  const store = createAppStore();
  const expirationTimestamp = Date.now() / 1000 + 86_400;
  const session = { login: 'anna', auth_token: 'token', expirationTimestamp };
  store.dispatch({ type: 'auth/loginSucceed', payload: session });
  store.dispatch({ type: 'CREATE_SPHERE', externalId: SPHERE, sphere: { external_id: SPHERE } });
  const entities = Object.fromEntries(
    ids.map((id) => [
      id,
      { id, comments: [31, 32], not_read: true, children: { count: 2, nbNotRead: 0 } },
    ]),
  );
  store.dispatch({ type: 'SET_MESSAGES', entities, ids });
  store.dispatch({ type: 'INIT_SPHERE_MESSAGES', externalId: SPHERE, ids });
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { [SPHERE]: ids.length } } });
  return store;
}

const feed = (store: ReturnType<typeof createAppStore>) =>
  store.getState().spheres.byId[SPHERE]?.trunes;

const body = {
  string: 'Rehearsal at 7',
  sphere_id: SPHERE,
  choice_write: 1 as const,
  attachments: { pictures: [{ path: 'file:///tmp/stage.jpg' }], documents: [] },
  gifs: [],
};

test('two posts written within a second both show, and wait with their files', () => {
  const store = storeWithPosts(7);
  store.dispatch(write(body));
  store.dispatch(write({ ...body, string: 'Bring scores' }));
  const { offline, trunes } = store.getState();
  const written = feed(store)?.slice(0, 2) ?? [];
  expect(new Set(written).size).toBe(2);
  expect(written.map((id) => trunes.byId[id]?.string_original)).toEqual([
    'Bring scores',
    'Rehearsal at 7',
  ]);
  expect(offline.outbox.map((entry) => entry.meta.offline.effect?.uploads?.files)).toEqual([
    [{ path: 'file:///tmp/stage.jpg', filename: 'stage.jpg' }],
    [{ path: 'file:///tmp/stage.jpg', filename: 'stage.jpg' }],
  ]);

  // The platform finds them by their names: the next ones follow once the first post is written.
  store.dispatch(sendingActions.fileSent(offline.outbox[0] as OfflineAction));
  expect(findNext(store.getState().offline.outbox, 'files')).toBeUndefined();

  store.dispatch(remove(written[0] ?? 0, SPHERE));
  expect(store.getState().offline.outbox).toHaveLength(1);
  expect(feed(store)).toEqual([written[1], 7]);
});

test('a post removed elsewhere leaves the feed, and its unread mark the counter', () => {
  const store = storeWithPosts(7, 8);
  store.dispatch(read(8, SPHERE));
  store.dispatch(managePush('removeTrune', { truneId: 7, externalId: SPHERE }));
  store.dispatch(managePush('removeTrune', { truneId: 99, externalId: SPHERE }));
  const { spheres, trunes } = store.getState();
  expect(feed(store)).toEqual([8]);
  expect(trunes.allIds).toEqual([8]);
  expect(spheres.byId[SPHERE]?.news).toBe(0);
});

test('a deleted post takes its unread comments out of the counts, until its deletion is refused', () => {
  const store = storeWithPosts(7);
  const unread = { id: 7, comments: [31, 32], children: { count: 2, nbNotRead: 2 } };
  store.dispatch({ type: 'SET_MESSAGES', entities: { 7: unread } });
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: { [SPHERE]: 5 }, total: 9 } });
  const counts = () => {
    const { spheres, account } = store.getState();
    return [spheres.byId[SPHERE]?.news, account.totalNews];
  };
  store.dispatch(remove(7, SPHERE));
  expect(counts()).toEqual([2, 6]);
  store.dispatch({ type: '', ...store.getState().offline.outbox[0]?.meta.offline.rollback });
  expect(counts()).toEqual([5, 9]);
  store.dispatch(managePush('removeTrune', { truneId: 7, externalId: SPHERE }));
  expect(counts()).toEqual([2, 6]);
});
