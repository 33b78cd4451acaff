/*
 * Builds a small table of notes with `createTable` and checks what its reducer returns: merged
 * records, the very same object when nothing changes, and the resets that a table gets without
 * naming them. The last test covers `withLists` by itself.
 */
import {
  createTable,
  dropWithOrg,
  type EntityTable,
  type LeaveOrgAction,
  mergeRecords,
  patch,
  withLists,
} from './entityTable';

type Note = { text?: string; tags?: string[] };
type Notes = EntityTable<Note> & { isLoading: boolean };

type Actions = {
  SET_NOTES: { entities: Record<string, Note> };
  LOAD_NOTES: object;
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
};

const initial: Notes = { byId: {}, allIds: [], isLoading: false };
const notes = createTable<Notes, Actions>(
  initial,
  {
    SET_NOTES: (table, { entities }) => mergeRecords(table, entities, Number),
    LOAD_NOTES: (table) => patch(table, { isLoading: true }),
    LEAVE_ORG_SUCCESS: dropWithOrg('trunesId'),
  },
  { isLoading: false },
);

/**
 * The ids stand out of numeric order, so that a sorted `allIds` would show. `isLoading` is true to
 * make the resets visible.
 */
const held: Notes = {
  byId: { 9: { text: 'nine', tags: ['a'] }, 4: { text: 'four' } },
  allIds: [9, 4],
  isLoading: true,
};

test('an answer merges known records, adds new ones behind them, and lists each id once', () => {
  const next = notes(held, {
    type: 'SET_NOTES',
    entities: { 12: { text: 'twelve' }, 9: { text: 'NINE' }, 3: {} },
  });
  // Number-like keys are walked in ascending order, 3, 9, 12, whatever order the answer has. The
  // known 9 keeps its place, and 3 and 12 go behind 4.
  expect(next.allIds).toEqual([9, 4, 3, 12]);
  expect(next.byId[9]).toEqual({ text: 'NINE', tags: ['a'] });
  expect(next.byId[4]).toBe(held.byId[4]);
  expect(held.byId[9]?.text).toBe('nine');
});

// The equal note has a new `tags` array, so values must be compared by content. In the row with
// 77, id 9 is held but named under `commentsId`, which this table doesn't read. "constructor" must
// not match an inherited member, either as a type or as an id.
test.each([
  { type: 'SOMETHING_ELSE' },
  { type: 'constructor' },
  { type: 'SET_NOTES', entities: { 9: { text: 'nine', tags: ['a'] } } },
  { type: 'LOAD_NOTES' },
  { type: 'LEAVE_ORG_SUCCESS', meta: { trunesId: [] } },
  { type: 'LEAVE_ORG_SUCCESS', meta: { trunesId: [77], commentsId: [9] } },
  { type: 'LEAVE_ORG_SUCCESS', meta: { trunesId: ['constructor'] } },
])('nobody is told of a change when there is none: %j', (action) => {
  expect(notes(held, action)).toBe(held);
});

// The first three rows use rules that `createTable` adds itself, and only the idle field changes.
// Leaving an organization keeps `isLoading` true.
test.each([
  ['an exchange failed', { type: 'API_NO_CONNECTION' }, { ...held, isLoading: false }],
  ['a session was over', { type: 'RESET_STATE' }, { ...held, isLoading: false }],
  ['the app was started again', { type: 'persist/REHYDRATE' }, { ...held, isLoading: false }],
  [
    'the user left an organization',
    { type: 'LEAVE_ORG_SUCCESS', meta: { trunesId: [9] } },
    { ...held, byId: { 4: { text: 'four' } }, allIds: [4] },
  ],
  ['the user signed out', { type: 'LOGOUT_SUCCESS' }, initial],
])('after %s', (_, action, expected) => {
  expect(notes(held, action)).toEqual(expected);
});

test('a list with a gap comes as a record, and is read as the list it is', () => {
  // Index 1 is the gap, so 'bob' moves from 2 to 1. The absent `tags` must not turn into an empty
  // list.
  const task = { label: 'Water', assignees: { 0: 'ann', 2: 'bob' } as unknown as string[] };
  expect(
    withLists<{ label: string; assignees: string[]; tags?: string[] }>(task, 'assignees', 'tags'),
  ).toEqual({
    label: 'Water',
    assignees: ['ann', 'bob'],
  });
});
