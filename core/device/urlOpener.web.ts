/**
 * Opens web, mail, telephone and SMS addresses in a new tab; `openUrl` rejects for others.
 */
const OPENED = /^(https?|mailto|tel|sms):/i;

export const canOpenUrl = async (address: string): Promise<boolean> => OPENED.test(address);

export async function openUrl(address: string): Promise<unknown> {
  if (!OPENED.test(address)) throw new Error('no app for this address');
  // With `noopener` the browser returns null, so the result doesn't tell whether a tab opened.
  return window.open(address, '_blank', 'noopener');
}
