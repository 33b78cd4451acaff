/*
 * Keeps lists of hidden users, messages and comments, each with one action that adds an id and one
 * that takes it away. The actions of a kind touch only their own list.
 */
import { createTable, patch, without } from './entityTable';

/** Whom and what the user hides on this phone; the platform knows nothing of it. */
export type BlockedLists = { users: string[]; messages: number[]; comments: number[] };

/**
 * Users are known by strings, messages and comments by numbers, and the id may be absent in both.
 */
type OfUser = { payload: { id?: string } };
type OfEntity = { payload: { id?: number } };

export type BlockedActions = {
  BLOCK_USER: OfUser;
  UNBLOCK_USER: OfUser;
  HIDE_MESSAGE: OfEntity;
  RESTORE_MESSAGE: OfEntity;
  HIDE_COMMENT: OfEntity;
  RESTORE_COMMENT: OfEntity;
};

export const initialBlocked: BlockedLists = { users: [], messages: [], comments: [] };

export const blocked = createTable<BlockedLists, BlockedActions>(initialBlocked, {
  BLOCK_USER: (lists, { payload }) => patch(lists, { users: add(lists.users, payload.id) }),
  UNBLOCK_USER: (lists, { payload }) => patch(lists, { users: without(lists.users, payload.id) }),
  HIDE_MESSAGE: (lists, { payload }) => patch(lists, { messages: add(lists.messages, payload.id) }),
  RESTORE_MESSAGE: (lists, { payload }) =>
    patch(lists, { messages: without(lists.messages, payload.id) }),
  HIDE_COMMENT: (lists, { payload }) => patch(lists, { comments: add(lists.comments, payload.id) }),
  RESTORE_COMMENT: (lists, { payload }) =>
    patch(lists, { comments: without(lists.comments, payload.id) }),
});

/**
 * An absent id, 0 or an empty string gives back the same list. A const may stand below the table
 * here, because the cases call it only when an action arrives.
 */
const add = <Id>(list: Id[], id: Id | undefined) => (id ? [...list, id] : list);
