import { shallowEqual } from 'react-redux';
import { useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/rootReducer';
import { isUnsent } from '../../tables/unsentWrites';
import { selectTruneIdsBySphere } from '../selectors';

type Posts = RootState['trunes']['byId'];

const displayed = new WeakMap<number[], { posts: Posts; ids: number[] }>();

/** The posts of a feed that can be drawn. */
function selectMessageIdsToDisplay(state: RootState, externalId: string): number[] {
  const feed = selectTruneIdsBySphere(state, { externalId });
  const posts = state.trunes.byId;
  const known = displayed.get(feed);
  if (known?.posts === posts) return known.ids;
  const ids = feed.filter((id) => posts[id]?.id && !posts[id].isDeleted);
  displayed.set(feed, { posts, ids });
  return ids;
}

export const useMessageIdsToDisplay = (externalId: string) =>
  useAppSelector((state) => selectMessageIdsToDisplay(state, externalId), shallowEqual);

/** The user's posts that the platform doesn't have, the oldest first. */
export const getUnsentPosts = ({ trunes }: RootState, externalId: string) =>
  trunes.allIds.filter(
    (id) =>
      isUnsent(id) &&
      trunes.byId[id]?.draft?.sphere_id === externalId &&
      !trunes.byId[id]?.isDeleted,
  );

/**
 * How many of the user's posts the platform may hold already, while they still show as unsent: it gets
 * none before its files.
 */
export const countWaitingPosts = ({ offline }: RootState, externalId: string) =>
  offline.outbox.filter(({ type, meta }) => {
    const { params, uploads } = meta.offline.effect ?? {};
    return type === 'TRUNE_WRITE' && !uploads && params?.sphere_id === externalId;
  }).length;

/**
 * The post that the next page continues: the last of the pages loaded, or the one before it when that
 * is gone. Before any page, the last stored one; 0 asks for the first page.
 */
export const getAnchor = (ids: number[], loaded: number[]): number =>
  loaded.findLast((id) => ids.includes(id)) ??
  loaded.at(-1) ??
  ids.findLast((id) => !isUnsent(id)) ??
  0;
