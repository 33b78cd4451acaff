import type { ClientCallbacks } from '../../../discussions/types';
import type { ResolvedConfig } from '../../config/appConfig';
import { utilLog } from '../../device/logging';
import {
  accountActions,
  selectAvatar,
  selectFirstName,
  selectLastName,
} from '../../session/account';
import { getAccessToken, selectLogin } from '../../session/auth';
import { hasUsableToken } from '../../session/hasUsableToken';
import { selectFcmToken } from '../../session/messaging';
import { currentEpoch } from '../../session/sessionEpoch';
import type { AppStore, RootState } from '../../store/store';
import { DiscussionClient } from '../discussionClient';

export const DiscussionConnectionStatus = {
  DISCONNECTED: 0,
  CONNECTING: 1,
  CONNECTED: 2,
  ERROR: 3,
} as const;
const { DISCONNECTED, CONNECTING, CONNECTED, ERROR } = DiscussionConnectionStatus;

export type LinkState = {
  connectionStatus: (typeof DiscussionConnectionStatus)[keyof typeof DiscussionConnectionStatus];
  /** The server hasn't answered for ten seconds or more. */
  isIssueWithConnection: boolean;
  /** The server has answered, and messages can be sent. CONNECTED comes earlier. */
  isAttached: boolean;
  /** In bytes, once the upload service has said it. */
  uploadMaxFileSize?: number;
};

const OFF: LinkState = {
  connectionStatus: DISCONNECTED,
  isIssueWithConnection: false,
  isAttached: false,
};

const FIRST_PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 300_000;
/** A server that accepts and hangs up must not keep the phone busy. */
const QUIET_AFTER_RETRY_MS = 3000;
/** The server keeps a silent session about that long. */
const LONG_ABSENCE_MS = 60_000;

const log = utilLog('context');

/** The rooms know the user by name: the account must have come. Where it has none, the login serves. */
export const selectCanConnect = (state: RootState) =>
  Boolean(getAccessToken(state) && selectLogin(state) && state.account.isLoaded);

type Options = {
  store: AppStore;
  config: Pick<ResolvedConfig, 'app' | 'env'>;
  /** What is done with the client's reports, those about the connection included. */
  reports: ClientCallbacks;
  onLoss: () => void;
  onIssue: () => void;
};

