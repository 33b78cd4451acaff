/** What becomes of an address that the in-app web page is to open. */
export type AddressRule =
  | { kind: 'page' }
  /** An Android app's address that names a page for phones without the app. */
  | { kind: 'fallback'; address: string }
  | { kind: 'store' }
  | { kind: 'refused' };

export const isWebPage = (address: string) => /^https?:\/\//i.test(address);

function readFallback(intent: string): string | undefined {
  const piece = intent.split(';').find((part) => part.includes('browser_fallback_url'));
  try {
    const address = decodeURIComponent(piece?.split('=')[1] ?? '');
    return isWebPage(address) ? address : undefined;
  } catch {
    return undefined;
  }
}

/** Pages and posts hand in these addresses: only web pages load, whatever else they name. */
export function ruleAddress(address: string): AddressRule {
  if (isWebPage(address)) return { kind: 'page' };
  if (/^itms-appss?:/i.test(address)) return { kind: 'store' };
  if (!/^intent:/i.test(address)) return { kind: 'refused' };
  const fallback = readFallback(address);
  // The web view answers for itself that it can't show an app's address.
  return fallback ? { kind: 'fallback', address: fallback } : { kind: 'page' };
}
