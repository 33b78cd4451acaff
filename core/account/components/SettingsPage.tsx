/*
 * Gives the settings screens their common frame: a scrolling page, a paragraph style and a thin
 * dividing line. A screen passes its content as children and may add a pull-to-refresh control;
 * the rest of the scrolling is fixed here.
 */
import { KeyboardAvoidingView, ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  COLOR_GREY_SEPARATOR,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_M,
} from '../../theme/theme';
import { useHeaderOffset } from '../../ui/headers/useHeaderOffset';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';

/** A white page that scrolls, clear of the keyboard and the notch. */
export function SettingsPage(props: Pick<ScrollViewProps, 'children' | 'refreshControl'>) {
  const offset = useHeaderOffset();
  const { left, right } = useSafeAreaInsets();
  // The props are spread first, so the settings after them win. With taps "handled", a press on a
  // button works at once while the keyboard is up, where the default would spend that first tap on
  // closing it.
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={offset}
      style={[styles.page, { paddingLeft: left, paddingRight: right }]}
    >
      <ScrollView
        {...props}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      />
    </KeyboardAvoidingView>
  );
}

/** A paragraph at the head of a page. */
export function SettingsText({ children }: { children: string }) {
  return <KvText style={styles.text}>{children}</KvText>;
}

export function SettingsLine() {
  return <Separator color={COLOR_GREY_SEPARATOR} size={1} />;
}

/**
 * flexGrow lets content shorter than the screen still fill its height.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  content: { flexGrow: 1, paddingVertical: SPACING_M },
  text: {
    marginHorizontal: SPACING_M,
    marginBottom: SPACING_M,
    fontFamily: FONT_REGULAR,
    lineHeight: 20,
  },
});
