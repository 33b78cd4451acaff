import { recordError } from '../../device/crashReports';
import { createMemoryStore } from '../../device/storage/memoryStore';
import type { OfflineAction } from '../outbox';
import { type RootState, rootReducer } from '../rootReducer';
import { createAppStore } from '../store';
import { openSavedState } from './persistence';

jest.mock('../../device/crashReports', () => ({ recordError: jest.fn() }));

const initial = rootReducer(undefined, { type: 'start' });

/** A phone with room for so many characters, which can be stopped after so many writes. */
function makePhone({ room = Number.POSITIVE_INFINITY } = {}) {
  const texts = new Map<string, string>();
  const memory = createMemoryStore(texts);
  const phone = {
    texts,
    written: [] as string[],
    writesLeft: Number.POSITIVE_INFINITY,
    secret: '',
  };
  const used = () => [...texts].reduce((sum, [key, text]) => sum + key.length + text.length, 0);
  const write = (key: string, carryOut: () => void) => {
    phone.written.push(key);
    if (phone.writesLeft > 0) carryOut();
    phone.writesLeft -= 1;
  };
  const storage = {
    ...memory,
    set: (key: string, text: string) => {
      if (used() + text.length - (texts.get(key)?.length ?? 0) > room) throw new Error('full');
      write(key, () => memory.set(key, text));
    },
    remove: (key: string) => write(key, () => memory.remove(key)),
  };
  const credentials = {
    get: () => phone.secret,
    set: (text: string) => {
      phone.secret = text;
    },
  };
  const device = { storage, credentials };
  const open = () => {
    const { restored, keepSaved } = openSavedState(initial, device);
    let state = restored;
    const save = keepSaved({ getState: () => state, subscribe: () => {} });
    return {
      restored,
      save: (next: Partial<RootState>) => {
        state = { ...state, ...next };
        save();
      },
    };
  };
  return Object.assign(phone, { device, open });
}

type Records = Record<string, unknown>;
const tableOf = <State>(byId: Records, allIds: unknown[] = Object.keys(byId).map(Number)) =>
  ({ byId, allIds }) as State;

const post = (id: number, more = {}) => ({
  id,
  string_original: `post ${id}`,
  comments: [],
  ...more,
});
const postsOf = (...ids: number[]) =>
  tableOf<RootState['trunes']>(Object.fromEntries(ids.map((id) => [id, post(id)])), ids);

function writing(key: number): OfflineAction {
  const effect = {
    url: '/trune/write',
    method: 'POST' as const,
    params: { string: `post ${key}` },
  };
  return { type: 'TRUNE_WRITE', meta: { offline: { effect, queue: { method: 'CREATE', key } } } };
}
const outboxOf = (...outbox: OfflineAction[]) => ({ ...initial.offline, outbox });

const settled = () => new Promise((resolve) => setImmediate(resolve));

test('a restart brings back everything but what belonged to the open screen', () => {
  const filled: Partial<RootState> = {
    trunes: postsOf(12, 7, 9),
    orgs: tableOf({ 7: { name: 'Nivora' } }, ['7']),
    questions: { ...initial.questions, data: tableOf({ 3: { id: 3 } }) },
    dialogs: {
      ...initial.dialogs,
      ids: ['b', 'a'],
      entities: { a: { body: 'A' }, b: { body: 'B' } } as never,
    },
    account: { ...initial.account, login: 'anna' },
    offline: outboxOf(writing(-5), writing(-4)),
  };
  const phone = makePhone();
  phone.open().save({
    ...filled,
    attachments: { 'post 7': { pictures: [{ path: 'a.png' }], documents: [], gifs: [] } },
    offline: { ...outboxOf(writing(-5), writing(-4)), online: true, busy: true },
  });
  expect(phone.open().restored).toEqual({ ...initial, ...filled });
});

