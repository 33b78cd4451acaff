/*
 * Pages through a person's badges: an answer extends or restarts the list and settles whether
 * another page is worth asking for.
 */
import { appendNew, canLoadMore, createTable } from './entityTable';

export type PersonBadge = { id: number; name: string; img: string };

/** The badges of a person whose profile is open. */
export type BadgesState = {
  data: PersonBadge[];
  loadMore: boolean;
  /** Where the next page starts. */
  lastId: number;
};

export type BadgesActions = {
  LIST_BADGES_SUCCESS: {
    payload: { badges: PersonBadge[]; pagination: { total: number; lastId: number } };
    meta: { isFirstPage: boolean };
  };
  RESET_BADGES: object;
};

export const initialBadges: BadgesState = { data: [], loadMore: false, lastId: 0 };

export const badges = createTable<BadgesState, BadgesActions>(initialBadges, {
  LIST_BADGES_SUCCESS: (state, { payload, meta }) => {
    const { total, lastId } = payload.pagination;
    // A first page starts from nothing, so badges held before don't mix with it.
    const held = meta.isFirstPage ? [] : state.data;
    const data = appendNew(held, payload.badges, ({ id }) => id);
    // The comparison relies on `appendNew` returning `held` itself when nothing was new; a page of
    // known badges then ends the paging.
    return { data, loadMore: data !== held && canLoadMore(total, lastId), lastId };
  },
  RESET_BADGES: () => initialBadges,
});
