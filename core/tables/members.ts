import { appendNew, canLoadMore, createTable, patch } from './entityTable';

export type SphereMember = {
  login: string;
  avatar?: string;
  firstname?: string;
  lastname?: string;
  macaron_role?: { label: string; [sentByPlatform: string]: unknown } | null;
  rights?: { sphere?: string[]; organization?: string[] };
};

/** The members of the sphere whose member list is open. */
export type MembersState = {
  data: SphereMember[];
  /** False while a page is being fetched. */
  loaded: boolean;
  refresh: boolean;
  loadMore: boolean;
  total: number;
  currentPage: number;
  per_page: number;
};

export type MembersActions = {
  MEMBERS_LOADING_START: object;
  MEMBERS_LOADING_ERROR: object;
  ADD_MEMBERS: {
    payload?: { data: SphereMember[]; pagination: { total: number } };
    meta?: { currentPage?: number };
  };
  MEMBER_REFRESH_START: object;
  MEMBER_REFRESH_STOP: object;
  RESET_MEMBERS: object;
};

export const initialMembers: MembersState = {
  data: [],
  loaded: true,
  refresh: false,
  loadMore: false,
  total: 0,
  currentPage: 1,
  per_page: 25,
};

export const members = createTable<MembersState, MembersActions>(
  initialMembers,
  {
    MEMBERS_LOADING_START: (state) => patch(state, { loaded: false }),
    MEMBERS_LOADING_ERROR: (state) => patch(state, { loaded: true }),
    ADD_MEMBERS: (state, { payload, meta }) => {
      if (!payload?.data) return patch(state, { loaded: true, loadMore: false });
      const data = appendNew(state.data, payload.data, ({ login }) => login);
      const { total } = payload.pagination;
      const page = meta?.currentPage ?? state.currentPage;
      // A page that is asked for again may well bring nobody new.
      const isLast = page > state.currentPage && data.length === state.data.length;
      return patch(state, {
        data,
        loaded: true,
        loadMore: !isLast && canLoadMore(total, data.length),
        total,
        currentPage: Math.max(page, state.currentPage),
      });
    },
    MEMBER_REFRESH_START: (state) => patch(state, { refresh: true }),
    MEMBER_REFRESH_STOP: (state) => patch(state, { refresh: false }),
    RESET_MEMBERS: () => initialMembers,
  },
  { loaded: true, refresh: false },
);
