import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import {
  disconnect,
  dropConnection,
  initMqtt,
  type LiveEvent,
  type LossReport,
} from '../api/liveUpdates';
import { useConfigContext } from '../config/ConfigProvider';
import { getNotifications } from '../orgs/summary';
import { closeWithSession } from '../session/sessionClosers';
import { useAppSelector, useAppStore } from '../store/hooks';
import { outboxEmptied } from '../store/outbox';
import { tellReturn, useNetworkStatus } from '../store/reachability';
import { manage, mqttError, mqttSuccess } from './liveEvents';

/** Before each attempt. A random part is added: a broker that restarts has lost everybody at once. */
const PAUSES_MS = [200, 5_000, 15_000];
const LAST_PAUSE_MS = 60_000;
/** A broker that accepts and hangs up must not keep the phone busy. */
const SHORT_LIFE_MS = 10_000;
/** A first connection that takes longer may have missed what came after the screens had loaded. */
const SHORT_GAP_MS = 4_000;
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
 * Keeps one live connection for as long as someone is signed in. Once the network or this connection
 * is back after a gap, the outbox goes first, and then whatever is open catches up.
 */
export function useMqttMessaging() {
  const store = useAppStore();
  const { PUSH_BASIC_URL, PUSH_PORT } = useConfigContext().config.env;
  const login = useAppSelector((state) => state.auth.login);
  const isConnected = useAppSelector((state) => state.auth.isConnected);
  const { isInternetReachable } = useNetworkStatus();
  /** Since when nobody tells of events; 0 after a loss. */
  const deafSince = useRef(Date.now());

  useEffect(() => closeWithSession(disconnect), []);

  useEffect(() => {
    if (!isInternetReachable) {
      // It may be dead without knowing it.
      dropConnection();
      deafSince.current = 0;
      return;
    }
    const catchUp = async () => {
      await outboxEmptied(store, PATIENCE_MS);
      tellReturn();
    };
    const hasReturned = deafSince.current === 0;
    const person = isConnected ? login : null;
    const impatience = hasReturned ? setTimeout(catchUp, person ? PATIENCE_MS : 0) : undefined;
    const stopWaiting = () => clearTimeout(impatience);
    if (!hasReturned || !person) deafSince.current = Date.now();
    if (!isConnected) disconnect();
    if (!person) return stopWaiting;

    let stoodAt = 0;
    /** When the app came back to the front: the screens have loaded by themselves then. */
    let returnedAt = 0;
    const callbacks = {
      onEvent(event: LiveEvent) {
        const action = manage(event);
        if (action) store.dispatch(action as Parameters<typeof store.dispatch>[0]);
      },
      onLoss(report: LossReport) {
        store.dispatch(mqttError(report));
        deafSince.current = Date.now() - returnedAt < SHORT_GAP_MS ? returnedAt : 0;
        if (Date.now() - stoodAt > SHORT_LIFE_MS) attempts.startOver();
      },
      onConnection() {
        const isShort = Date.now() - deafSince.current < SHORT_GAP_MS;
        const isFirst = stoodAt === 0;
        stoodAt = Date.now();
        deafSince.current = stoodAt;
        store.dispatch(mqttSuccess());
        if (!isFirst || !isShort) store.dispatch(getNotifications());
        if (isShort) return;
        stopWaiting();
        catchUp();
      },
    };
    const start = () => initMqtt(person, { PUSH_BASIC_URL, PUSH_PORT }, callbacks);
    const attempts = createAttempts(start);
    start();
    attempts.goOn();
    const foreground = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      returnedAt = Date.now();
      if (deafSince.current === 0) deafSince.current = returnedAt;
      start();
    });
    return () => {
      stopWaiting();
      attempts.stop();
      foreground.remove();
    };
  }, [store, PUSH_BASIC_URL, PUSH_PORT, login, isConnected, isInternetReachable]);
}