test('a changed record is written alone', () => {
  const phone = makePhone();
  const { save } = phone.open();
  const trunes = postsOf(1, 2, 3);
  save({ trunes });
  phone.written.length = 0;
  save({
    trunes: { ...trunes, byId: { ...trunes.byId, 2: post(2, { not_read: false }) as never } },
  });
  expect(phone.written).toEqual(['trunes/2']);
});

test('a list whose ids are texts and numbers keeps both', () => {
  const phone = makePhone();
  const { save } = phone.open();
  const listing = (login: string) =>
    tableOf<RootState['profiles']>({ default: { login }, 12: { login } }, ['default', 12]);
  save({ profiles: listing('anna') });
  save({ profiles: listing('bert') });
  expect(phone.open().restored.profiles).toEqual(listing('bert'));
});

test('what changed together is found whole or not at all, wherever the phone stopped', () => {
  const before = { trunes: postsOf(1, -2), offline: outboxOf(writing(-2)) };
  const after = { trunes: postsOf(1, 8), offline: outboxOf() };
  const outcomes = Array.from({ length: 8 }, (_, writesLeft) => {
    const phone = makePhone();
    const { save } = phone.open();
    save(before);
    phone.writesLeft = writesLeft;
    save(after);
    phone.writesLeft = Number.POSITIVE_INFINITY;
    const { trunes, offline } = phone.open().restored;
    const found = { trunes, offline };
    if (writesLeft === 0) expect(found).toEqual(before);
    else expect(found).toEqual(after);
    return trunes.allIds.join();
  });
  expect(new Set(outcomes).size).toBe(2);
});

test('lists keep their order through any change, and records may stand outside of them', () => {
  const phone = makePhone();
  const { save } = phone.open();
  const byId = Object.fromEntries(Array.from({ length: 12 }, (_, id) => [`s${id}`, { id }]));
  const ids = Object.keys(byId);
  let seed = 7;
  const random = (limit: number) => {
    seed = (seed * 16807) % 2147483647;
    return seed % limit;
  };
  for (let round = 0; round < 300; round += 1) {
    const moved = ids.splice(random(ids.length), 1 + random(3));
    ids.splice(random(ids.length + 1), 0, ...moved);
    const spheres = { ...initial.spheres, byId, allIds: ids.slice(0, random(13)) } as never;
    save({ spheres });
    expect(phone.open().restored.spheres).toEqual(spheres);
  }
});

test('damaged texts are dropped and reported, the rest is kept', async () => {
  const phone = makePhone();
  phone.open().save({ trunes: postsOf(1, 2, 3), account: { ...initial.account, login: 'anna' } });
  phone.texts.set('trunes/2', '[1,2,{"id":2,"string_or');
  phone.texts.set('summary', '[]');
  phone.texts.set('unfinished', '{"trunes/1":');
  const store = createAppStore(phone.device);
  await settled();
  const { trunes, summary, account, appli } = store.getState();
  expect(trunes).toEqual(postsOf(1, 3));
  expect(summary).toEqual(initial.summary);
  expect(account.login).toBe('anna');
  expect(appli.isLoaded).toBe(true);
  expect(recordError).toHaveBeenCalledWith('STORE_DAMAGED', expect.stringMatching('^2 '));
  expect(recordError).toHaveBeenCalledWith('JOURNAL_DAMAGED', expect.any(Error));
});

test('a full phone gives up old posts, and never what waits to be sent', () => {
  const phone = makePhone({ room: 4000 });
  const { save } = phone.open();
  const ids = Array.from({ length: 30 }, (_, index) => index + 1);
  save({ trunes: postsOf(...ids) });
  const waiting = Array.from({ length: 12 }, (_, index) => writing(-1 - index));
  for (let count = 1; count <= waiting.length; count += 1) {
    save({ offline: outboxOf(...waiting.slice(0, count)) });
  }
  const { trunes, offline } = phone.open().restored;
  expect(offline.outbox).toEqual(waiting);
  expect(trunes.allIds).toEqual(ids.slice(-trunes.allIds.length));
  expect(trunes.allIds.length).toBeLessThan(30);
});

