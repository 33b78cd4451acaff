import { NativeConfig } from '../../config/nativeConfig';

/**
 * The platform names its own pictures and pages without its address. The slash ends the host: a text
 * like "@example.org" mustn't make another one of it.
 */
export function getAbsoluteUrl(address: string, base = NativeConfig.BASIC_URL): string {
  if (/^[a-z][a-z\d+.-]*:/i.test(address)) return address;
  return address.startsWith('/') ? `${base}${address}` : `${base}/${address}`;
}
