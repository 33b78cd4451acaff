import { NativeConfig } from '../../config/nativeConfig';

/** The platform names its own pictures and pages without its address. */
export function getAbsoluteUrl(address: string, base = NativeConfig.BASIC_URL): string {
  return /^[a-z][a-z\d+.-]*:/i.test(address) ? address : `${base}${address}`;
}
