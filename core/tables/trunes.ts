/*
 * Keeps posts by id and applies what the user does at once, before the platform answers. An action
 * first changes the record, then its commit settles the change or its rollback undoes it. A post
 * or comment written here lives under a temporary id until its commit brings the real one, and
 * live events or fetched copies may arrive in between. Fetched posts therefore go through one
 * merge, and comment changes through two helpers that keep the list and its count together.
 * Questions of a survey are reduced to ids on the way in.
 */
import { recordError } from '../device/crashReports';
import { type CommentsPlace, inOrder, mergeComments } from './commentOrder';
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
  without,
} from './entityTable';
import type { SurveyQuestion, SurveyStatus } from './questions';
import {
  type ReactionChange,
  type ReactionSummary,
  rollbackUpdate,
  updateReaction,
} from './reactions';
import {
  getCommittedId,
  isUnsent,
  REFUSED_ID,
  STATUS_ERROR,
  STATUS_POST,
  type TmpStatus,
  type WrittenBody,
} from './unsentWrites';

export type TruneOwner = {
  login: string;
  img?: string;
  complete_name?: string;
  sname?: string;
  /**
   * Other fields are let through as unknown, so a reader must narrow them before use.
   */
  [sentByPlatform: string]: unknown;
};

/**
 * count includes comments still waiting here and may exceed the length of the loaded list.
 */
export type TruneChildren = { count: number; nbNotRead: number };

export type PictureAttachment = {
  id: number | string;
  path: string;
  medium?: string;
  large?: string;
  title?: string;
};

export type DocumentAttachment = {
  id: number | string;
  path: string;
  title?: string;
  shortname?: string;
};

export type GiftRecord = {
  type?: string;
  receivers?: string;
  data?: {
    points?: number;
    points_name?: string;
    trunies?: number;
    badge?: { name: string; img: string };
  };
};

export type SurveySettings = {
  anonymous: boolean;
  show_instant_res: boolean;
  show_res_before: 'OFF' | 'ON' | 'MASTER';
};

/** The platform sends the questions inside; the table of posts keeps their ids. */
export type Survey = {
  id: number;
  status: SurveyStatus;
  settings?: SurveySettings;
  questions?: SurveyQuestion[];
  /**
   * Set by withoutQuestions, which takes the questions themselves out of the stored post.
   */
  questionIds?: number[];
};

/** What posts and comments have in common. */
export type WrittenEntity = {
  id: number;
  string_original: string;
  owner: TruneOwner;
  isOwner?: boolean;
  timestamp: number;
  not_read?: boolean;
  /** 1: the author has left. */
  anonymous_type?: number;
  reactions: ReactionSummary;
  pictures?: PictureAttachment[];
  docs?: DocumentAttachment[];
  dislike_disabled?: boolean;
  /** Written on this phone and not yet confirmed. */
  isTmp?: boolean;
  tmpStatus?: TmpStatus;
  /** What its composer handed over, until it is sent: after a failure it goes back there. */
  draft?: WrittenBody;
  /** Read on this phone before the platform confirmed it. */
  isMarkRead?: boolean;
  /** Its deletion waits for the platform. */
  isDeleted?: boolean;
};

export type TruneEntity = WrittenEntity & {
  isAdmin?: boolean;
  style?: string;
  is_private?: boolean;
  /** The older form of `is_private`: "yes" means private. */
  private?: string;
  anonymous?: boolean;
  flow?: { name?: string };
  children: TruneChildren;
  /** Newest first, unsent ones before all others. */
  comments: number[];
  event?: number | null;
  task?: number | null;
  bid?: number | null;
  gift?: GiftRecord;
  survey?: Survey;
  article?: {
    id: number;
    title?: string;
    content?: string;
    thumbnail?: string;
    banner?: string;
    layout?: number;
  };
  options?: Record<string, unknown>;
  scheduled_at?: number | null;
  links_disabled?: string[];
  translatedMessage?: { string?: string };
  last_active?: { login: string; avatar?: string }[];
};

export type TrunesState = EntityTable<TruneEntity>;

