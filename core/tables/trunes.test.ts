/*
 * Runs the reducer of posts through the orders in which answers, live events and refusals can
 * arrive, and compares what is left. A builder makes a post with sensible defaults, a second wraps
 * posts into a table, and a third folds actions over it. The case tables share one starting state
 * each, so a row holds only its actions and the outcome. Two tests also ask for the very same
 * table object where nothing may change.
 */
import { recordError } from '../device/crashReports';
import { initialTrunes, type TruneEntity, type TrunesState, trunes } from './trunes';

// With the module mocked, recordError is a mock function whose calls the last test can look at.
jest.mock('../device/crashReports');

const post = (changes: Partial<TruneEntity> = {}): TruneEntity => ({
  id: 7,
  string_original: 'Hello',
  owner: { login: 'ann' },
  timestamp: 1000,
  not_read: false,
  reactions: { details: { LIKE: 3, DISLIKE: 0 }, total: 3, mine: 'LIKE' },
  children: { count: 2, nbNotRead: 0 },
  comments: [41, 40],
  ...changes,
});

/**
 * byId gets text keys from fromEntries, while allIds keeps the numbers in the order given.
 */
const holding = (...posts: TruneEntity[]): TrunesState => ({
  byId: Object.fromEntries(posts.map((trune) => [trune.id, trune])),
  allIds: posts.map(({ id }) => id),
});

/**
 * Actions are applied from left to right, so the order of the arguments is the order of arrival.
 */
const after = (state: TrunesState, ...actions: { type: string; [field: string]: unknown }[]) =>
  actions.reduce(trunes, state);

/**
 * Ids below zero belong to what was written here, like the comment -9 further down.
 */
const unsent = post({ id: -5, isTmp: true, tmpStatus: 2, comments: [] });

test('a fresh copy wins, but for what only this phone knows', () => {
  // Of the count of 3, one is the comment -9, which the platform has not seen.
  const stored = post({
    isMarkRead: true,
    isDeleted: true,
    comments: [-9, 41, 40],
    children: { count: 3, nbNotRead: 0 },
    survey: { id: 7, status: 'OPEN', questionIds: [1] },
  });
  const fresh = post({
    not_read: true,
    string_original: 'Hello again',
    comments: [42, 41],
    children: { count: 3, nbNotRead: 1 },
  });
  // The fresh count of 3 plus the waiting -9 makes 4. Comment 41 is in both lists and appears
  // once, and 40 stays though the fresh list lacks it. The fresh copy has no survey, so the stored
  // one must go.
  const { byId, allIds } = after(holding(stored), {
    type: 'SET_MESSAGES',
    entities: { 7: fresh },
  });
  expect(allIds).toEqual([7]);
  expect(byId[7]).toEqual({
    ...fresh,
    isMarkRead: true,
    isDeleted: true,
    comments: [-9, 42, 41, 40],
    children: { count: 4, nbNotRead: 1 },
    survey: undefined,
  });
});

test('a survey is kept with the ids of its questions', () => {
  const question = { id: 31, question: 'Why?', type: 'TEXT' as const };
  const message = post({ survey: { id: 7, status: 'OPEN', questions: [question] } });
  // The table is empty here, so this covers the path of a new post, where there is no stored copy
  // to merge with.
  const state = after(initialTrunes, { type: 'ADD_MESSAGE', id: 7, message });
  expect(state.byId[7]?.survey).toEqual({ id: 7, status: 'OPEN', questionIds: [31] });
});

describe('a post written here', () => {
  const meta = { idTmp: -5, sphereExtId: 'abc' };
  // The id is the number 12 even where the answer carries the text '12', because the table's ids
  // are numbers.
  const sent = { ...unsent, id: 12, isTmp: false, tmpStatus: 4 as const };
  const failed = { ...unsent, tmpStatus: 3 as const };
  // A failed post keeps its temporary id, so only its status differs from the unsent one.
  const live = post({ id: 12, string_original: "The platform's copy" });

  // Each row starts from the one unsent post and names what the table holds at the end. A rollback
  // with a payload is a failure and keeps the post, while one without a payload means that an
  // earlier try arrived, so the temporary post goes. In the live case the platform's copy must win
  // over the local one, and a post removed while being sent must not come back with its answer.
  test.each([
    ['is accepted', [{ type: 'TRUNE_COMMIT', payload: { trune_id: '12' }, meta }], [sent]],
    ['is refused', [{ type: 'TRUNE_COMMIT', payload: { trune_id: -1 }, meta }], [failed]],
    ['gets no id', [{ type: 'TRUNE_COMMIT', payload: {}, meta }], [failed]],
    [
      'comes back live before the answer',
      [
        { type: 'ADD_MESSAGE', id: 12, message: live },
        { type: 'TRUNE_COMMIT', payload: { trune_id: 12 }, meta },
      ],
      [live],
    ],
    [
      'was removed while it was being sent',
      [
        { type: 'TRUNE_DELETE_COMMIT', meta: { truneId: -5 } },
        { type: 'TRUNE_COMMIT', payload: { trune_id: 12 }, meta },
      ],
      [],
    ],
    ['never got through', [{ type: 'TRUNE_ROLLBACK', payload: 'network-error', meta }], [failed]],
    [
      'is refused with a reason',
      [{ type: 'TRUNE_ROLLBACK', payload: { message: 'no-access' }, meta }],
      [failed],
    ],
    ['had arrived with an earlier try', [{ type: 'TRUNE_ROLLBACK', meta }], []],
  ])('%s', (_, actions, expected) => {
    expect(after(holding(unsent), ...actions)).toEqual(holding(...expected));
  });
});

