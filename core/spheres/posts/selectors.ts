import type { RootState } from '../../store/rootReducer';
import type { TruneEntity } from '../../tables/trunes';

/** What may name a post: the properties of a component, its event, or the record itself. */
type PostSource = { truneId?: number; event?: unknown; id?: number | string };

const getTruneId = ({ truneId, event, id }: PostSource) =>
  truneId ?? (event as { trune_id?: number } | null | undefined)?.trune_id ?? Number(id ?? 0);

export const getMessageSelector = ({ trunes }: RootState, props: PostSource) =>
  trunes.byId[getTruneId(props)] ?? null;

/** The records that a post brings along, each in its own table. */
export const selectCarried = (
  { events, tasks, bids, questions }: RootState,
  post: TruneEntity | null,
) => [
  events.byId[post?.event ?? 0],
  tasks.byId[post?.task ?? 0],
  bids.byId[post?.bid ?? 0],
  ...(post?.survey?.questionIds ?? []).map((id) => questions.data.byId[id]),
];

export const getMessageStyleSelector = (state: RootState, props: PostSource) =>
  getMessageSelector(state, props)?.style ?? '';

export const isPrivate = (post: TruneEntity | null) =>
  !!post?.is_private || post?.private === 'yes';

export const getIsPrivateSelector = (state: RootState, props: PostSource) =>
  isPrivate(getMessageSelector(state, props));

const NONE: never[] = [];

export const getLastActiveSelector = (state: RootState, props: PostSource) =>
  getMessageSelector(state, props)?.last_active ?? NONE;

export const selectComment = ({ comments }: RootState, { commentId = 0 }: { commentId?: number }) =>
  comments.byId[commentId] ?? null;

export const isBlockedUserSelector = ({ blocked }: RootState, { login }: { login?: string }) =>
  !!login && blocked.users.includes(login);

export const isMessageFromBlockedUserSelector = (
  state: RootState,
  { owner }: { owner?: { login?: string } | null },
) => isBlockedUserSelector(state, { login: owner?.login });

export const isBlockedMessageSelector = ({ blocked }: RootState, props: PostSource) =>
  blocked.messages.includes(getTruneId(props));

export const isBlockedCommentSelector = (
  { blocked }: RootState,
  { commentId, id }: { commentId?: number; id?: number | string },
) => blocked.comments.includes(commentId ?? Number(id));
