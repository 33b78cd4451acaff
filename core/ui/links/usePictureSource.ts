import { Image } from 'expo-image';
import { useMemo } from 'react';
import { appUserAgent, bearer } from '../../api/appRequestHeaders';
import { NativeConfig } from '../../config/nativeConfig';
import { removeContactPictures } from '../../device/contacts';
import { useReadableAddress } from '../../device/files/pickedCopies';
import { getAccessToken } from '../../session/auth';
import { closeWithSession } from '../../session/sessionClosers';
import { useAppSelector } from '../../store/hooks';
import { getAbsoluteUrl } from './absoluteUrl';
import { needsToken } from './accessToken';

// The cache goes by address, and would show the next user what only this one may see.
closeWithSession(() => {
  Promise.allSettled([Image.clearMemoryCache(), Image.clearDiskCache()]);
  removeContactPictures();
});

type Address = string | null | undefined;

/** The headers of a request for a picture: the same object until the address or the token changes. */
export function useHeadersToken(address: Address, base = NativeConfig.BASIC_URL) {
  const isPrivate = needsToken(address, base);
  const token = useAppSelector((state) => (isPrivate ? getAccessToken(state) : null));
  return useMemo(() => ({ ...appUserAgent(), ...bearer(token) }), [token]);
}

/** The `source` of a picture at any address: relative, private, on another host, or picked. */
export function usePictureSource(address: Address) {
  const uri = useReadableAddress(address ? getAbsoluteUrl(address) : undefined);
  const headers = useHeadersToken(uri);
  return useMemo(() => {
    if (!uri) return undefined;
    // With headers, even none, a browser needs the other host's consent to show its picture.
    return Object.keys(headers).length > 0 ? { uri, headers } : { uri };
  }, [uri, headers]);
}
