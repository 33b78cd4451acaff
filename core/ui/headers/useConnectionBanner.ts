import { useState } from 'react';
import { useNetworkStatus } from '../../store/reachability';

/** Which strip hangs under a header: one while the platform is out of reach, one when it is back. */
export function useConnectionBanner() {
  const { isInternetReachable } = useNetworkStatus();
  const [wasReachable, setWasReachable] = useState(true);
  const [banner, setBanner] = useState<'offline' | 'online'>();
  if (isInternetReachable !== wasReachable) {
    setWasReachable(isInternetReachable);
    setBanner(isInternetReachable ? 'online' : 'offline');
  }
  return { banner, close: () => setBanner(undefined) };
}
