import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { disconnect, initMqtt } from '../api/liveUpdates';
import { useConfigContext } from '../config/ConfigProvider';
import { getNotifications } from '../orgs/summary';
import { closeWithSession } from '../session/sessionClosers';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { manage, mqttError, mqttSuccess } from './liveEvents';

const RETRY_INTERVAL = 60_000;
/** A broker that accepts and hangs up must not keep the phone busy. */
const QUIET_AFTER_RETRY = 10_000;

/** Keeps one live connection for as long as someone is signed in, through tunnels too. */
export function useMqttMessaging() {
  const dispatch = useAppDispatch();
  const { PUSH_BASIC_URL, PUSH_PORT } = useConfigContext().config.env;
  const login = useAppSelector((state) => state.auth.login);
  const isConnected = useAppSelector((state) => state.auth.isConnected);
  const isOnline = useAppSelector(({ offline }) => offline.online);
  const hasStood = useRef(false);
  const retriedAt = useRef(0);

  useEffect(() => closeWithSession(disconnect), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the network's return calls for an attempt
  useEffect(() => {
    if (!isConnected) {
      hasStood.current = false;
      disconnect();
      return;
    }
    if (!login) return;
    const start = (): void =>
      initMqtt(
        login,
        { PUSH_BASIC_URL, PUSH_PORT },
        {
          onEvent: (event) => {
            const action = manage(event);
            if (action) dispatch(action as Parameters<typeof dispatch>[0]);
          },
          onLoss: (report) => {
            dispatch(mqttError(report));
            if (Date.now() - retriedAt.current < QUIET_AFTER_RETRY) return;
            retriedAt.current = Date.now();
            start();
          },
          onConnection: () => {
            dispatch(mqttSuccess());
            // Nobody told of what happened since the last connection.
            if (hasStood.current) dispatch(getNotifications());
            hasStood.current = true;
          },
        },
      );
    start();
    const timer = setInterval(start, RETRY_INTERVAL);
    const foreground = AppState.addEventListener('change', (state) => {
      if (state === 'active') start();
    });
    return () => {
      clearInterval(timer);
      foreground.remove();
    };
  }, [dispatch, PUSH_BASIC_URL, PUSH_PORT, login, isConnected, isOnline]);
}
