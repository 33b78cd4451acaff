/*
 * Builds the headers that identify the application and, when there is a token, the user.
 */
import { NativeConfig } from '../config/nativeConfig';
import { userAgentHeader } from '../device/application';

export const appUserAgent = () => userAgentHeader('Kelvaro Mobile');

/** What every request to the platform carries: which application asks. */
export function appRequestHeaders(accessToken?: string | null): Record<string, string> {
  const { CLIENT_ID, CLIENT_TOKEN } = NativeConfig;
  // Later entries win over earlier ones of the same name, and the bearer comes last.
  return {
    'content-type': 'application/json',
    'X-Application': btoa(`${CLIENT_ID}:::${CLIENT_TOKEN}`),
    ...appUserAgent(),
    ...bearer(accessToken),
  };
}

export function bearer(accessToken?: string | null): Record<string, string> {
  // A null, undefined or empty token gives no header at all, rather than a "Bearer" without a
  // value.
  return accessToken ? { Authorization: `Bearer ${accessToken}` } : {};
}
