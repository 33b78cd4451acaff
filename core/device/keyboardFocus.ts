import type { ViewInstance } from 'react-native';

/** On a phone the system keeps the focus inside the screen in front. */
export function holdFocus(_frame: ViewInstance | null): () => void {
  return () => {};
}
