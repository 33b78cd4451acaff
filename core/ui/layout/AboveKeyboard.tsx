import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, type KeyboardEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { os } from '../../device/application';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';

/** iOS tells beforehand, and the page moves with the keyboard; Android tells afterwards. */
const [SHOWN, HIDDEN] =
  os === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

function useKeyboardHeight() {
  const [height, setHeight] = useState(() => Keyboard.metrics?.()?.height ?? 0);
  useEffect(() => {
    const follow = (event: KeyboardEvent, next: number) => {
      if (event) Keyboard.scheduleLayoutAnimation(event);
      setHeight(next);
    };
    const shown = Keyboard.addListener(SHOWN, (event) =>
      follow(event, event.endCoordinates.height),
    );
    const hidden = Keyboard.addListener(HIDDEN, (event) => follow(event, 0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return height;
}

/**
 * What Android's keyboard covers of a list that ends so far above the window's edge. On iOS a list
 * makes room by itself, with `automaticallyAdjustKeyboardInsets`.
 */
export function useKeyboardOverlap(below: number) {
  const keyboard = useKeyboardHeight();
  const { bottom } = useSafeAreaInsets();
  return os === 'android' && keyboard > 0 ? Math.max(0, keyboard + bottom - below) : 0;
}

type Props = { color?: string; children: ReactNode };

/**
 * A page that reaches down to the window's edge, with a composer at its foot: it ends where the
 * keyboard or the system's bar begins. No window shrinks for the keyboard by itself.
 */
export function AboveKeyboard({ color = COLOR_WHITE_DEFAULT, children }: Props) {
  const keyboard = useKeyboardHeight();
  const { bottom, left, right } = useSafeAreaInsets();
  // Android measures its keyboard from the system's bar, iOS from the window's edge.
  const paddingBottom = os === 'android' ? keyboard + bottom : Math.max(keyboard, bottom);
  const clear = { paddingBottom, paddingLeft: left, paddingRight: right };
  return <View style={[styles.page, clear, { backgroundColor: color }]}>{children}</View>;
}

const styles = StyleSheet.create({ page: { flex: 1 } });
