import type { ViewInstance, ViewStyle } from 'react-native';

/** On a phone the system keeps the focus inside the screen in front. */
export function holdFocus(_frame: ViewInstance | null): () => void {
  return () => {};
}

/** What a view is given while its content is out of sight: nobody gets into it. */
export const outOfReach = (isHidden: boolean) => ({ 'aria-hidden': isHidden });

/** A phone takes the screens of hidden tabs away by itself. */
export const hiddenScene: ViewStyle | undefined = undefined;
/** What a view is given whose presses leave the focus in the field beside it. A phone does so anyway. */
export const keepsFocus = {};
