import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { NativeConfig } from '../config/nativeConfig';
import { answersTest, type Connection, watchConnection } from '../device/connection';
import { patch } from '../tables/entityTable';
import { useAppDispatch } from './hooks';
import { offlineActions } from './outbox';

/** `isInternetReachable` is null until the platform has been tested. */
export type NetworkState = Connection & { isInternetReachable: boolean | null };

type Listener = (state: NetworkState) => void;

const NEXT_TEST_MS = { whileReachable: 60_000, whileUnreachable: 5_000 };
const TEST_TIME_OUT_MS = 10_000;

/** Finds out by itself whether the platform can be reached, whatever the phone thinks of its network. */
export class NetworkManager {
  private static instance: NetworkManager | undefined;

  static getInstance(): NetworkManager {
    NetworkManager.instance ??= new NetworkManager();
    return NetworkManager.instance;
  }

  private listeners = new Set<Listener>();
  private nextTest: ReturnType<typeof setTimeout> | undefined;
  private lastTest = 0;

  /** The latest state; another object after every change. */
  state: NetworkState = {
    isConnected: null,
    type: 'unknown',
    isInternetReachable: null,
    details: null,
  };

  private constructor() {
    watchConnection((connection) => {
      if (this.change(connection)) this.test();
    });
    this.test();
  }

  startListening(listener: Listener) {
    this.listeners.add(listener);
  }

  stopListening(listener: Listener) {
    this.listeners.delete(listener);
  }

  async getCurrentState(): Promise<NetworkState> {
    return this.state;
  }

  private change(news: Partial<NetworkState>): boolean {
    const state = patch(this.state, news);
    if (state === this.state) return false;
    this.state = state;
    for (const listener of this.listeners) listener(state);
    return true;
  }

  async test(): Promise<boolean> {
    clearTimeout(this.nextTest);
    this.lastTest += 1;
    const test = this.lastTest;
    const isInternetReachable = await answersTest(NativeConfig.REACHABILITY_URL, TEST_TIME_OUT_MS);
    if (test !== this.lastTest) return isInternetReachable;
    const { whileReachable, whileUnreachable } = NEXT_TEST_MS;
    const pause = isInternetReachable ? whileReachable : whileUnreachable;
    this.nextTest = setTimeout(() => this.test(), pause);
    this.change({ isInternetReachable });
    return isInternetReachable;
  }
}

function subscribe(onChange: () => void) {
  const manager = NetworkManager.getInstance();
  manager.startListening(onChange);
  return () => manager.stopListening(onChange);
}

/** The network as screens see it: what hasn't been tested yet counts as reachable. */
export function useNetworkStatus() {
  const state = useSyncExternalStore(subscribe, () => NetworkManager.getInstance().state);
  return {
    ...state,
    isConnected: state.isConnected ?? false,
    isInternetReachable: state.isInternetReachable ?? true,
  };
}

const returns = new Set<() => void>();

/** The network or the live updates are back: whatever is open catches up on what it may have missed. */
export function tellReturn() {
  for (const catchUp of returns) catchUp();
}

/** After a lost exchange: whether the platform can be reached at all. */
export const testPlatform = () => NetworkManager.getInstance().test();

/** Makes up for a lost answer: at once, or when the platform can be reached again. */
export async function catchUpAfterLoss() {
  if (await testPlatform()) tellReturn();
}

/** Runs when the network or the live updates are back after a gap, and the outbox has gone first. */
export function useNetworkReturn(onReturn: () => void) {
  const catchUp = useEffectEvent(onReturn);
  useEffect(() => {
    const listener = () => catchUp();
    returns.add(listener);
    return () => void returns.delete(listener);
  }, []);
}

/** Tells the outbox when the platform is lost, and when it is back after that. */
export function useReachabilityOffline() {
  const dispatch = useAppDispatch();
  const { isInternetReachable } = useNetworkStatus();
  const wasLost = useRef(false);
  useEffect(() => {
    if (isInternetReachable && !wasLost.current) return;
    wasLost.current = true;
    dispatch(offlineActions.changeOnlineStatus(isInternetReachable));
  }, [isInternetReachable, dispatch]);
}
