import { dictionary } from './dictionary';
import {
  changeRecord,
  changeRecords,
  createTable,
  dropWithOrg,
  type EntityTable,
  type LeaveOrgAction,
  listOf,
  patch,
  putRecord,
  without,
} from './entityTable';
import { isTruneGone } from './trunes';
import { getCommittedId, isUnsent, REFUSED_ID } from './unsentWrites';

/** One option of a sphere; some carry details, such as the provider of its video meetings. */
export type SphereOption = { enabled: boolean; details?: string };

export type SphereAdmin = { login: string; [sentByPlatform: string]: unknown };

export type SphereEntity = {
  external_id: string;
  name: string;
  description?: string;
  image?: string;
  color_hexa?: string;
  color_hexa_lighten?: string;
  color_hexa_darken?: string;
  /** The platform's own spelling. */
  color_hexa_ligth?: boolean;
  color_hexa_white?: boolean;
  in_staff?: boolean;
  write_access?: boolean;
  /** In MB. */
  max_file_size?: number;
  org_id?: number | null;
  org?: { name?: string; [sentByPlatform: string]: unknown };
  has_org?: boolean;
  admins?: SphereAdmin[];
  rights?: { default?: string[]; [sentByPlatform: string]: unknown };
  infos?: string;
  options?: Record<string, SphereOption>;
  communication?: boolean;
  is_public?: boolean;
  is_global?: boolean;
  open?: boolean;
  is_open_to_visitors?: boolean;
  type?: string;
  privacy?: string;
  family?: string | null;
  /** How many posts and comments the user has not read. */
  news: number;
  /** The feed: post ids in its order, unsent ones first. */
  trunes: number[];
};

/**
 * `allIds` lists the user's spheres. `byId` also keeps spheres that the user has left: their posts
 * may still be on screen.
 */
export type SpheresState = EntityTable<SphereEntity, string> & { isFetchingAdmins: boolean };

type UnreadAgain = { meta: { externalId: string } };
type ReadRollback = { meta: { externalId: string; nb: number } };
type TruneLeavesFeed = { sphereExtId: string; truneId: number };

export type SpheresActions = {
  SET_SPHERES: { entities: Record<string, SphereEntity> };
  CREATE_SPHERE: { externalId: string; sphere: Partial<SphereEntity> };
  FETCH_SPHERE_ADMINS_START: object;
  FETCH_SPHERE_ADMINS_SUCCESS: object;
  FETCH_SPHERE_ADMINS_ERROR: object;
  ADD_SPHERE_ADMINS: { payload: { data: SphereAdmin[] }; meta: { externalId: string } };
  SPHERE_RIGHTS_SUCCESS: { payload: SphereEntity['rights']; meta: { externalId: string } };
  FETCH_SPHERE_SUCCESS: { payload: Partial<SphereEntity>; meta: { id: string } };
  FETCH_SPHERE_V1_1_SUCCESS: { payload: { infos?: string }; meta: { id: string } };
  LOAD_OPTIONS_SUCCESS: { payload: SphereEntity['options']; meta: { externalId: string } };
  INIT_SPHERE_MESSAGES: {
    externalId: string;
    ids: number[];
    /** Those of the feed that stand before the page. */
    ahead?: number[];
    /** Stored posts that the page should have held: they were deleted meanwhile. */
    goneIds?: number[];
  };
  SPHERE_ADD_MESSAGE: { externalId: string; id: number; ahead?: number[] };
  TRUNE_COMMIT: {
    payload?: { trune_id?: number | string };
    meta: { sphereExtId: string; idTmp: number };
  };
  TRUNE_ROLLBACK: { payload?: unknown; meta: { sphereExtId: string; idTmp: number } };
  TRUNE_MARK_DELETE: TruneLeavesFeed;
  DELETE_TALK: TruneLeavesFeed;
  TRUNE_DELETE_ROLLBACK: { meta: TruneLeavesFeed & { nb?: number } };
  FETCH_MESSAGE_ERROR: {
    payload?: { message?: string };
    meta: { externalId: string; id: number };
  };
  POSTS_PRUNED: { trunesId: number[] };
  SUCCESS_NEWS: { payload: { news: Record<string, number> } };
  DECREMENT_NEWS: { payload: { sphereExtId: string; nb: number } };
  SPHERE_MARK_READ: { payload: { sphereExtId: string; nb: number } };
  TRUNE_READ_ROLLBACK: { meta: { sphereExtId: string; nb: number } };
  SPHERE_READ_ROLLBACK: ReadRollback;
  TALK_READ_ROLLBACK: ReadRollback;
  MARK_MESSAGE_AS_UNREAD_SUCCESS: UnreadAgain;
  MARK_COMMENT_AS_UNREAD_SUCCESS: UnreadAgain;
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  LOGOUT_SUCCESS: object;
};

