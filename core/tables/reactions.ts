import { recordError } from '../device/crashReports';
import { appendOnce, canLoadMore, createTable, patch, without } from './entityTable';

export type ReactionType = 'LIKE' | 'DISLIKE';

/** The reactions of a post or comment. */
export type ReactionSummary = {
  details: Record<ReactionType, number>;
  total: number;
  /** The user's own reaction; empty for none. */
  mine: ReactionType | '';
  /** The user's reaction before a change that the platform has not confirmed. */
  oldReaction?: ReactionType | '';
};

/** The user's change of mind; an empty text stands for no reaction. */
export type ReactionChange = { reaction: ReactionType | ''; oldReaction: ReactionType | '' };

export type ReactionEntry = {
  type: ReactionType;
  timestamp: number;
  person: {
    login: string;
    avatar?: string;
    complete_name?: string;
    org_admin?: boolean;
    sphere_admin?: boolean;
  };
};

/** A tab of the list of who reacted. */
export type ReactionListType = ReactionType | 'ALL';

export type ReactionListState = {
  data: ReactionEntry[];
  loaded: ReactionListType[];
  refresh: ReactionListType[];
  loadMore: ReactionListType[];
};

export type ReactionsActions = {
  ADD_REACTIONS: {
    payload: { reactions: { details: ReactionEntry[] }; pagination: { total: number } };
    meta: { type: ReactionListType };
  };
  REACTION_REFRESH_START: { typeReaction: ReactionListType };
  REACTION_REFRESH_STOP: { typeReaction: ReactionListType };
  API_NO_CONNECTION: object;
  RESET_REACTIONS: object;
};

export const initialReactions: ReactionListState = {
  data: [],
  loaded: [],
  refresh: [],
  loadMore: [],
};

export const reactions = createTable<ReactionListState, ReactionsActions>(
  initialReactions,
  {
    ADD_REACTIONS: (state, { payload, meta: { type } }) => {
      const page = payload.reactions.details;
      return patch(state, {
        data: page.reduce(addEntry, state.data),
        loaded: appendOnce(state.loaded, type),
        loadMore: canLoadMore(payload.pagination.total, page.length)
          ? appendOnce(state.loadMore, type)
          : without(state.loadMore, type),
      });
    },
    REACTION_REFRESH_START: (state, { typeReaction }) =>
      patch(state, { refresh: appendOnce(state.refresh, typeReaction) }),
    REACTION_REFRESH_STOP: (state, { typeReaction }) =>
      patch(state, { refresh: without(state.refresh, typeReaction) }),
    // A list counts as loading until its type is among the loaded ones.
    API_NO_CONNECTION: (state) => patch(state, { loaded: ['ALL', 'LIKE', 'DISLIKE'], refresh: [] }),
    RESET_REACTIONS: () => initialReactions,
  },
  { refresh: [] },
);

function addEntry(data: ReactionEntry[], entry: ReactionEntry): ReactionEntry[] {
  const isListed = data.some(
    ({ type, person }) => type === entry.type && person.login === entry.person.login,
  );
  return isListed ? data : [...data, entry];
}

/** Shows the user's new reaction before the platform has confirmed it. */
export function updateReaction(
  summary: Partial<ReactionSummary>,
  change: ReactionChange,
): ReactionSummary {
  const { reaction, oldReaction } = change;
  if (!['LIKE', 'DISLIKE', ''].includes(reaction)) {
    recordError('BAD INCOMING REACTION FOR UPDATE', JSON.stringify(change));
  }
  const details = { LIKE: 0, DISLIKE: 0, ...summary.details };
  if (reaction) details[reaction] += 1;
  if (oldReaction && oldReaction !== reaction) {
    details[oldReaction] = Math.max(0, details[oldReaction] - 1);
  }
  const total = (summary.total ?? 0) + Number(!!reaction) - Number(!!oldReaction);
  return { details, total, mine: reaction, oldReaction: summary.mine ?? '' };
}

/** Takes back a change that the platform refused, unless the summary shows another by now. */
export function rollbackUpdate(
  summary: ReactionSummary,
  { reaction, oldReaction }: ReactionChange,
): ReactionSummary {
  if (summary.mine !== reaction) return summary;
  const details = { ...summary.details };
  if (reaction) details[reaction] -= 1;
  if (oldReaction) details[oldReaction] += 1;
  const total = summary.total - Number(!!reaction) + Number(!!oldReaction);
  return { details, total, mine: oldReaction, oldReaction: '' };
}
