import { createTable, patch } from './entityTable';

/** The one sphere feed on screen. */
export type SpherePageState = {
  /** An invitation into the sphere is being sent. */
  isLoading: boolean;
  /** The feed has older posts than those loaded. */
  canLoadMore: boolean;
};

export type SpherePageActions = {
  SPHERE_LOAD_MORE_TRUNES: { canLoadMoreTrunes: boolean };
  SEND_INVIT_START: object;
  SEND_INVIT_SUCCESS: object;
  SEND_INVIT_ERROR: object;
  RESET_SPHERE: object;
};

export const initialSpherePage: SpherePageState = { isLoading: false, canLoadMore: true };

export const spherePage = createTable<SpherePageState, SpherePageActions>(
  initialSpherePage,
  {
    SPHERE_LOAD_MORE_TRUNES: (state, { canLoadMoreTrunes }) =>
      patch(state, { canLoadMore: canLoadMoreTrunes }),
    SEND_INVIT_START: (state) => patch(state, { isLoading: true }),
    SEND_INVIT_SUCCESS: (state) => patch(state, { isLoading: false }),
    SEND_INVIT_ERROR: (state) => patch(state, { isLoading: false }),
    RESET_SPHERE: () => initialSpherePage,
  },
  { isLoading: false },
);