export type TrunesActions = {
  SET_MESSAGES: { entities: Record<string, TruneEntity> };
  ADD_MESSAGE: { id: number; message: TruneEntity };
  FETCH_MESSAGE_ERROR: { payload?: { message?: string }; meta: { id: number } };
  TRUNE_CREATE: { id: number; trune: TruneEntity };
  TRUNE_COMMIT: { payload?: { trune_id?: number | string }; meta: { idTmp: number } };
  TRUNE_ROLLBACK: { payload?: unknown; meta: { idTmp: number } };
  TRUNE_MARK_DELETE: { truneId: number };
  TRUNE_DELETE_COMMIT: { meta: { truneId: number } };
  TRUNE_DELETE_ROLLBACK: { meta: { truneId: number } };
  TRUNE_MARK_READ: { truneId: number };
  TRUNE_ALL_MARK_READ: { truneId?: number; truneIds?: number[] };
  TRUNE_READ_ROLLBACK: { meta: { truneId: number } };
  ALL_COMMENT_MARK_READ: { truneId: number };
  TALK_READ_COMMIT: { meta: { truneId: number } };
  /**
   * nb includes the post itself when withParent is set.
   */
  TALK_READ_ROLLBACK: { meta: { truneId: number; nb: number; withParent?: boolean } };
  SPHERE_READ_ROLLBACK: { meta: { trunesId?: number[] } };
  MARK_MESSAGE_AS_UNREAD_SUCCESS: { meta: { messageId: number } };
  MARK_COMMENT_AS_UNREAD_SUCCESS: { meta: { messageId: number } };
  INIT_COMMENTS: { truneId: number } & CommentsPlace;
  MESSAGE_ADD_COMMENT: { truneId: number; id: number; isRead: boolean };
  COMMENT_COMMIT: { payload?: { id?: number }; meta: { id: number; truneId: number } };
  COMMENT_ROLLBACK: { payload?: unknown; meta: { id: number; truneId: number } };
  /**
   * wasUnread lets the unread count follow the deletion. Left out, only the total goes down.
   */
  COMMENT_MARK_DELETE: { commentId: number; truneId: number; wasUnread?: boolean };
  COMMENT_DELETE_ROLLBACK: { meta: { commentId: number; truneId: number } };
  UPDATE_MESSAGE_REACTION: ReactionChange & { messageId: number };
  MESSAGE_REACTION_COMMIT: { meta: { messageId: number } };
  MESSAGE_REACTION_ROLLBACK: { meta: ReactionChange & { messageId: number } };
  UPDATE_SURVEY_STATUS_SUCCESS: { meta: { messageId: number; status: SurveyStatus } };
  POSTS_PRUNED: { trunesId: number[] };
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
};

export const initialTrunes: TrunesState = { byId: {}, allIds: [] };

