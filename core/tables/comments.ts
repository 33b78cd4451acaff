/*
 * Keeps comments as records by id and turns each action it knows into the next state of that
 * table. A new comment enters under a temporary id; its commit moves it to the id in the answer or
 * marks it failed, and its rollback marks or drops it. Deletions and reactions alter the record at
 * once, and a rollback action takes them back. The actions of one write must therefore name the
 * same id.
 */
import {
  changeRecord,
  changeRecords,
  createTable,
  dropRecords,
  dropWithOrg,
  type EntityTable,
  type LeaveOrgAction,
  mergeRecords,
  patch,
  putRecord,
  rekeyRecord,
} from './entityTable';
import { type ReactionChange, rollbackUpdate, updateReaction } from './reactions';
import type { WrittenEntity } from './trunes';
import { REFUSED_ID, STATUS_ERROR, STATUS_POST } from './unsentWrites';

export type CommentEntity = WrittenEntity & {
  /** The post; known once the platform has answered. */
  parent_id?: number;
  /** A copy of the comment that this one replies to. */
  attached_comment?: CommentEntity;
};

export type CommentsState = EntityTable<CommentEntity>;

export type CommentsActions = {
  SET_COMMENTS: { entities: Record<string, CommentEntity> };
  ADD_COMMENT: { id: number; comment: CommentEntity };
  COMMENT_CREATE: { id: number; comment: CommentEntity };
  COMMENT_COMMIT: { payload?: Partial<CommentEntity>; meta: { id: number } };
  COMMENT_ROLLBACK: { payload?: unknown; meta: { id: number } };
  COMMENT_MARK_READ: { commentId?: number; commentIds?: number[] };
  TALK_READ_COMMIT: { meta: { commentsId?: number[] } };
  TALK_READ_ROLLBACK: { meta: { commentsId?: number[] } };
  SPHERE_READ_ROLLBACK: { meta: { commentsId?: number[] } };
  MARK_COMMENT_AS_UNREAD_SUCCESS: { meta: { commentId: number } };
  COMMENT_MARK_DELETE: { commentId: number };
  COMMENT_DELETE_COMMIT: { meta: { commentId: number } };
  COMMENT_DELETE_ROLLBACK: { meta: { commentId: number } };
  DELETE_TALK: { commentIds?: number[] };
  UPDATE_COMMENT_REACTION: ReactionChange & { messageId: number };
  COMMENT_REACTION_ROLLBACK: { meta: ReactionChange & { messageId: number } };
  POSTS_PRUNED: { commentsId: number[] };
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
};

/**
 * Sign-out returns to this object. It also sets the shape: a rule whose new state has no array in
 * `allIds` makes the reducer throw.
 */
export const initialComments: CommentsState = { byId: {}, allIds: [] };

export const comments = createTable<CommentsState, CommentsActions>(initialComments, {
  // `Number` turns the keys into ids, since "12" wouldn't be found in `allIds`. `keepReadState`
  // applies to listed comments alone; a new one brings its own `not_read`.
  SET_COMMENTS: (table, { entities }) => mergeRecords(table, entities, Number, keepReadState),
  ADD_COMMENT: (table, { id, comment }) => putRecord(table, id, comment),

  COMMENT_CREATE: (table, { id, comment }) => putRecord(table, id, comment),
  COMMENT_COMMIT: (table, { payload, meta }) => {
    // An answer without an id counts as a refusal: the comment stays under its temporary id, with
    // the error status.
    const id = payload?.id ?? REFUSED_ID;
    if (id === REFUSED_ID) return changeRecord(table, meta.id, markFailed);
    // Leaves `draft` out, lays the answer over the rest and lists the comment last. If the new id
    // is listed already, that copy stays and this function isn't called.
    return rekeyRecord(table, meta.id, id, ({ draft, ...comment }) => ({
      ...comment,
      ...payload,
      isTmp: false,
      tmpStatus: STATUS_POST,
    }));
  },
  // With a payload the comment stays, marked as failed; without one it is removed.
  COMMENT_ROLLBACK: (table, { payload, meta }) =>
    payload ? changeRecord(table, meta.id, markFailed) : dropRecords(table, [meta.id]),

  // The defaults build on each other: `commentId: 5` alone gives `[5]`, while a given `commentIds`
  // wins over `commentId`.
  COMMENT_MARK_READ: (table, { commentId = 0, commentIds = [commentId] }) =>
    changeRecords(table, commentIds, (comment) =>
      patch(comment, { not_read: false, isMarkRead: true }),
    ),
  // Leaves `not_read` alone, unlike COMMENT_MARK_READ. Missing `commentsId` changes nothing.
  TALK_READ_COMMIT: (table, { meta }) =>
    changeRecords(table, meta.commentsId, (comment) => patch(comment, { isMarkRead: true })),
  TALK_READ_ROLLBACK: (table, { meta }) => changeRecords(table, meta.commentsId, markUnread),
  SPHERE_READ_ROLLBACK: (table, { meta }) => changeRecords(table, meta.commentsId, markUnread),
  MARK_COMMENT_AS_UNREAD_SUCCESS: (table, { meta }) =>
    changeRecord(table, meta.commentId, markUnread),

  // Only a mark, so that a rollback still has the record to restore; the commit removes it.
  COMMENT_MARK_DELETE: (table, { commentId }) =>
    changeRecord(table, commentId, (comment) => patch(comment, { isDeleted: true })),
  COMMENT_DELETE_COMMIT: (table, { meta }) => dropRecords(table, [meta.commentId]),
  COMMENT_DELETE_ROLLBACK: (table, { meta }) =>
    changeRecord(table, meta.commentId, (comment) => patch(comment, { isDeleted: false })),
  DELETE_TALK: (table, { commentIds }) => dropRecords(table, commentIds),

  UPDATE_COMMENT_REACTION: (table, action) =>
    changeRecord(table, action.messageId, (comment) =>
      patch(comment, { reactions: updateReaction(comment.reactions, action) }),
    ),
  COMMENT_REACTION_ROLLBACK: (table, { meta }) =>
    changeRecord(table, meta.messageId, (comment) =>
      patch(comment, { reactions: rollbackUpdate(comment.reactions, meta) }),
    ),
  POSTS_PRUNED: (table, { commentsId }) => dropRecords(table, commentsId),
  LEAVE_ORG_SUCCESS: dropWithOrg('commentsId'),
});

/** A page may have been made before the platform learnt that the user has read the comment. */
const keepReadState = (stored: CommentEntity, incoming: CommentEntity) =>
  patch(stored, { ...incoming, not_read: stored.not_read });

const markFailed = (comment: CommentEntity) => patch(comment, { tmpStatus: STATUS_ERROR });

/**
 * To `patch`, an undefined value equals an absent field, so a comment that is already unread comes
 * back as the same object.
 */
const markUnread = (comment: CommentEntity) =>
  patch(comment, { not_read: true, isMarkRead: undefined });
