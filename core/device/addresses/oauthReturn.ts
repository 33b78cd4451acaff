/** Where the identity provider's page leads back to: the phone opens the app for this address. */
export function returnAddress(registered: string): string {
  return registered;
}