export const trunes = createTable<TrunesState, TrunesActions>(initialTrunes, {
  SET_MESSAGES: (table, { entities }) => mergeTrunes(table, entities),
  // Takes the same path as a batch, so a post already stored is merged and keeps its local marks.
  ADD_MESSAGE: (table, { id, message }) => mergeTrunes(table, { [id]: message }),
  FETCH_MESSAGE_ERROR: (table, { payload, meta }) =>
    isTruneGone(payload) ? dropRecords(table, [meta.id]) : table,

  TRUNE_CREATE: (table, { id, trune }) => putRecord(table, id, trune),
  // A refused post stays under its temporary id, marked as failed. An accepted one moves to its
  // real id and loses its draft, which is needed only until it is sent. If a live event has
  // already stored the real id, that copy stays. If the temporary post was removed meanwhile,
  // nothing is created.
  TRUNE_COMMIT: (table, { payload, meta }) => {
    const id = getCommittedId(payload);
    if (id === REFUSED_ID) return changeRecord(table, meta.idTmp, markFailed);
    return rekeyRecord(table, meta.idTmp, id, ({ draft, ...trune }) => ({
      ...trune,
      id,
      isTmp: false,
      tmpStatus: STATUS_POST,
    }));
  },
  // A payload is the reason of a failure, so the post stays to be seen as failed. Without one an
  // earlier try had arrived, and keeping the temporary post would show it twice.
  TRUNE_ROLLBACK: (table, { payload, meta }) =>
    payload ? changeRecord(table, meta.idTmp, markFailed) : dropRecords(table, [meta.idTmp]),

  // The post is only marked, so that a rollback can bring it back unchanged. The commit is what
  // drops it.
  TRUNE_MARK_DELETE: (table, { truneId }) =>
    changeRecord(table, truneId, (trune) => patch(trune, { isDeleted: true })),
  TRUNE_DELETE_COMMIT: (table, { meta }) => dropRecords(table, [meta.truneId]),
  // A missing post is reported, and changeRecord then leaves the table as it is.
  TRUNE_DELETE_ROLLBACK: (table, { meta }) => {
    if (!table.byId[meta.truneId]) {
      recordError('TRUNE_DELETE_ROLLBACK', `trune not found: ${meta.truneId}`);
    }
    return changeRecord(table, meta.truneId, (trune) => patch(trune, { isDeleted: false }));
  },

  TRUNE_MARK_READ: (table, { truneId }) =>
    changeRecord(table, truneId, (trune) => patch(trune, { not_read: false, isMarkRead: true })),
  // A lone truneId becomes a list of one. If both are given, truneIds wins and truneId is ignored.
  TRUNE_ALL_MARK_READ: (table, { truneId = 0, truneIds = [truneId] }) =>
    changeRecords(table, truneIds, (trune) =>
      patch(trune, { ...noUnreadComments(trune), not_read: false, isMarkRead: true }),
    ),
  TRUNE_READ_ROLLBACK: (table, { meta }) => changeRecord(table, meta.truneId, markUnread),
  ALL_COMMENT_MARK_READ: (table, { truneId }) => changeRecord(table, truneId, markThreadRead),
  // Repeats the change made when reading began, so comments that arrived as unread in between are
  // cleared too.
  TALK_READ_COMMIT: (table, { meta }) => changeRecord(table, meta.truneId, markThreadRead),
  // Gives back the unread comments that the reading took away. With the parent, nb = 3 stands for
  // the post and two comments, so 2 is added and the post itself is marked unread.
  TALK_READ_ROLLBACK: (table, { meta }) =>
    changeRecord(table, meta.truneId, (trune) =>
      meta.withParent
        ? markUnread(countComments(trune, { unread: meta.nb - 1 }))
        : countComments(trune, { unread: meta.nb }),
    ),
  SPHERE_READ_ROLLBACK: (table, { meta }) => changeRecords(table, meta.trunesId, markUnread),
  MARK_MESSAGE_AS_UNREAD_SUCCESS: (table, { meta }) =>
    changeRecord(table, meta.messageId, markUnread),
  MARK_COMMENT_AS_UNREAD_SUCCESS: (table, { meta }) =>
    changeRecord(table, meta.messageId, (trune) => countComments(trune, { unread: 1 })),

  // Only the list grows. The count already covers comments that were not loaded, so adding here
  // would count them twice.
  INIT_COMMENTS: (table, page) =>
    changeRecord(table, page.truneId, (trune) =>
      patch(trune, { comments: mergeComments(trune.comments, page) }),
    ),
  MESSAGE_ADD_COMMENT: (table, { truneId, id, isRead }) =>
    changeRecord(table, truneId, (trune) => addComment(trune, id, isRead ? 0 : 1)),
  // Swaps the temporary id for the real one. A refused comment stays listed and counted under its
  // temporary id. If that id is no longer listed, nothing is added, so a comment removed meanwhile
  // does not return. The new id adds no unread comment, as the user wrote it.
  COMMENT_COMMIT: (table, { payload, meta }) => {
    const id = payload?.id;
    if (!id || id === REFUSED_ID) return table;
    return changeRecord(table, meta.truneId, (trune) =>
      trune.comments.includes(meta.id) ? addComment(removeComment(trune, meta.id), id, 0) : trune,
    );
  },
  // As with posts, no payload means that an earlier try had arrived, so the temporary entry goes
  // and the count falls by one.
  COMMENT_ROLLBACK: (table, { payload, meta }) =>
    payload ? table : changeRecord(table, meta.truneId, (trune) => removeComment(trune, meta.id)),
  COMMENT_MARK_DELETE: (table, { commentId, truneId, wasUnread }) =>
    changeRecord(table, truneId, (trune) => removeComment(trune, commentId, wasUnread)),
  // inOrder puts the comment back in its former place, so 40 returns behind 41.
  COMMENT_DELETE_ROLLBACK: (table, { meta }) =>
    changeRecord(table, meta.truneId, (trune) => addComment(trune, meta.commentId, 0)),

  UPDATE_MESSAGE_REACTION: (table, action) =>
    changeRecord(table, action.messageId, (trune) =>
      patch(trune, { reactions: updateReaction(trune.reactions, action) }),
    ),
  // Once confirmed, the kept oldReaction is cleared while the counts stay.
  MESSAGE_REACTION_COMMIT: (table, { meta }) =>
    changeRecord(table, meta.messageId, (trune) =>
      patch(trune, { reactions: patch(trune.reactions, { oldReaction: undefined }) }),
    ),
  MESSAGE_REACTION_ROLLBACK: (table, { meta }) =>
    changeRecord(table, meta.messageId, (trune) =>
      patch(trune, { reactions: rollbackUpdate(trune.reactions, meta) }),
    ),
  // A post without a survey is returned as it is, so that none is made up from a status alone.
  UPDATE_SURVEY_STATUS_SUCCESS: (table, { meta }) =>
    changeRecord(table, meta.messageId, (trune) =>
      trune.survey ? patch(trune, { survey: patch(trune.survey, { status: meta.status }) }) : trune,
    ),
  POSTS_PRUNED: (table, { trunesId }) => dropRecords(table, trunesId),
  LEAVE_ORG_SUCCESS: dropWithOrg('trunesId'),
});

