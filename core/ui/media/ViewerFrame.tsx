import type { ReactNode } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { baseStyles, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { controlLabel } from '../buttons/controlLabel';
import { Touchable } from '../buttons/Touchable';
import { useDialogFrame } from '../dialogs/useDialogFrame';
import { useSpokenLine } from '../hooks/useSpokenLine';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { useClosing } from '../routes/useClosing';

type Props = { counter?: string; children: ReactNode };

/** The black screen of photos and videos. Its controls stay readable over a white picture. */
export function ViewerFrame({ counter, children }: Props) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const frame = useDialogFrame(() => close());
  const spoken = useSpokenLine(counter, { isValue: true });
  return (
    <SafeAreaView style={styles.screen}>
      <StatusBar barStyle="light-content" />
      <View {...frame} style={[baseStyles.flex1, styles.frame]}>
        {children}
        {!!counter && (
          <View style={[styles.control, styles.counter]}>
            <KvText {...spoken} style={styles.text}>
              {counter}
            </KvText>
          </View>
        )}
        <Touchable
          aria-label={controlLabel(t, 'close')}
          hitSlop={10}
          onPress={() => close()}
          style={[styles.control, styles.close]}
        >
          <KvIcon name="close" size={17} color={COLOR_WHITE_DEFAULT} />
        </Touchable>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  frame: { justifyContent: 'center', outlineWidth: 0 },
  control: {
    position: 'absolute',
    top: 5,
    height: 47,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 24,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  counter: { left: 5, pointerEvents: 'none' },
  close: { right: 5 },
  text: { color: COLOR_WHITE_DEFAULT },
});