test('a full phone never brings back what has been sent', () => {
  const phone = makePhone({ room: 1300 });
  const { save } = phone.open();
  const withBio = (length: number) => ({ ...initial.account, bio: 'x'.repeat(length) });
  // There is room to note what is to be written, and none to write it.
  save({ offline: outboxOf(writing(-1)), account: withBio(300) });
  save({ offline: outboxOf(), account: withBio(2000) });
  expect(phone.open().restored.offline.outbox).toEqual([]);
});

test('on a full phone one text that does not fit holds up nothing else, nor a sign-out', () => {
  const phone = makePhone({ room: 1500 });
  const { save } = phone.open();
  save({ account: { ...initial.account, login: 'anna' }, orgs: tableOf({ 7: {} }, ['7']) });
  const huge = { ...writing(-1), text: 'x'.repeat(2000) };
  const summary = { ...initial.summary, orgs: [7] };
  save({ offline: outboxOf(huge, writing(-2)), summary });
  expect(phone.open().restored).toMatchObject({ offline: { outbox: [writing(-2)] }, summary });

  phone.texts.set('a neighbour', 'x'.repeat(2000));
  save(initial);
  expect(phone.open().restored).toEqual(initial);
});

test.each([
  ['forms', '{"refusedIds":null}'],
  ['purgatory', '{"status":3}'],
  ['ui', '{"errors":[null]}'],
  ['trunes/4', '[4,4,null]'],
  ['offline', '{"online":true,"outbox":7}'],
  ['offline/99', '[99,99,{"type":"TRUNE_WRITE"}]'],
  ['offline/9(', '[99,99,{"type":"TRUNE_WRITE","meta":{"offline":{}}}]'],
  ['version', '7'],
])('saved state of another shape (%s) costs nothing else', (path, text) => {
  const phone = makePhone();
  const kept = { trunes: postsOf(1), offline: outboxOf(writing(-1)) };
  phone.open().save(kept);
  phone.texts.set(path, text);
  expect(phone.open().restored).toEqual({ ...initial, ...kept });
  expect(createAppStore(phone.device).getState().appli.isLoaded).toBe(true);
});

describe('tokens', () => {
  const auth = {
    ...initial.auth,
    isConnected: true,
    login: 'anna',
    accessToken: 'secret-1',
    refreshToken: 'secret-2',
    error: { name: 'DomainError', message: 'password-expired', data: { token: 'secret-3' } },
  };

  test('live in the credential store only, and leave it with the session', () => {
    const phone = makePhone();
    const { save } = phone.open();
    save({ auth });
    expect([...phone.texts.values()].join()).not.toContain('secret');
    const { error: _, ...kept } = auth;
    expect(phone.open().restored.auth).toEqual(kept);
    save({ auth: initial.auth });
    expect(phone.secret).toBe('');
  });

  test('of another session than the saved one are not used', () => {
    const phone = makePhone();
    phone.open().save({ auth });
    phone.secret = phone.secret.replace('"session":0', '"session":1');
    expect(phone.open().restored.auth.accessToken).toBeNull();
    expect(phone.secret).toBe('');
  });
});

test('writes that never reached the outbox say so after a restart', () => {
  const phone = makePhone();
  const unsent = { isTmp: true, tmpStatus: 2 };
  const deletion = {
    type: 'TRUNE_DELETE',
    meta: { offline: { rollback: { type: 'TRUNE_DELETE_ROLLBACK', meta: { truneId: 3 } } } },
  };
  const records = {
    '-9': post(-9, unsent),
    '-8': post(-8, unsent),
    3: post(3, { isDeleted: true }),
    4: post(4, { isDeleted: true }),
  };
  phone.open().save({ trunes: tableOf(records), offline: outboxOf(writing(-8), deletion) });
  const { byId } = phone.open().restored.trunes;
  expect(byId).toMatchObject({
    '-9': { tmpStatus: 3 },
    '-8': { tmpStatus: 2 },
    3: { isDeleted: true },
    4: { isDeleted: false },
  });
});
