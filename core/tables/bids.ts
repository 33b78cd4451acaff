/*
 * Keeps bids by id: `SET_BIDS` merges them in, a commit switches their status, and they leave with
 * their organization or when posts are pruned.
 */
import {
  createTable,
  dropRecords,
  dropWithOrg,
  type EntityTable,
  type LeaveOrgAction,
  mergeRecords,
} from './entityTable';

/**
 * An open bid has the status 0, so compare with the constant; a truth test would take it for a
 * missing status.
 */
export const OPEN = 0;
export const CLOSE = 1;
export type BidStatus = typeof OPEN | typeof CLOSE;

export type BidEntity = {
  id: number;
  body: string;
  /** Shown in preference to `body`. */
  original_body?: string;
  org_id?: number;
  /** 0 for none. */
  zipcode?: number | string;
  city?: string;
  creation_timestamp?: number;
  last_update_timestamp?: number;
  share?: number;
  visibility?: string;
  /** Depth 1 is the type, 2 a category, 3 a sub-category. */
  tags?: { tag: string; depth: number }[];
  status: BidStatus;
};

export type BidsState = EntityTable<BidEntity>;

/**
 * The new status is read from this `type` in `meta`, not from the action's own.
 */
type StatusChanged = { meta: { id: number; type: 'OPEN_BID' | 'CLOSE_BID' } };

export type BidsActions = {
  SET_BIDS: { entities: Record<string, BidEntity> };
  OPEN_BID_COMMIT: StatusChanged;
  CLOSE_BID_COMMIT: StatusChanged;
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  POSTS_PRUNED: { bidsId: number[] };
};

export const initialBids: BidsState = { byId: {}, allIds: [] };

export const bids = createTable<BidsState, BidsActions>(initialBids, {
  // Object keys are strings, so `Number` is passed to get back the numeric ids of `allIds`.
  SET_BIDS: (table, { entities }) => mergeRecords(table, entities, Number),
  OPEN_BID_COMMIT: setStatus,
  CLOSE_BID_COMMIT: setStatus,
  LEAVE_ORG_SUCCESS: dropWithOrg('bidsId'),
  POSTS_PRUNED: (table, { bidsId }) => dropRecords(table, bidsId),
});

/**
 * The table above names this function while the module loads, which works because function
 * declarations are hoisted; a const would fail there.
 */
function setStatus(table: BidsState, { meta: { id, type } }: StatusChanged): BidsState {
  const bid = { ...table.byId[id], status: type === 'OPEN_BID' ? OPEN : CLOSE } as BidEntity;
  return { ...table, byId: { ...table.byId, [id]: bid } };
}
