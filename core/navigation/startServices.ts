import { useEffect, useRef } from 'react';
import { pruneOldDialogs } from '../chat/pruning';
import { NativeConfig } from '../config/nativeConfig';
import { getOpeningUrl, onUrl } from '../device/addresses/deepLinks';
import { recordError, setCrashReportUser } from '../device/crashReports';
import { purgatoryActions, selectIsAdmissionDue } from '../session/purgatory';
import { pruneOldPosts } from '../spheres/posts/pruning';
import { useAppDispatch, useAppSelector, useAppStore } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import type { AppStore } from '../store/store';
import { appActions, isStoreHydrated } from '../tables/appli';

/** Names the signed-in user in crash reports. */
export function useAppMonitoring() {
  const isConnected = useAppSelector((state) => state.auth.isConnected);
  const login = useAppSelector((state) => state.auth.login);
  useEffect(() => {
    if (!isConnected) setCrashReportUser(null);
    else if (login) setCrashReportUser(login);
  }, [isConnected, login]);
}

function askAdmission({ dispatch, getState }: AppStore) {
  if (selectIsAdmissionDue(getState())) dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());
}

/** Asks again where to let a signed-in user in, when the answer to that was lost. */
export function useAdmission() {
  const store = useAppStore();
  const isHydrated = useAppSelector(isStoreHydrated);
  useEffect(() => {
    if (isHydrated) askAdmission(store);
  }, [store, isHydrated]);
  useWhenConnected(() => askAdmission(store));
}

/** Keeps the saved store small: once, when it has been restored. */
export function usePruning() {
  const dispatch = useAppDispatch();
  const isHydrated = useAppSelector(isStoreHydrated);
  useEffect(() => {
    if (!isHydrated) return;
    dispatch(pruneOldPosts());
    dispatch(pruneOldDialogs());
  }, [dispatch, isHydrated]);
}

/** The identity provider's answer comes back as an address too, and carries its code. */
const isSignInAnswer = (url: string) =>
  NativeConfig.OAUTH2_REDIRECT_URI !== '' && url.startsWith(NativeConfig.OAUTH2_REDIRECT_URI);

/** Keeps the address that opened the app until a screen follows it. */
export function useDeepLinking() {
  const dispatch = useAppDispatch();
  const isHydrated = useAppSelector(isStoreHydrated);
  // What arrives before the store is restored must not be lost to the link that was stored.
  const early = useRef<string | null>(null);
  const isHydratedNow = useRef(isHydrated);

  useEffect(() => {
    const register = (url: string | null) => {
      if (!url || isSignInAnswer(url)) return;
      if (isHydratedNow.current) dispatch(appActions.deeplinkRegistered({ url }));
      else early.current = url;
    };
    getOpeningUrl().then(register, (failure) => {
      recordError('deep linking error', failure, { key: 'deep linking error' });
    });
    return onUrl(register);
  }, [dispatch]);

  useEffect(() => {
    isHydratedNow.current = isHydrated;
    if (!isHydrated || !early.current) return;
    dispatch(appActions.deeplinkRegistered({ url: early.current }));
    early.current = null;
  }, [dispatch, isHydrated]);
}