/** Keeps one client attached from `init` to `stop`, through tunnels, sleep and new tokens. */
export function createLink({ store, config, reports, onLoss, onIssue }: Options) {
  let state = OFF;
  const watchers = new Set<() => void>();
  /** Counts the clients: one that was replaced is heard no more. */
  let turn = 0;
  /** What the present client was made with; nothing while none is made. */
  let madeWith: { accessToken: string; fcmToken: string | null } | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isReachable = true;
  let hadStood = false;
  let retriedAt = 0;

  function set(news: Partial<LinkState>) {
    const wasAttached = state.isAttached;
    state = { ...state, ...news };
    if (wasAttached && !state.isAttached) onLoss();
    for (const watcher of watchers) watcher();
  }

  function awaitAttach(pause = FIRST_PAUSE_MS, wait = pause) {
    clearTimeout(timer);
    timer = setTimeout(() => {
      // On a slow network a new client would only begin again with what this one is about to end.
      const patience = DiscussionClient.patienceLeft();
      if (patience > 0) {
        set({ isIssueWithConnection: false });
        return awaitAttach(pause, patience);
      }
      set({ isIssueWithConnection: true });
      onIssue();
      if (isReachable) makeClient();
      awaitAttach(Math.min(2 * pause, LONGEST_PAUSE_MS));
    }, wait);
  }

  function dropClient() {
    turn += 1;
    madeWith = undefined;
    DiscussionClient.destroy();
  }

  async function makeClient() {
    dropClient();
    const [ownTurn, epoch] = [turn, currentEpoch()];
    const isCurrent = () => ownTurn === turn && epoch === currentEpoch();
    set({ connectionStatus: CONNECTING, isAttached: false });
    if (!(await hasUsableToken(store, '/discussions/sessions')) || !isCurrent()) return;
    const now = store.getState();
    madeWith = { accessToken: getAccessToken(now) ?? '', fcmToken: selectFcmToken(now) };
    await DiscussionClient.initClient({
      ...madeWith,
      config,
      publicAvatar: selectAvatar(now) ?? undefined,
      firstName: selectFirstName(now),
      lastName: selectLastName(now),
      login: selectLogin(now) ?? '',
      callbacks: heardWhile(isCurrent, [ofConnection, reports]),
    }).catch((failure) => log.warn('discussions', 'initClient', failure));
  }

  function restart() {
    awaitAttach();
    makeClient();
  }

  const isTokenRenewed = () => madeWith?.accessToken !== getAccessToken(store.getState());

  function lose(connectionStatus: LinkState['connectionStatus']) {
    if (state.isAttached) awaitAttach();
    set({ connectionStatus, isAttached: false });
  }

  /** A connection that stood is tried again at once; any other waits for the timer. */
  function recover() {
    lose(CONNECTING);
    const isDue = hadStood && isReachable && Date.now() - retriedAt >= QUIET_AFTER_RETRY_MS;
    hadStood = false;
    if (!isDue) return;
    retriedAt = Date.now();
    if (isTokenRenewed()) return makeClient();
    DiscussionClient.reset();
    DiscussionClient.connect();
  }

  const ofConnection: ClientCallbacks = {
    onSessionStart: () => set({ connectionStatus: CONNECTED }),
    onConnectionStatus_Attached() {
      hadStood = true;
      set({ connectionStatus: CONNECTED, isIssueWithConnection: false, isAttached: true });
    },
    onGetDiscussions() {
      // The rooms are entered only with their list: without it nothing would ever arrive.
      if (state.isAttached) clearTimeout(timer);
      // The upload service was asked before the list, and has answered by now.
      set({ uploadMaxFileSize: DiscussionClient.getUploadMaxFileSize() });
    },
    onConnectionStatus_Failed: () => lose(ERROR),
    onConnectionStatus_Timeout: () => lose(ERROR),
    onConnectionStatus_Disconnected: recover,
    onConnectionStatus_DisconnectedGracefully: recover,
  };

  const isWanted = () => state.connectionStatus !== DISCONNECTED;

  function stop() {
    clearTimeout(timer);
    dropClient();
    hadStood = false;
    set(OFF);
  }

  function init() {
    if (!isWanted() && selectCanConnect(store.getState())) restart();
  }

  return {
    init,
    stop,
    /** The next user of this phone must not be shown the last one's messages. */
    signOut() {
      DiscussionClient.disablePushOnThisDevice();
      stop();
    },
    reconnect() {
      stop();
      init();
      // The account's own request may be what failed.
      if (!isWanted()) store.dispatch(accountActions.getMe());
    },
    getState: () => state,
    /** Without a network the client would take a message, and lose it. */
    canSend: () => state.isAttached && isReachable,
    watch(watcher: () => void) {
      watchers.add(watcher);
      return () => void watchers.delete(watcher);
    },
    /** A client keeps the tokens that it was made with. */
    checkTokens() {
      const now = store.getState();
      if (!madeWith || !selectCanConnect(now)) return;
      const fcmToken = selectFcmToken(now);
      const hasNewPushToken = fcmToken !== null && fcmToken !== madeWith.fcmToken;
      if (hasNewPushToken || (!state.isAttached && isReachable && isTokenRenewed())) restart();
    },
    /** After a loss even an attached client is replaced: it would wait long before it tried again. */
    setReachable(isNow: boolean) {
      const isBack = isNow && !isReachable;
      isReachable = isNow;
      if (isBack && isWanted()) restart();
    },
    backInFront(absence: number) {
      const longest = state.isAttached ? LONG_ABSENCE_MS : DiscussionClient.patienceLeft();
      if (isWanted() && isReachable && absence > longest) restart();
    },
  };
}

/** One set of callbacks that tells all the listeners in turn, for as long as `isCurrent` holds. */
function heardWhile(isCurrent: () => boolean, listeners: ClientCallbacks[]): ClientCallbacks {
  const names = listeners.flatMap(Object.keys) as (keyof ClientCallbacks)[];
  const tell =
    (name: keyof ClientCallbacks) =>
    (...report: never[]) => {
      for (const listener of listeners) {
        if (isCurrent()) (listener[name] as (...report: never[]) => void)?.(...report);
      }
    };
  return Object.fromEntries(names.map((name) => [name, tell(name)]));
}

export type Link = ReturnType<typeof createLink>;
