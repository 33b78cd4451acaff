import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { type Gap, tellGapEnd } from '../api/gaps';
import {
  disconnect,
  dropConnection,
  initMqtt,
  type LiveEvent,
  type LossReport,
} from '../api/liveUpdates';
import { useConfigContext } from '../config/ConfigProvider';
import { getNews, getSummary, NEWS } from '../orgs/summary';
import { accountActions } from '../session/account';
import { closeWithSession } from '../session/sessionClosers';
import { useAppSelector, useAppStore } from '../store/hooks';
import { outboxEmptied } from '../store/outbox';
import { useNetworkStatus } from '../store/reachability';
import { manage, mqttError, mqttSuccess } from './liveEvents';

/** Before each attempt. A random part is added: a broker that restarts has lost everybody at once. */
const PAUSES_MS = [200, 5_000, 15_000];
const LAST_PAUSE_MS = 60_000;
/** A broker that accepts and hangs up must not keep the phone busy. */
const SHORT_LIFE_MS = 10_000;
/** What is open waits no longer for the live connection, nor for the outbox. */
const PATIENCE_MS = 5_000;

/** Calls `start` again and again, later each time. */
function createAttempts(start: () => void) {
  let made = 0;
  let next: ReturnType<typeof setTimeout>;
  const goOn = () => {
    const pause = (PAUSES_MS[made] ?? LAST_PAUSE_MS) * (1 + Math.random() / 2);
    made += 1;
    clearTimeout(next);
    next = setTimeout(() => {
      start();
      goOn();
    }, pause);
  };
  return {
    goOn,
    startOver() {
      made = 0;
      goOn();
    },
    stop: () => clearTimeout(next),
  };
}

/**
 * Keeps one live connection for as long as someone is signed in. Once it stands, or the network is
 * back, the outbox goes first, and then whatever is open catches up on what may have been missed.
 */
export function useMqttMessaging() {
  const store = useAppStore();
  const { PUSH_BASIC_URL, PUSH_PORT } = useConfigContext().config.env;
  const login = useAppSelector((state) => state.auth.login);
  const isConnected = useAppSelector((state) => state.auth.isConnected);
  const { isInternetReachable } = useNetworkStatus();
  /** What has gone wrong since everything was loaded: at the start, on return to the app, after a gap. */
  const gap = useRef<Gap>(undefined);

  useEffect(() => closeWithSession(disconnect), []);

  useEffect(() => {
    if (!isInternetReachable) {
      // It may be dead without knowing it.
      dropConnection();
      gap.current = 'network';
      return;
    }
    const catchUp = async () => {
      clearTimeout(impatience);
      const ended = gap.current ?? 'live';
      gap.current = undefined;
      await outboxEmptied(store, PATIENCE_MS);
      tellGapEnd(ended);
    };
    const person = isConnected ? login : null;
    const impatience =
      gap.current === 'network' ? setTimeout(catchUp, person ? PATIENCE_MS : 0) : undefined;
    const stopWaiting = () => clearTimeout(impatience);
    if (!isConnected) disconnect();
    if (!person) return stopWaiting;

    let stoodAt = 0;
    const callbacks = {
      onEvent(event: LiveEvent) {
        const action = manage(event);
        if (action) store.dispatch(action as Parameters<typeof store.dispatch>[0]);
      },
      onLoss(report: LossReport) {
        store.dispatch(mqttError(report));
        gap.current ??= 'live';
        if (Date.now() - stoodAt > SHORT_LIFE_MS) attempts.startOver();
      },
      onConnection() {
        stoodAt = Date.now();
        store.dispatch(mqttSuccess());
        store.dispatch(accountActions.getFlags());
        if (gap.current === 'live') store.dispatch(getSummary());
        // The home asks for this count when the rest of it is there.
        else if (store.getState().loads[NEWS]) store.dispatch(getNews());
        catchUp();
      },
    };
    const start = () => initMqtt(person, { PUSH_BASIC_URL, PUSH_PORT }, callbacks);
    const attempts = createAttempts(start);
    start();
    attempts.goOn();
    const foreground = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      if (gap.current === 'live') gap.current = undefined;
      start();
    });
    return () => {
      stopWaiting();
      attempts.stop();
      foreground.remove();
    };
  }, [store, PUSH_BASIC_URL, PUSH_PORT, login, isConnected, isInternetReachable]);
}
