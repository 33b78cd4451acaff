import { NativeConfig } from '../config/nativeConfig';
import { answersTest, type Connection, watchConnection } from '../device/connection';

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
  /** The latest test, until it has ended. */
  private running: Promise<boolean> | undefined;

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
    const state = { ...this.state, ...news };
    if (JSON.stringify(state) === JSON.stringify(this.state)) return false;
    this.state = state;
    for (const listener of this.listeners) listener(state);
    return true;
  }

  async test(): Promise<boolean> {
    clearTimeout(this.nextTest);
    const test = answersTest(NativeConfig.REACHABILITY_URL, TEST_TIME_OUT_MS);
    this.running = test;
    const isInternetReachable = await test;
    if (this.running !== test) return isInternetReachable;
    this.running = undefined;
    const { whileReachable, whileUnreachable } = NEXT_TEST_MS;
    const pause = isInternetReachable ? whileReachable : whileUnreachable;
    this.nextTest = setTimeout(() => this.test(), pause);
    this.change({ isInternetReachable });
    return isInternetReachable;
  }

  /** After a lost exchange: whether the platform can be reached at all. Those lost together ask once. */
  canBeReached(): Promise<boolean> {
    return this.running ?? this.test();
  }
}

export const testPlatform = () => NetworkManager.getInstance().canBeReached();