export const initialSpheres: SpheresState = {
  byId: dictionary(),
  allIds: [],
  isFetchingAdmins: false,
};

export const spheres = createTable<SpheresState, SpheresActions>(
  initialSpheres,
  {
    SET_SPHERES: (table, { entities }) =>
      patch(table, {
        allIds: setAllIds(table.allIds, Object.keys(entities)),
        byId: setSpheresById(table.byId, entities, table.allIds),
      }),
    CREATE_SPHERE: (table, { externalId, sphere }) =>
      putRecord(table, externalId, create(sphere as SphereEntity)),

    FETCH_SPHERE_ADMINS_START: (table) => patch(table, { isFetchingAdmins: true }),
    FETCH_SPHERE_ADMINS_SUCCESS: (table) => patch(table, { isFetchingAdmins: false }),
    FETCH_SPHERE_ADMINS_ERROR: (table) => patch(table, { isFetchingAdmins: false }),
    ADD_SPHERE_ADMINS: (table, { payload, meta }) =>
      patchSphere(table, meta.externalId, { admins: listOf(payload.data) }),
    SPHERE_RIGHTS_SUCCESS: (table, { payload, meta }) =>
      patchSphere(table, meta.externalId, { rights: payload }),
    FETCH_SPHERE_SUCCESS: (table, { payload, meta }) =>
      changeRecord(table, meta.id, (sphere) => merge(sphere, payload)),
    FETCH_SPHERE_V1_1_SUCCESS: (table, { payload, meta }) =>
      patchSphere(table, meta.id, { infos: payload.infos }),
    LOAD_OPTIONS_SUCCESS: (table, { payload, meta }) =>
      patchSphere(table, meta.externalId, { options: payload }),

    INIT_SPHERE_MESSAGES: (table, { externalId, ids, ahead, goneIds = [] }) =>
      changeFeed(table, externalId, (feed) =>
        mergeMessages(feed, ids, ahead).filter((id) => !goneIds.includes(id)),
      ),
    SPHERE_ADD_MESSAGE: (table, { externalId, id, ahead }) =>
      changeFeed(table, externalId, (feed) =>
        ahead ? putBehind(feed, id, ahead) : putFirst(feed, id),
      ),
    TRUNE_COMMIT: (table, { payload, meta }) => {
      const id = getCommittedId(payload);
      if (id === REFUSED_ID) return table;
      return changeFeed(table, meta.sphereExtId, (feed) => {
        const isNewer = (held: number) => held > id;
        const ahead = feed.slice(0, feed.findLastIndex(isNewer) + 1);
        return without(putBehind(feed, id, ahead), meta.idTmp);
      });
    },
    TRUNE_ROLLBACK: (table, { payload, meta }) =>
      payload ? table : leaveFeed(table, meta.sphereExtId, meta.idTmp),
    TRUNE_MARK_DELETE: (table, { sphereExtId, truneId }) => leaveFeed(table, sphereExtId, truneId),
    DELETE_TALK: (table, { sphereExtId, truneId }) => leaveFeed(table, sphereExtId, truneId),
    TRUNE_DELETE_ROLLBACK: (table, { meta }) =>
      changeFeed(addNews(table, meta.sphereExtId, meta.nb ?? 0), meta.sphereExtId, (feed) =>
        putFirst(feed, meta.truneId),
      ),
    FETCH_MESSAGE_ERROR: (table, { payload, meta }) =>
      isTruneGone(payload) ? leaveFeed(table, meta.externalId, meta.id) : table,
    POSTS_PRUNED: (table, { trunesId }) => {
      const pruned = new Set(trunesId);
      return changeRecords(table, Object.keys(table.byId), (sphere) =>
        patch(sphere, { trunes: sphere.trunes.filter((id) => !pruned.has(id)) }),
      );
    },

    SUCCESS_NEWS: (table, { payload: { news } }) =>
      changeRecords(table, Object.keys(news), (sphere) =>
        patch(sphere, { news: news[sphere.external_id] }),
      ),
    DECREMENT_NEWS: (table, { payload: { sphereExtId, nb } }) => addNews(table, sphereExtId, -nb),
    SPHERE_MARK_READ: (table, { payload: { sphereExtId, nb } }) =>
      nb > 0 ? addNews(table, sphereExtId, -nb) : patchSphere(table, sphereExtId, { news: 0 }),
    TRUNE_READ_ROLLBACK: (table, { meta }) => addNews(table, meta.sphereExtId, meta.nb),
    SPHERE_READ_ROLLBACK: (table, { meta }) => addNews(table, meta.externalId, meta.nb),
    TALK_READ_ROLLBACK: (table, { meta }) => addNews(table, meta.externalId, meta.nb),
    MARK_MESSAGE_AS_UNREAD_SUCCESS: (table, { meta }) => addNews(table, meta.externalId, 1),
    MARK_COMMENT_AS_UNREAD_SUCCESS: (table, { meta }) => addNews(table, meta.externalId, 1),

    LEAVE_ORG_SUCCESS: dropWithOrg('spheresExtId'),
    LOGOUT_SUCCESS: ({ isFetchingAdmins }) => ({ ...initialSpheres, isFetchingAdmins }),
  },
  { isFetchingAdmins: false },
);

