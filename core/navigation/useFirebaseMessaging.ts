import { useEffect, useRef, useState } from 'react';
import { recordError } from '../device/crashReports';
import { utilLog } from '../device/logging';
import { push } from '../device/notifications/push';
import { messagingActions, selectFcmToken, selectIsTokenStale } from '../session/messaging';
import { signOutEnded } from '../session/signOut';
import { useAppSelector, useAppStore } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import type { AppStore } from '../store/store';
import { isStoreHydrated } from '../tables/appli';

const APNS_ATTEMPTS = 3;
const APNS_INTERVAL = 1000;

const log = utilLog('messaging');

/**
 * Registers the phone's token for a signed-in user, or keeps it for the next sign-in. What counts is
 * the store as it is when the token arrives.
 */
async function takeToken(store: AppStore, fcmToken: string, isRetryDue = false) {
  const state = store.getState();
  if (!fcmToken) return;
  const isKnown = fcmToken === selectFcmToken(state);
  if (state.auth.isConnected && (!isKnown || isRetryDue)) {
    await store.dispatch(messagingActions.deviceRegisteredAsync({ fcmToken }));
  } else if (!isKnown) {
    store.dispatch(messagingActions.fcmTokenSet(fcmToken));
  }
}

/**
 * Where the platform hasn't taken note of a sign-out, the phone changes its token: nobody after that
 * user is shown their messages.
 */
async function giveUpStaleToken(store: AppStore) {
  await signOutEnded(store);
  if (!selectIsTokenStale(store.getState())) return;
  await push.giveUpToken();
  store.dispatch(messagingActions.tokenGivenUp());
}

async function hasApnsToken() {
  try {
    return Boolean(await push.getApnsToken());
  } catch (failure) {
    recordError('CHECK_APNS_TOKEN_ERROR', failure, { key: 'CHECK_APNS_TOKEN_ERROR' });
    return false;
  }
}

async function apnsTokenArrived(isCurrent: () => boolean) {
  for (let attempt = 0; attempt < APNS_ATTEMPTS && isCurrent(); attempt += 1) {
    await new Promise((resolve) => setTimeout(resolve, APNS_INTERVAL));
    if (await hasApnsToken()) return true;
  }
  return false;
}

async function askPermission() {
  if (!(await push.isPermitted())) await push.requestPermission();
}

/** Keeps the platform informed where to send this phone's push messages. */
export function useFirebaseMessaging() {
  const store = useAppStore();
  const isHydrated = useAppSelector(isStoreHydrated);
  const fcmToken = useAppSelector(selectFcmToken);
  const isConnected = useAppSelector((state) => state.auth.isConnected);
  const isFirstRun = useRef(true);
  const [networkReturns, setNetworkReturns] = useState(0);
  useWhenConnected(() => {
    if (selectIsTokenStale(store.getState())) setNetworkReturns((count) => count + 1);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new user or stored token asks again, and so does the network's return
  useEffect(() => {
    if (!isHydrated) return;
    let isCurrent = true;
    const isRetryDue = isFirstRun.current && Boolean(store.getState().messaging.error);
    isFirstRun.current = false;

    const run = async () => {
      try {
        await giveUpStaleToken(store);
      } catch (failure) {
        log.info('token not given up', failure);
        return;
      }
      try {
        await askPermission();
      } catch (failure) {
        log.error('permission', failure);
        return;
      }
      if (push.needsApnsToken && !(await apnsTokenArrived(() => isCurrent))) return;
      try {
        const token = await push.getToken();
        if (isCurrent) await takeToken(store, token, isRetryDue);
      } catch (failure) {
        log.error('token', failure);
        recordError('INITIALIZE_FCM_ERROR', failure, { key: 'INITIALIZE_FCM_ERROR' });
      }
    };
    run();
    return () => {
      isCurrent = false;
    };
  }, [store, isHydrated, fcmToken, isConnected, networkReturns]);

  useEffect(() => push.onTokenRenewed((token) => void takeToken(store, token)), [store]);
}
