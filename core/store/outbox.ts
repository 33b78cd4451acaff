import type { UnknownAction } from '@reduxjs/toolkit';
import type { ApiCallAction, RequestMethod, RequestParams } from '../api/requestActions';
import type { UploadFile, UploadTarget } from '../api/uploads';
import { utilLog } from '../device/logging';
import { patch, without } from '../tables/entityTable';

export const OFFLINE_CREATE = 'CREATE';
export const OFFLINE_READ = 'READ';
export const OFFLINE_UPDATE = 'UPDATE';
export const OFFLINE_DELETE = 'DELETE';

/** The request of an outbox entry. It holds no token: the sender adds the session's. */
export type OfflineEffect = {
  url: string;
  method?: RequestMethod;
  params?: RequestParams;
  headers?: Record<string, string>;
  /** Files that must have reached the platform before the request goes out. */
  uploads?: { url: string; target: UploadTarget; files: UploadFile[] };
};

/**
 * How an entry combines with those that wait already under its key. "CREATE" is what the others act
 * on: "DELETE" takes it back before it is sent, "UPDATE" replaces its request. Of several "READ"
 * only the last is sent; no feature has a write of that kind yet, for each of theirs counts. Without
 * this record an entry is simply added.
 */
export type OfflineQueueSpec = {
  method:
    | typeof OFFLINE_CREATE
    | typeof OFFLINE_READ
    | typeof OFFLINE_UPDATE
    | typeof OFFLINE_DELETE;
  key: string | number;
};

export type SettlingAction = { type: string; meta?: Record<string, unknown> };

/** Saved with its entry, it can hold no function. */
type PlainAction = UnknownAction | ApiCallAction;

/**
 * A write that shows at once and is sent when the network allows. `commit` is dispatched with the
 * answer's result, `rollback` with the failure.
 */
export type OfflineAction = UnknownAction & {
  meta: {
    offline: {
      effect?: OfflineEffect;
      commit?: SettlingAction;
      rollback?: SettlingAction;
      /** In place of a commit that needs the answer, when the platform had this write before. */
      alreadyDone?: PlainAction | PlainAction[];
      queue?: OfflineQueueSpec;
    };
  };
};

/** `id`: what the platform calls the post or comment that was written. */
type Arrived = { write: OfflineAction; id?: number };

export type OfflineState = {
  /** The platform can be reached. Nothing is sent before that has been confirmed. */
  online: boolean;
  /** The first entry's request is under way. */
  busy: boolean;
  /** As they were written, but for the one whose request goes out: it stands first. */
  outbox: OfflineAction[];
  /** The last ones that the platform has taken. An answer that was on its way may not know them. */
  arrived: Arrived[];
};

const log = utilLog('OFFLINE');

/** More than anybody writes while one answer is on its way. */
const ARRIVED_KEPT = 100;

const initialState: OfflineState = {
  online: false,
  busy: false,
  outbox: [],
  arrived: [],
};

export const offlineActions = {
  changeOnlineStatus: (online: boolean) => ({
    type: 'Offline/STATUS_CHANGED' as const,
    payload: { online },
  }),
  /** Ends the restoring of the saved store. */
  hydrate: () => ({ type: 'persist/REHYDRATE' as const }),
};

/** What the sender tells the outbox about an entry. */
export const sendingActions = {
  started: (entry: OfflineAction) => ({
    type: 'Offline/SENDING_STARTED' as const,
    payload: { entry },
  }),
  /** It may be taken back until its next try. */
  postponed: () => ({ type: 'Offline/RETRY_POSTPONED' as const }),
  /** The first of its files is there. */
  fileSent: (entry: OfflineAction) => ({ type: 'Offline/FILE_SENT' as const, payload: { entry } }),
  settled: (entry: OfflineAction, hasArrived = false, id?: number) => ({
    type: 'Offline/SETTLED' as const,
    payload: { entry, hasArrived, id },
  }),
};

type OutboxAction =
  | ReturnType<(typeof offlineActions)[keyof typeof offlineActions]>
  | ReturnType<(typeof sendingActions)[keyof typeof sendingActions]>
  | { type: 'RESET_STATE' };

