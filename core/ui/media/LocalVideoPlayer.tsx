import { useState } from 'react';
import { useReadableAddress } from '../../device/files/pickedCopies';
import { utilLog } from '../../device/logging';
import { NativePlayer } from '../../device/players/NativePlayer';
import { getAccessToken } from '../../session/auth';
import { useAppStore } from '../../store/hooks';
import { fileHeaders, withAuthToken } from '../links/accessToken';

const log = utilLog('LocalVideoPlayer');

/** Plays a file of the phone, or of the platform. */
export function LocalVideoPlayer({ uri, autoPlay = true }: { uri: string; autoPlay?: boolean }) {
  const store = useAppStore();
  // With each renewed token the video would start again.
  const [token] = useState(() => getAccessToken(store.getState()));
  const address = useReadableAddress(uri);
  if (!address) return null;
  return (
    <NativePlayer
      uri={address}
      headers={fileHeaders(address, token)}
      signedUri={withAuthToken(address, token)}
      autoPlay={autoPlay}
      onError={(reason) => log.error('onError', reason)}
    />
  );
}
