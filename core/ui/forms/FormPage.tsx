import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { useHeaderOffset } from '../headers/useHeaderOffset';

type Props = {
  children: ReactNode;
  /** Buttons react while the keyboard is open; else the first press only closes it. */
  keepsTaps?: boolean;
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/** A page under a header that scrolls and stays clear of the keyboard. */
export function FormPage({
  children,
  keepsTaps = false,
  color = COLOR_WHITE_DEFAULT,
  style,
}: Props) {
  const offset = useHeaderOffset();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={offset}
      style={[styles.page, { backgroundColor: color }]}
    >
      <ScrollView
        keyboardShouldPersistTaps={keepsTaps ? 'handled' : 'never'}
        contentContainerStyle={style}
      >
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
