import { appUserAgent, bearer } from '../../api/appRequestHeaders';
import { NativeConfig } from '../../config/nativeConfig';
import { isInternalUrl } from './platformLinks';

type Address = string | null | undefined;

/** The token goes to the platform's own files, except the public ones, and nowhere else. */
export function needsToken(address: Address, base = NativeConfig.BASIC_URL): boolean {
  return !!address && isInternalUrl(address, base) && !address.startsWith(`${base}/file/public`);
}

export function fileHeaders(address: Address, token: Address, base = NativeConfig.BASIC_URL) {
  return { ...appUserAgent(), ...bearer(needsToken(address, base) ? token : null) };
}

/** For what loads without headers: the token goes in the address, by the same rule. */
export function withAuthToken(address: string, token: Address, base = NativeConfig.BASIC_URL) {
  if (!token || !needsToken(address, base)) return address;
  return address.replace(
    /^[^#]*/,
    (page) => `${page}${page.includes('?') ? '&' : '?'}auth_token=${encodeURIComponent(token)}`,
  );
}
