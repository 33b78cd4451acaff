import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useNetworkStatus } from '../store/reachability';

const SLIDE_MS = 300;
const SHOWN_MS = 2_700;

/**
 * What a header's connection banner shows: the loss until it is closed or over, then for a moment
 * the return. `slideOffset` moves the second one out from behind the header.
 */
export function useConnectionBanner() {
  const { isInternetReachable } = useNetworkStatus();
  const [showBannerOffline, setShowBannerOffline] = useState(true);
  const [showBannerOnline, setShowBannerOnline] = useState(false);
  const slideOffset = useSharedValue(-50);
  const hadLoss = useRef(false);

  useEffect(() => {
    setShowBannerOffline(!isInternetReachable);
    setShowBannerOnline(isInternetReachable && hadLoss.current);
    if (!isInternetReachable) hadLoss.current = true;
    if (!isInternetReachable || !hadLoss.current) return;

    slideOffset.set(withTiming(0, { duration: SLIDE_MS }));
    const leaving = setTimeout(() => {
      slideOffset.set(withTiming(-30, { duration: SLIDE_MS }));
    }, SHOWN_MS);
    const gone = setTimeout(() => setShowBannerOnline(false), SHOWN_MS + SLIDE_MS);
    return () => {
      clearTimeout(leaving);
      clearTimeout(gone);
    };
  }, [isInternetReachable, slideOffset]);

  return {
    isInternetReachable,
    showBannerOffline,
    showBannerOnline,
    slideOffset,
    handleCloseOffline: () => setShowBannerOffline(false),
    handleCloseOnline: () => setShowBannerOnline(false),
  };
}
