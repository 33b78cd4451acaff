import { createTable, patch } from './entityTable';

/** A sphere's feed while it is on screen. */
export type SpherePageState = {
  /** An invitation into the sphere is being sent. */
  isLoading: boolean;
  /** The feed has older posts than those loaded. */
  canLoadMore: boolean;
  /** The posts that came page by page, without a gap. */
  loaded: number[];
};

export type SpherePageActions = {
  SPHERE_LOAD_MORE_TRUNES: {
    canLoadMoreTrunes: boolean;
    page: number[];
    /** The page's last; 0 without one. */
    lastTruneId: number;
    /** The post that the page continues; none for a first page. */
    lastMessageId?: number;
    refresh?: boolean;
  };
  SEND_INVIT_START: object;
  SEND_INVIT_SUCCESS: object;
  SEND_INVIT_ERROR: object;
  RESET_SPHERE: { place?: number };
};

/** After a gap, the posts of a long feed that stand further above the reader aren't asked for again. */
const CAUGHT_UP = 50;

export const initialSpherePage: SpherePageState = {
  isLoading: false,
  canLoadMore: true,
  loaded: [],
};

export const spherePage = createTable<SpherePageState, SpherePageActions>(
  initialSpherePage,
  {
    SPHERE_LOAD_MORE_TRUNES: (
      state,
      { canLoadMoreTrunes: canLoadMore, page, lastTruneId, lastMessageId, refresh },
    ) => {
      if (lastMessageId) return patch(state, { canLoadMore, loaded: [...state.loaded, ...page] });
      // A first page that ends among those loaded before leaves them valid: the reader may be far down in them.
      const end = refresh || !canLoadMore ? -1 : state.loaded.indexOf(lastTruneId);
      const older = end < 0 ? [] : state.loaded.slice(end + 1);
      return patch(
        state,
        older.length > 0 ? { loaded: [...page, ...older] } : { canLoadMore, loaded: page },
      );
    },
    SEND_INVIT_START: (state) => patch(state, { isLoading: true }),
    SEND_INVIT_SUCCESS: (state) => patch(state, { isLoading: false }),
    SEND_INVIT_ERROR: (state) => patch(state, { isLoading: false }),
    RESET_SPHERE: (state, { place }) => {
      if (place === undefined) return initialSpherePage;
      const loaded = state.loaded.slice(0, Math.max(0, place - CAUGHT_UP));
      // Until its first page is there again, a feed that had ended still has.
      return patch(state, { loaded, canLoadMore: state.canLoadMore || loaded.length > 0 });
    },
  },
  { isLoading: false },
);
