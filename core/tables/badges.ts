import type { ApiErrorBody } from '../api/errors';
import { appendNew, canLoadMore, createTable, patch } from './entityTable';

export type PersonBadge = { id: number; name: string; img: string };

/** The badges of the person whose profile is open. */
export type BadgesState = {
  data: PersonBadge[];
  isLoading: boolean;
  refresh: boolean;
  loadMore: boolean;
  error: ApiErrorBody | null;
  /** Where the next page starts. */
  lastId: number;
};

export type BadgesActions = {
  LIST_BADGES_START: object;
  LIST_BADGES_SUCCESS: {
    payload: { badges: PersonBadge[]; pagination: { total: number; lastId: number } };
  };
  LIST_BADGES_ERROR: { payload: ApiErrorBody };
  CLEAR_ERROR: object;
  RESET_BADGES: object;
};

export const initialBadges: BadgesState = {
  data: [],
  isLoading: false,
  refresh: false,
  loadMore: false,
  error: null,
  lastId: 0,
};

export const badges = createTable<BadgesState, BadgesActions>(
  initialBadges,
  {
    LIST_BADGES_START: (state) => patch(state, { isLoading: true }),
    LIST_BADGES_SUCCESS: (state, { payload }) => {
      const { total, lastId } = payload.pagination;
      return patch(state, {
        data: appendNew(state.data, payload.badges, ({ id }) => id),
        isLoading: false,
        loadMore: canLoadMore(total, lastId),
        error: null,
        lastId,
      });
    },
    LIST_BADGES_ERROR: (state, { payload }) => patch(state, { isLoading: false, error: payload }),
    CLEAR_ERROR: (state) => patch(state, { error: null }),
    RESET_BADGES: () => initialBadges,
  },
  { isLoading: false },
);
