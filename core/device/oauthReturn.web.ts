import { maybeCompleteAuthSession } from 'expo-web-browser';

// The provider's window comes back to this very page, which then hands its answer to the first one.
if (typeof window !== 'undefined') maybeCompleteAuthSession();

/** A browser opens no address of the app's own: the provider leads back to the page. */
export function returnAddress(_registered: string): string {
  return `${window.location.origin}/`;
}
