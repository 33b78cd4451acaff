import { openBrowserAsync, WebBrowserPresentationStyle } from 'expo-web-browser';

/** Shows a page in the phone's own browser over the app. Its address may still be on its way. */
export async function openInAppBrowser(address: string | Promise<string>): Promise<void> {
  await openBrowserAsync(await address, {
    enableBarCollapsing: true,
    dismissButtonStyle: 'done',
    presentationStyle: WebBrowserPresentationStyle.FULL_SCREEN,
    showInRecents: true,
  });
}
