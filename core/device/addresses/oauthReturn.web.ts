import { maybeCompleteAuthSession } from 'expo-web-browser';

/** A page that was loaded anew can't go on with its sign-in, whose traces hold the provider's code. */
function forgetInterruptedSignIn() {
  for (const key of Object.keys(localStorage)) {
    if (key.startsWith('ExpoWebBrowser')) localStorage.removeItem(key);
  }
}

if (typeof window !== 'undefined') {
  // The provider's window comes back to this very page, which then hands its answer to the first one.
  if (window.opener) maybeCompleteAuthSession();
  else forgetInterruptedSignIn();
}

/** A browser opens no address of the app's own: the provider leads back to the page. */
export function returnAddress(_registered: string): string {
  return `${window.location.origin}/`;
}
