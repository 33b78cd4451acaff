import { createTable, patch } from './entityTable';

/** A sphere's feed while it is on screen. */
export type SpherePageState = {
  /** An invitation into the sphere is being sent. */
  isLoading: boolean;
  /** The feed has older posts than those loaded. */
  canLoadMore: boolean;
  /** The posts from the first to the last came page by page, without a gap. 0 before any page. */
  firstTruneId: number;
  lastTruneId: number;
};

export type SpherePageActions = {
  SPHERE_LOAD_MORE_TRUNES: {
    canLoadMoreTrunes: boolean;
    lastTruneId?: number;
    /** Only of a first page. */
    firstTruneId?: number;
    refresh?: boolean;
  };
  SEND_INVIT_START: object;
  SEND_INVIT_SUCCESS: object;
  SEND_INVIT_ERROR: object;
  RESET_SPHERE: object;
};

export const initialSpherePage: SpherePageState = {
  isLoading: false,
  canLoadMore: true,
  firstTruneId: 0,
  lastTruneId: 0,
};

export const spherePage = createTable<SpherePageState, SpherePageActions>(
  initialSpherePage,
  {
    SPHERE_LOAD_MORE_TRUNES: (
      state,
      { canLoadMoreTrunes: canLoadMore, lastTruneId = 0, firstTruneId, refresh },
    ) => {
      if (firstTruneId === undefined) return patch(state, { canLoadMore, lastTruneId });
      // A first page that reaches the pages loaded before leaves them valid: the reader may be far down in them.
      const joins =
        canLoadMore &&
        !refresh &&
        lastTruneId <= state.firstTruneId &&
        lastTruneId > state.lastTruneId;
      return patch(state, joins ? { firstTruneId } : { canLoadMore, firstTruneId, lastTruneId });
    },
    SEND_INVIT_START: (state) => patch(state, { isLoading: true }),
    SEND_INVIT_SUCCESS: (state) => patch(state, { isLoading: false }),
    SEND_INVIT_ERROR: (state) => patch(state, { isLoading: false }),
    RESET_SPHERE: () => initialSpherePage,
  },
  { isLoading: false },
);
