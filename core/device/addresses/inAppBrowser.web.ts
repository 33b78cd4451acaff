/** A browser opens a tab only during a press, so the tab comes first and waits for its address. */
export async function openInAppBrowser(address: string | Promise<string>): Promise<void> {
  const tab = window.open('', '_blank');
  try {
    const page = await address;
    if (!tab) throw new Error('cannot-open-link');
    tab.opener = null;
    tab.location.replace(page);
  } catch (failure) {
    tab?.close();
    throw failure;
  }
}
