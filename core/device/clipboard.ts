import { setStringAsync } from 'expo-clipboard';

/** Fails where the text could not be put there. */
export async function writeToClipboard(text: string) {
  if (!(await setStringAsync(text))) throw new Error('clipboard refused');
}