const truneId = 7;
/**
 * isMarkRead is spelled out as undefined so that spreading it over the expected post clears the
 * mark.
 */
const unread = { not_read: true, isMarkRead: undefined };
const read = { type: 'TRUNE_MARK_READ', truneId };

// The post starts unread with two unread comments. In the thread case taken back, nb is 3 because
// it counts the post too, so 3 - 1 = 2 comments become unread again.
test.each([
  ['read', [read], { not_read: false, isMarkRead: true }],
  ['read in vain', [read, { type: 'TRUNE_READ_ROLLBACK', meta: { truneId } }], unread],
  [
    'read with its sphere in vain',
    [read, { type: 'SPHERE_READ_ROLLBACK', meta: { trunesId: [7, 8] } }],
    unread,
  ],
  [
    'read with its thread',
    [read, { type: 'ALL_COMMENT_MARK_READ', truneId }],
    { not_read: false, children: { count: 2, nbNotRead: 0 } },
  ],
  [
    'read with its thread in vain',
    [
      read,
      { type: 'ALL_COMMENT_MARK_READ', truneId },
      { type: 'TALK_READ_ROLLBACK', meta: { truneId, nb: 3, withParent: true } },
    ],
    { ...unread, children: { count: 2, nbNotRead: 2 } },
  ],
  [
    'marked unread',
    [read, { type: 'MARK_MESSAGE_AS_UNREAD_SUCCESS', meta: { messageId: 7 } }],
    unread,
  ],
])('an unread post that is %s', (_, actions, changes) => {
  const state = holding(post({ not_read: true, children: { count: 2, nbNotRead: 2 } }));
  const expected = { ...state.byId[7], ...changes };
  expect(after(state, ...actions).byId[7]).toEqual(expected);
});

/**
 * The comment has the temporary id -9 here and the id 58 in its live event. Only the commit links
 * the two, through meta.id and payload.id.
 */
const write = { type: 'MESSAGE_ADD_COMMENT', truneId, id: -9, isRead: true };
const live = { type: 'MESSAGE_ADD_COMMENT', truneId, id: 58, isRead: true };
const commit = { type: 'COMMENT_COMMIT', payload: { id: 58 }, meta: { id: -9, truneId } };
/**
 * The count equals the length of the list, so a fetched copy without 58 says 2 and one with it
 * says 3.
 */
const refetch = (comments: number[]) => ({
  type: 'ADD_MESSAGE',
  id: 7,
  message: post({ comments, children: { count: comments.length, nbNotRead: 0 } }),
});

// Every row starts from [41, 40] with a count of 2. When the live event overtakes the answer, the
// count goes 3 for -9, then 4 for 58, and back to 3 when the commit removes -9 and finds 58
// listed. A second deletion of 41 finds nothing to remove, so the count drops only once.
test.each([
  ['a comment is sent', [write, commit], [58, 41, 40]],
  ['its live event overtakes the answer', [write, live, commit], [58, 41, 40]],
  ['its live event follows the answer', [write, commit, live], [58, 41, 40]],
  ['the post is fetched meanwhile, with it', [write, refetch([58, 41, 40]), commit], [58, 41, 40]],
  ['the post is fetched meanwhile, without it', [write, refetch([41, 40]), commit], [58, 41, 40]],
  ['it is refused', [write, { ...commit, payload: { id: -1 } }], [-9, 41, 40]],
  ['it is refused with a reason', [write, { ...commit, type: 'COMMENT_ROLLBACK' }], [-9, 41, 40]],
  [
    'an earlier try had arrived',
    [write, { ...commit, type: 'COMMENT_ROLLBACK', payload: undefined }],
    [41, 40],
  ],
  [
    'a comment is deleted, here and by a live event',
    [
      { type: 'COMMENT_MARK_DELETE', commentId: 41, truneId },
      { type: 'COMMENT_MARK_DELETE', commentId: 41, truneId },
    ],
    [40],
  ],
  [
    'its deletion is refused',
    [
      { type: 'COMMENT_MARK_DELETE', commentId: 40, truneId },
      { type: 'COMMENT_DELETE_ROLLBACK', meta: { commentId: 40, truneId } },
    ],
    [41, 40],
  ],
])('comments are listed and counted once when %s', (_, actions, comments) => {
  // The list and the count are separate fields, so both are checked for drift.
  const trune = after(holding(post()), ...actions).byId[7];
  expect(trune?.comments).toEqual(comments);
  expect(trune?.children.count).toBe(comments.length);
});

test('a post that the platform no longer knows goes; another failure leaves it', () => {
  const failure = (message: string) => ({
    type: 'FETCH_MESSAGE_ERROR',
    payload: { message },
    meta: { id: 7 },
  });
  const state = holding(post());
  // toBe asks for the same object: an unrelated failure may not even copy the table.
  expect(after(state, failure('no-access'))).toBe(state);
  expect(after(state, failure('object-trune-not-found'))).toEqual(initialTrunes);
});

test('a deletion taken back for a post that is gone is reported', () => {
  // The table is empty, so there is no post whose mark could be taken off.
  const action = { type: 'TRUNE_DELETE_ROLLBACK', meta: { truneId: 7 } };
  expect(after(initialTrunes, action)).toBe(initialTrunes);
  expect(recordError).toHaveBeenCalledWith('TRUNE_DELETE_ROLLBACK', 'trune not found: 7');
});
