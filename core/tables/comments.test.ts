/*
 * Replays what can happen to a comment written here, from its temporary entity to the answer, then
 * checks how reading and deleting reach held comments. A successful commit puts the server's id in
 * place of the temporary one, while a failure keeps the entity and marks it.
 */
import { type CommentEntity, type CommentsState, comments } from './comments';

const comment = (changes: Partial<CommentEntity> = {}): CommentEntity => ({
  id: 58,
  string_original: 'Well said',
  owner: { login: 'ann' },
  timestamp: 1000,
  reactions: { details: { LIKE: 0, DISLIKE: 0 }, total: 0, mine: '' },
  ...changes,
});

/**
 * Map and list come from the same entities, so this builds both the starting state and the
 * expected one.
 */
const holding = (...entities: CommentEntity[]): CommentsState => ({
  byId: Object.fromEntries(entities.map((entity) => [entity.id, entity])),
  allIds: entities.map(({ id }) => id),
});

/**
 * Answers find this entity through `meta.id`, -9. Its `tmpStatus` is expected to turn from 2 to 3
 * after a failure; a sent comment ends with 4.
 */
const unsent = comment({ id: -9, isTmp: true, tmpStatus: 2 });
/**
 * The text differs from the one written here, to show that the answer's version is kept.
 */
const answer = comment({ parent_id: 7, string_original: 'Well said!' });
/**
 * It has the answer's id but another text and an unread mark, so the expected state shows that the
 * live version stays.
 */
const live = comment({ parent_id: 7, not_read: true });
const meta = { id: -9, truneId: 7 };

// An answer with id -1 or without a payload counts as a failure. A rollback without a payload
// doesn't: the comment had already arrived, so the temporary one just goes.
test.each([
  [
    'is sent',
    [{ type: 'COMMENT_COMMIT', payload: answer, meta }],
    [{ ...answer, isTmp: false, tmpStatus: 4 as const }],
  ],
  [
    'comes back live before the answer',
    [
      { type: 'ADD_COMMENT', id: 58, comment: live },
      { type: 'COMMENT_COMMIT', payload: answer, meta },
    ],
    [live],
  ],
  [
    'is refused',
    [{ type: 'COMMENT_COMMIT', payload: { id: -1 }, meta }],
    [{ ...unsent, tmpStatus: 3 as const }],
  ],
  [
    'gets an answer without an id',
    [{ type: 'COMMENT_COMMIT', payload: undefined, meta }],
    [{ ...unsent, tmpStatus: 3 as const }],
  ],
  [
    'never got through',
    [{ type: 'COMMENT_ROLLBACK', payload: 'network-error', meta }],
    [{ ...unsent, tmpStatus: 3 as const }],
  ],
  [
    'is refused with a reason',
    [{ type: 'COMMENT_ROLLBACK', payload: { message: 'no-access' }, meta }],
    [{ ...unsent, tmpStatus: 3 as const }],
  ],
  ['had arrived with an earlier try', [{ type: 'COMMENT_ROLLBACK', meta }], []],
])('a comment written here %s', (_, actions, expected) => {
  expect(actions.reduce(comments, holding(unsent))).toEqual(holding(...expected));
});

test('a page made before the user read a comment leaves it read', () => {
  // The incoming page says unread, but the held `isMarkRead` wins for that field, while the edited
  // text is taken over.
  const state = comments(holding(comment({ not_read: false, isMarkRead: true })), {
    type: 'SET_COMMENTS',
    entities: { 58: comment({ not_read: true, string_original: 'Edited' }) },
  });
  expect(state.byId[58]).toMatchObject({ not_read: false, string_original: 'Edited' });
});

test('a refused reading of the thread and a deleted thread reach exactly their comments', () => {
  const read = { not_read: false, isMarkRead: true };
  const state = holding(comment({ id: 1, ...read }), comment({ id: 2, ...read }));
  // Comment 3 isn't held and must not appear, and comment 1 isn't named and stays read. Comment 2
  // loses its `isMarkRead` as well.
  const unread = comments(state, { type: 'TALK_READ_ROLLBACK', meta: { commentsId: [2, 3] } });
  expect(unread).toEqual(holding(comment({ id: 1, ...read }), comment({ id: 2, not_read: true })));
  expect(comments(state, { type: 'DELETE_TALK', commentIds: [1] }).allIds).toEqual([2]);
});
