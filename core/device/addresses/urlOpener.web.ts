const OPENED = /^(https?|mailto|tel|sms):/i;

export const canOpenUrl = async (address: string): Promise<boolean> => OPENED.test(address);

export async function openUrl(address: string): Promise<unknown> {
  if (!OPENED.test(address)) throw new Error('no app for this address');
  return window.open(address, '_blank', 'noopener');
}

/** A page can't open the browser's settings; it can ask for its one permission. */
export async function openAppSettings(): Promise<void> {
  if ((await Notification.requestPermission()) === 'denied') throw new Error('no-permission');
}
