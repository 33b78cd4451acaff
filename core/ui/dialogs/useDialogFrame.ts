import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { listenToBackRequests } from '../../device/views/backRequests';
import { holdFocus } from '../../device/views/keyboardFocus';

/**
 * What the outermost view of a dialog or sheet needs: screen readers and the Tab key stay inside,
 * and Android's back button, Escape and the screen readers' own gesture call `onBack`.
 */
export function useDialogFrame(onBack: () => void) {
  const ref = useRef<ViewInstance>(null);
  const isFocused = useIsFocused();
  const goBack = useEffectEvent(onBack);

  useEffect(() => (isFocused ? listenToBackRequests(() => goBack()) : undefined), [isFocused]);
  useEffect(() => holdFocus(ref.current), []);

  return {
    ref,
    role: 'dialog',
    'aria-modal': true,
    // What iOS reads in its place.
    accessibilityViewIsModal: true,
    tabIndex: -1,
    onAccessibilityEscape: onBack,
  } as const;
}