/** The user's spheres are those of the answer: known ones in their old order, then new ones. */
export function setAllIds(allIds: string[], incoming: string[]): string[] {
  return [...new Set([...allIds.filter((id) => incoming.includes(id)), ...incoming])];
}

export function setSpheresById(
  byId: Record<string, SphereEntity>,
  incoming: Record<string, SphereEntity>,
  allIds: string[],
): Record<string, SphereEntity> {
  const next = dictionary(byId);
  for (const [id, sphere] of Object.entries(incoming)) {
    const stored = allIds.includes(id) && byId[id];
    next[id] = stored ? merge(stored, sphere) : create(sphere);
  }
  return next;
}

/** The unread count and the feed are kept here, and options have a request of their own. */
export function merge(stored: SphereEntity, incoming: Partial<SphereEntity>): SphereEntity {
  const { options: _options, news: _news, trunes: _trunes, ...changes } = incoming;
  return patch(stored, changes);
}

function create({ options: _options, ...sphere }: SphereEntity): SphereEntity {
  return {
    ...sphere,
    news: sphere.news ?? 0,
    trunes: sphere.trunes ?? [],
  };
}

/** Places a page of posts behind the unsent ones and those ahead of it. */
export function mergeMessages(feed: number[], page: number[], ahead: number[] = []): number[] {
  const first = [...feed.filter(isUnsent), ...ahead.filter((id) => !page.includes(id))];
  return [...new Set([...first, ...page, ...feed])];
}

export type DatedPost = { id: number; timestamp?: number };

/**
 * Of what the feed held in a page's place, that which the page lacks: it was deleted. What is older than
 * the page's last post belongs to the pages that follow.
 */
export function findGone(
  held: number[],
  page: DatedPost[],
  hasMore: boolean,
  timeOf: (id: number) => number | undefined,
): number[] {
  const sent = page.map(({ id }) => id);
  const last = page.at(-1);
  const end = held.findLastIndex((id) => sent.includes(id));
  // Above the page's end an old id says nothing: a post may be published long after it was written.
  const isOlder = (id: number, place: number) =>
    !last || (place > end && id < last.id) || (timeOf(id) ?? 0) < (last.timestamp ?? 0);
  return held.filter((id, place) => !sent.includes(id) && !(hasMore && isOlder(id, place)));
}

const patchSphere = (table: SpheresState, id: string, changes: Partial<SphereEntity>) =>
  changeRecord(table, id, (sphere) => patch(sphere, changes));

const changeFeed = (table: SpheresState, id: string, change: (feed: number[]) => number[]) =>
  changeRecord(table, id, (sphere) => patch(sphere, { trunes: change(sphere.trunes) }));

const leaveFeed = (table: SpheresState, sphereExtId: string, truneId: number) =>
  changeFeed(table, sphereExtId, (feed) => without(feed, truneId));

const putFirst = (feed: number[], id: number) => (feed.includes(id) ? feed : [id, ...feed]);

const putBehind = (feed: number[], id: number, ahead: number[]) =>
  feed.includes(id) ? feed : mergeMessages(feed, [id], ahead);

const addNews = (table: SpheresState, id: string, nb: number) =>
  changeRecord(table, id, (sphere) => patch(sphere, { news: Math.max(0, sphere.news + nb) }));