export function offline(
  state: OfflineState | undefined = initialState,
  unknownAction: UnknownAction,
): OfflineState {
  if (isOfflineAction(unknownAction)) {
    const outbox = enqueue(state.outbox, unknownAction, { offline: state });
    return outbox === state.outbox ? state : withOutbox(state, outbox);
  }
  const action = unknownAction as OutboxAction;
  switch (action.type) {
    case 'Offline/STATUS_CHANGED':
      return state.online === action.payload.online
        ? state
        : { ...state, online: action.payload.online };
    case 'RESET_STATE':
      return { ...initialState, online: state.online };
    case 'Offline/SENDING_STARTED': {
      const { entry } = action.payload;
      return { ...state, outbox: [entry, ...without(state.outbox, entry)], busy: true };
    }
    case 'Offline/RETRY_POSTPONED':
      return { ...state, busy: false };
    case 'Offline/FILE_SENT': {
      const { entry } = action.payload;
      const outbox = state.outbox.map((each) => (each === entry ? withoutFirstFile(entry) : each));
      return { ...state, outbox };
    }
    case 'Offline/SETTLED': {
      const { entry, hasArrived, id } = action.payload;
      const key = entry.meta.offline.queue?.key;
      const rest = without(state.outbox, entry);
      const outbox =
        key === undefined || !id ? rest : rest.map((other) => patch(other, rename(other, key, id)));
      const arrived = hasArrived
        ? [...state.arrived, { write: entry, id }].slice(-ARRIVED_KEPT)
        : state.arrived;
      return { ...withOutbox(state, outbox), arrived };
    }
    default:
      return state;
  }
}

export function isOfflineAction(action: unknown): action is OfflineAction {
  return Boolean((action as Partial<OfflineAction>).meta?.offline);
}

/** Another first entry has its own sending before it. */
const withOutbox = (state: OfflineState, outbox: OfflineAction[]): OfflineState => ({
  ...state,
  outbox,
  busy: state.busy && outbox[0] === state.outbox[0],
});

/** What the platform calls the post or comment that was written here under this temporary id. */
export const getArrivedId = ({ arrived }: OfflineState, temporaryId: unknown) =>
  arrived.find(({ write }) => write.meta.offline.queue?.key === temporaryId)?.id;

/** The same data with the real id wherever it names the temporary one. */
function rename<Data>(data: Data, temporaryId: unknown, id: number): Data {
  if (data === temporaryId) return id as Data;
  if (typeof data !== 'object' || !data) return data;
  if (Array.isArray(data)) return data.map((item) => rename(item, temporaryId, id)) as Data;
  const members = Object.entries(data).map(([name, value]) => [
    name,
    rename(value, temporaryId, id),
  ]);
  return Object.fromEntries(members) as Data;
}

/** Its request is under way: it can't be taken back any more. */
export const isBeingSent = ({ busy, outbox: [first] }: OfflineState, key: number) =>
  busy && first?.meta.offline.queue?.key === key;

function withoutFirstFile(entry: OfflineAction): OfflineAction {
  const { effect, ...rest } = entry.meta.offline;
  if (!effect?.uploads) return entry;
  const files = effect.uploads.files.slice(1);
  const uploads = files.length > 0 ? { ...effect.uploads, files } : undefined;
  return {
    ...entry,
    meta: { ...entry.meta, offline: { ...rest, effect: { ...effect, uploads } } },
  };
}

/**
 * What goes next: a request, or the files that a request still needs. An entry follows all earlier
 * ones about the same post or thread, and waits for no other.
 */
export function findNext(outbox: OfflineAction[], what: 'files' | 'requests') {
  const ahead = new Set<unknown>();
  return outbox.find(({ meta }) => {
    const { queue, effect: { params, uploads } = {} } = meta.offline;
    // The platform finds a write's files by their names: those of one sphere mustn't mix.
    const hasFiles = Object.values(params?.attachments ?? {}).flat().length > 0;
    const files = hasFiles && `files ${params?.sphere_id}`;
    const subjects = [queue?.key, params?.parent, params?.trune_id, files].filter(Boolean);
    const follows = subjects.some((id) => ahead.has(id));
    for (const id of subjects) ahead.add(id);
    return !follows && !!uploads === (what === 'files');
  });
}

