import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import type { StoredError } from '../../api/errors';
import { isListening } from '../../api/liveUpdates';
import { tryLater } from '../../api/tryLater';
import { utilLog } from '../../device/logging';
import { connectionCheckedAsync } from '../../session/connectionCheck';
import { useAppDispatch } from '../../store/hooks';
import { useGapEnd } from '../../store/reachability';
import { useMount } from './useMount';

type Moments = { onFirstRender?: boolean; onFocus?: boolean; onActiveState?: boolean };

const log = utilLog('hook');

/** A moment of inactivity, as under a system sheet, is no leaving of the app. */
function trackAppState(tracked: AppStateStatus, reported: AppStateStatus) {
  if (reported === 'background') return reported;
  const wasAway = tracked === 'background' || tracked === 'inactive';
  return reported === 'active' && wasAway ? reported : tracked;
}

/**
 * Loads a screen's data at the moments it names. `fetch` is memoised by hand: a new one means that
 * something else is to be loaded, and is run at once with `onActiveState`. What is missed while the
 * app or the network is away, that one makes up for too: at once, or when the screen shows again. If
 * `fetch` returns its dispatch, a failure to catch up is made up for in the same way, some tries long.
 */
export function useApiEffect(
  fetch?: () => unknown,
  { onFirstRender = false, onFocus = false, onActiveState = false }: Moments = {},
  { component = '' }: { component?: string } = {},
) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const dispatch = useAppDispatch();
  const [appState, setAppState] = useState(AppState.currentState as AppStateStatus);
  const isFirstRender = useRef(true);
  const isFirstFocus = useRef(true);
  const hasMissed = useRef(false);
  const [failed, setFailed] = useState<{ tries: number }>();

  const catchUp = async (tries: number) => {
    hasMissed.current = !navigation.isFocused() || AppState.currentState === 'background';
    setFailed(undefined);
    if (hasMissed.current) return;
    const failure = (await fetch?.()) as StoredError | undefined;
    if (failure?.name !== 'NetworkError') return;
    hasMissed.current = true;
    setFailed({ tries });
  };
  const catchUpAgain = useEffectEvent(catchUp);
  useEffect(() => {
    if (!failed) return;
    const timer = tryLater(failed.tries, () => catchUpAgain(failed.tries + 1));
    return () => clearTimeout(timer);
  }, [failed]);

  useMount(() => {
    if (!onFirstRender) return;
    log.info('useApiEffect', 'ON FIRST RENDER', component);
    fetch?.();
  });

  useMount(() => {
    // The first display's own focus event comes before anything that waits.
    const timer = setTimeout(() => {
      isFirstFocus.current = false;
    });
    return () => clearTimeout(timer);
  });

  useEffect(
    () =>
      navigation.addListener('focus', () => {
        if (isFirstFocus.current || !(onFocus || hasMissed.current)) return;
        log.info('useApiEffect', 'ON FOCUS', component);
        catchUpAgain(0);
      }),
    [navigation, onFocus, component],
  );

  useGapEnd((gap) => {
    if (!onActiveState || (gap === 'live' && !isListening(key))) return;
    catchUp(0);
  });

  useEffect(() => {
    if (!onActiveState) return;
    const subscription = AppState.addEventListener('change', (reported) =>
      setAppState((tracked) => trackAppState(tracked, reported)),
    );
    return () => subscription.remove();
  }, [onActiveState]);

  useEffect(() => {
    if (isFirstRender.current) {
      isFirstRender.current = false;
      return;
    }
    if (!onActiveState || appState !== 'active') return;
    if (!navigation.isFocused()) {
      hasMissed.current = true;
      return;
    }
    log.info('useApiEffect', 'ON ACTIVE STATE', component);
    const beforeThunk = fetch ? fetch.name || component : 'useApiEffect';
    dispatch(connectionCheckedAsync({ beforeThunk })).then(() => catchUpAgain(0));
  }, [appState, fetch, component, onActiveState, navigation, dispatch]);
}
