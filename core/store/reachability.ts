import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { type Gap, onGapEnd } from '../api/gaps';
import { NetworkManager } from '../api/networkManager';
import { useAppDispatch } from './hooks';
import { offlineActions } from './outbox';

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

/** Runs when what is open may have missed something. */
export function useGapEnd(onEnd: (gap: Gap) => void) {
  const catchUp = useEffectEvent(onEnd);
  useEffect(() => onGapEnd((gap) => catchUp(gap)), []);
}

/** Runs whenever the network is back or the live connection stands, also at the start; the outbox goes first. */
export function useWhenConnected(onConnected: () => void) {
  useGapEnd((gap) => {
    if (gap !== 'press') onConnected();
  });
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
