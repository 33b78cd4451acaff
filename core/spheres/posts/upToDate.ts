import { type Asked, takesCopy, writesSince } from '../../store/asked';
import type { OfflineAction } from '../../store/outbox';
import type { RootState } from '../../store/rootReducer';
import type { CommentEntity } from '../../tables/comments';
import { type ReactionChange, updateReaction } from '../../tables/reactions';
import type { TruneEntity, WrittenEntity } from '../../tables/trunes';
import { isUnsent } from '../../tables/unsentWrites';
import type { PostTables } from './schemas';

type Copies = {
  trunes: Record<string, TruneEntity>;
  comments: Record<string, CommentEntity>;
};

/** What the outbox's writes say of themselves when they are settled. */
type Written = Partial<ReactionChange> & {
  messageId?: number;
  truneId?: number;
  trunesId?: number[];
  commentsId?: number[];
};

/** Does a write again on copies that may not know it. On those that do, it changes nothing. */
const REDO: Record<string, (copies: Copies, write: Written) => void> = {
  MESSAGE_REACTION: ({ trunes }, write) => change(trunes, [write.messageId], react(write)),
  COMMENT_REACTION: ({ comments }, write) => change(comments, [write.messageId], react(write)),
  TRUNE_READ: ({ trunes }, { truneId }) => change(trunes, [truneId], markRead),
  TALK_READ: ({ trunes, comments }, { truneId, commentsId }) => {
    change(trunes, [truneId], markRead);
    change(comments, commentsId, markRead);
  },
  SPHERE_READ: ({ trunes, comments }, { trunesId = [] }) => {
    change(trunes, trunesId, markRead);
    change(
      comments,
      trunesId.flatMap((id) => trunes[id]?.comments ?? []),
      markRead,
    );
  },
};

/**
 * An answer is as old as its question. Before its posts and comments enter the tables, they lose what
 * has been deleted since, or brought by the answer to a later question, and take on what this phone
 * has written since.
 */
export function bringUpToDate(tables: PostTables, asked: Asked, now: RootState): PostTables {
  const copies = {
    trunes: withoutGone(tables.trunes, now),
    comments: withoutGone(tables.comments, now),
  };
  for (const write of writesSince(asked, now)) REDO[write.type]?.(copies, readWritten(write));
  for (const post of Object.values(copies.trunes)) {
    copies.trunes[post.id] = { ...post, ...listComments(post, copies.comments, asked, now) };
  }
  return Object.fromEntries(
    Object.entries({ ...tables, ...copies }).map(([table, records]) => [
      table,
      Object.fromEntries(Object.entries(records).filter(([id]) => takesCopy(asked, table, id))),
    ]),
  );
}

/** Deleted here or elsewhere since the app was started, or about to be. */
export const isGone = ({ removed, trunes, comments }: RootState, id: number) =>
  removed.includes(id) || (trunes.byId[id] ?? comments.byId[id])?.isDeleted === true;

const withoutGone = <Copy extends WrittenEntity>(
  copies: Record<string, Copy> = {},
  now: RootState,
) => Object.fromEntries(Object.entries(copies).filter(([, { id }]) => !isGone(now, id)));

const readWritten = ({ meta: { offline } }: OfflineAction): Written => ({
  ...offline.rollback?.meta,
  ...offline.commit?.meta,
});

function change<Copy extends WrittenEntity>(
  copies: Record<string, Copy>,
  ids: (number | undefined)[] = [],
  changes: (copy: WrittenEntity) => Partial<WrittenEntity>,
) {
  for (const id of ids) {
    const copy = copies[id ?? ''];
    if (copy) copies[copy.id] = { ...copy, ...changes(copy) };
  }
}

const markRead = () => ({ not_read: false });

const react =
  ({ reaction = '' }: Written) =>
  ({ reactions }: WrittenEntity) => {
    const oldReaction = reactions?.mine || '';
    return oldReaction === reaction
      ? {}
      : { reactions: updateReaction(reactions, { reaction, oldReaction }) };
  };

/** The comments of a post's copy, without those that are gone and with those that have come since. */
function listComments(
  { id, comments, children }: TruneEntity,
  copies: Copies['comments'],
  asked: Asked,
  { trunes, comments: table }: RootState,
): Pick<TruneEntity, 'comments' | 'children'> {
  const before = asked.state.trunes.byId[id]?.comments;
  const newestBefore = before ? (before.find((held) => !isUnsent(held)) ?? 0) : Infinity;
  const stored = trunes.byId[id]?.comments;
  const come = stored
    ? stored.filter((held) => held > newestBefore && !comments.includes(held))
    : // A post that is new here may have left with the tables, and its unsent comments have not.
      table.allIds.filter((held) => isUnsent(held) && table.byId[held]?.parent_id === id);
  const left = comments.filter((held) => copies[held]);
  const listed = [...come, ...left];
  return {
    comments: listed,
    children: {
      count: children.count + listed.length - comments.length,
      nbNotRead: listed.filter((held) => (copies[held] ?? table.byId[held])?.not_read).length,
    },
  };
}