/** Takes a write into the outbox, by the rule that its queue record names. */
export function enqueue(
  outbox: OfflineAction[],
  written: OfflineAction,
  context: { offline: Pick<OfflineState, 'busy'> },
): OfflineAction[] {
  const action = withoutToken(written);
  const { queue, effect } = action.meta.offline;
  if (!queue) return effect ? [...outbox, action] : outbox;
  validate(queue);
  log.info('enqueue', queue.method, queue.key);
  const at = indexOfAction(outbox, queue.key);
  const held = safeToProceed(at, context) ? outbox[at]?.meta.offline.queue?.method : undefined;
  switch (queue.method) {
    case OFFLINE_CREATE:
      if (at < 0) return [...outbox, action];
      log.warn('enqueue', DUPLICATE);
      return outbox;
    case OFFLINE_DELETE:
      return held === OFFLINE_CREATE || held === OFFLINE_UPDATE
        ? outbox.filter((_, index) => index !== at)
        : outbox;
    case OFFLINE_UPDATE:
      return held === OFFLINE_CREATE ? mergeActions(outbox, at, action) : outbox;
    case OFFLINE_READ:
      if (at < 0) return [...outbox, action];
      return held === OFFLINE_READ ? mergeActions(outbox, at, action) : outbox;
  }
}

const DUPLICATE = 'Duplicate CREATE action found, every CREATE action should have unique key!';
const METHODS: string[] = [OFFLINE_CREATE, OFFLINE_READ, OFFLINE_DELETE, OFFLINE_UPDATE];

function validate({ method, key }: Partial<OfflineQueueSpec>) {
  if (key === undefined || key === null) {
    throw new Error('Missing key, every queue action should have a key!');
  }
  if (!METHODS.includes(method ?? 'UNKNOWN')) {
    throw new Error(
      `Missing method definition, the "method" value should be either of [${METHODS.join(', ')}]!`,
    );
  }
}

const indexOfAction = (outbox: OfflineAction[], key: OfflineQueueSpec['key']) =>
  outbox.findIndex((entry) => entry.meta.offline.queue?.key === key);

/** What is being sent can't be changed any more. */
const safeToProceed = (at: number, { offline }: { offline: Pick<OfflineState, 'busy'> }) =>
  at > 0 || !offline.busy;

/** The waiting write keeps its place and its name, and is sent and settled as the newer one says. */
function mergeActions(outbox: OfflineAction[], at: number, action: OfflineAction) {
  return outbox.map((waiting, index) =>
    index === at
      ? { ...waiting, meta: { ...waiting.meta, offline: action.meta.offline } }
      : waiting,
  );
}

function withoutToken(action: OfflineAction): OfflineAction {
  const { effect } = action.meta.offline;
  if (!effect?.headers) return action;
  const headers = Object.fromEntries(
    Object.entries(effect.headers).filter(([name]) => name.toLowerCase() !== 'authorization'),
  );
  return {
    ...action,
    meta: { ...action.meta, offline: { ...action.meta.offline, effect: { ...effect, headers } } },
  };
}

type WithRecords = { byId: Record<string, unknown> };

/**
 * The id of a post or comment that the platform doesn't know yet: minus the time of writing in
 * seconds, or the next lower one that is free.
 */
export function takeTemporaryId(state: {
  trunes: WithRecords;
  comments: WithRecords;
  offline: OfflineState;
}): number {
  const isTaken = (id: number) =>
    id in state.trunes.byId ||
    id in state.comments.byId ||
    state.offline.outbox.some((entry) => entry.meta.offline.queue?.key === id) ||
    state.offline.arrived.some(({ write }) => write.meta.offline.queue?.key === id);
  let id = -Math.floor(Date.now() / 1000);
  while (isTaken(id)) id -= 1;
  return id;
}

type Watched = {
  getState: () => { offline: OfflineState };
  subscribe: (look: () => void) => () => void;
};

/** Resolves once it is so, or when the patience ends. */
export function until(
  { subscribe }: Pick<Watched, 'subscribe'>,
  isSo: () => boolean,
  patience: number,
): Promise<void> {
  return new Promise((resolve) => {
    if (isSo()) return resolve();
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const timer = setTimeout(end, patience);
    const stop = subscribe(() => isSo() && end());
  });
}

/** Resolves once nothing waits any more, or when the patience ends. */
export const outboxEmptied = (store: Watched, patience: number) =>
  until(store, () => store.getState().offline.outbox.length === 0, patience);
