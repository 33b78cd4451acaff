/*
 * Creates the chat service once, connects it to the app's surroundings, and offers its operations
 * and the state of its link through a context. The link hears of network reachability, store
 * changes, the end of the session and returns to the foreground. Nothing here opens the connection
 * by itself: that takes `useDiscussionsStart`, which calls `init` when the feature is on and the
 * link may connect.
 */
import { useNavigation } from '@react-navigation/native';
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { AppState } from 'react-native';
import { Feature } from '../config/appConfig';
import { useConfigContext } from '../config/ConfigProvider';
import { closeWithSession } from '../session/sessionClosers';
import { useAppSelector, useAppStore } from '../store/hooks';
import { useNetworkStatus } from '../store/reachability';
import { usePlace } from '../ui/routes/usePlace';
import { createDiscussionsService, type DiscussionsService } from './connection/discussionsService';
import { type Link, type LinkState, selectCanConnect } from './connection/link';
import { openChat } from './openChat';

export type DiscussionsContextValue = DiscussionsService['operations'] & LinkState;

const DiscussionsContext = createContext<DiscussionsContextValue | undefined>(undefined);

/** Owns the chat's connection. It stands around all routes and lives as long as the app. */
export function DiscussionsProvider({ children }: { children: ReactNode }) {
  const store = useAppStore();
  const { config } = useConfigContext();
  const navigation = useNavigation();
  const markPlace = usePlace();
  // The initializer runs on the first render only, so the service keeps the config and navigation
  // it got then. Creating it in the render body would make a new link each time.
  const [{ link, operations }] = useState(() =>
    createDiscussionsService({
      store,
      config,
      markPlace,
      openChat: (discussionId) => openChat(navigation, { discussionId }),
    }),
  );
  // Renders again whenever the link reports a new state, which also reaches all users of the
  // context.
  const state = useSyncExternalStore(link.watch, link.getState);
  const { isInternetReachable } = useNetworkStatus();

  useEffect(() => link.setReachable(isInternetReachable), [link, isInternetReachable]);
  useEffect(() => {
    // `link.stop` is merely collected here and not called. As the last entry it runs after the
    // listeners are gone, so none of them can reach a stopped link.
    const stops = [
      store.subscribe(link.checkTokens),
      closeWithSession(link.signOut),
      followAppState(link),
      link.stop,
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [link, store]);

  return <DiscussionsContext value={{ ...operations, ...state }}>{children}</DiscussionsContext>;
}

function followAppState(link: Link) {
  // Set while the app is in the background, undefined otherwise.
  let leftAt: number | undefined;
  const subscription = AppState.addEventListener('change', (appState) => {
    // Keeps the first moment if the event comes again, so that the absence isn't measured too
    // short.
    if (appState === 'background') leftAt ??= Date.now();
    if (appState !== 'active' || leftAt === undefined) return;
    // Left at 1,000 ms and active again at 61,000 ms gives 60,000. A switch to 'inactive' and back
    // never sets `leftAt` and so isn't reported.
    link.backInFront(Date.now() - leftAt);
    leftAt = undefined;
  });
  return () => subscription.remove();
}

export function useDiscussionsContext(): DiscussionsContextValue {
  const value = useContext(DiscussionsContext);
  if (!value) throw new Error('DiscussionsContext must be used within an DiscussionsProvider');
  return value;
}

/** For the signed-in stack: asks for the connection as soon as the account has come. */
export function useDiscussionsStart() {
  const { init, connectionStatus } = useDiscussionsContext();
  const isEnabled = useConfigContext().isFeatureEnabled(Feature.DISCUSSIONS);
  const canConnect = useAppSelector(selectCanConnect);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a connection that has ended is asked for again
  useEffect(() => {
    // The status is among the dependencies, so `init` is called again at each change of it while
    // both conditions hold, not only after an end.
    if (isEnabled && canConnect) init();
  }, [init, isEnabled, canConnect, connectionStatus]);
}