/**
 * merge serves posts already stored, withoutQuestions those that are new. Both strip the
 * questions, so neither path can let them into the table.
 */
const mergeTrunes = (table: TrunesState, entities: Record<string, TruneEntity>) =>
  mergeRecords(table, entities, Number, merge, withoutQuestions);

/**
 * A fresh copy over the stored post. Comments that still wait here stay listed first, and counted:
 * the platform doesn't know them yet.
 */
export function merge(stored: TruneEntity, incoming: TruneEntity): TruneEntity {
  const fresh = withoutQuestions(incoming);
  // Taken from the stored list, since the incoming copy can't contain them.
  const unsent = stored.comments.filter(isUnsent);
  // The base is the incoming count, not the stored one, which already includes the waiting
  // comments. An incoming 3 with one waiting gives 4. The survey is named apart from the spread
  // because a copy that lacks the field would otherwise leave the old survey in place.
  const { count, nbNotRead } = incoming.children;
  return patch(stored, {
    ...fresh,
    survey: fresh.survey,
    children: { count: count + unsent.length, nbNotRead },
    comments: inOrder([...stored.comments, ...incoming.comments]),
  });
}

/**
 * A survey that comes without questions gets an empty list of ids. The incoming post is copied,
 * not changed.
 */
function withoutQuestions(trune: TruneEntity): TruneEntity {
  if (!trune.survey) return trune;
  const { questions = [], ...survey } = trune.survey;
  return { ...trune, survey: { ...survey, questionIds: questions.map(({ id }) => id) } };
}

/** The platform has two words for a post or comment that was deleted. */
export const isTruneGone = (failure: { message?: string } | undefined) =>
  /^(object-trune-not-found|error-doesnt-exist-trune)$/i.test(failure?.message ?? '');

const markFailed = (trune: TruneEntity) => patch(trune, { tmpStatus: STATUS_ERROR });

/**
 * Both fields change together, otherwise the post would be unread and still carry the mark of a
 * local read.
 */
const markUnread = (trune: TruneEntity) => patch(trune, { not_read: true, isMarkRead: undefined });

const noUnreadComments = ({ children }: TruneEntity) => ({
  children: { ...children, nbNotRead: 0 },
});

/**
 * Unlike TRUNE_ALL_MARK_READ this clears isMarkRead, so the post is read without the mark of a
 * pending read.
 */
const markThreadRead = (trune: TruneEntity) =>
  patch(trune, { ...noUnreadComments(trune), not_read: false, isMarkRead: undefined });

/**
 * Both numbers are differences and may be negative. Nothing is clamped here, so a caller that
 * subtracts must check first.
 */
function countComments(trune: TruneEntity, { all = 0, unread = 0 }): TruneEntity {
  const { count, nbNotRead } = trune.children;
  return patch(trune, { children: { count: count + all, nbNotRead: nbNotRead + unread } });
}

/**
 * The same comment can come from a live event and from an answer. The check on the list makes the
 * second arrival harmless: neither the total nor the unread count moves again.
 */
function addComment(trune: TruneEntity, id: number, unread: number): TruneEntity {
  if (trune.comments.includes(id)) return trune;
  return patch(countComments(trune, { all: 1, unread }), {
    comments: inOrder([id, ...trune.comments]),
  });
}

/**
 * An id that is not listed changes nothing, so a deletion made here and repeated by a live event
 * counts once. The unread count goes down only while it is above 0, so it can't turn negative.
 */
function removeComment(trune: TruneEntity, id: number, wasUnread = false): TruneEntity {
  if (!trune.comments.includes(id)) return trune;
  const unread = wasUnread && trune.children.nbNotRead > 0 ? -1 : 0;
  return patch(countComments(trune, { all: -1, unread }), {
    comments: without(trune.comments, id),
  });
}
