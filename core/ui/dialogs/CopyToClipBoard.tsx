/*
 * Previews a text in a centred dialog with a single action beneath it. Pressing the action hands
 * the copying to `close` instead of doing it on the spot. `Modal` gets no `onClose`, so a press
 * beside the card does nothing, and going back leaves without copying.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { copyToClipboard } from '../copyToClipboard';
import { KvText } from '../KvText';
import { Separator } from '../layout/Separator';
import { type ScreenProps, useClosing } from '../routes/useClosing';
import { modalStyles } from '../styles/modalStyles';
import { textStyles } from '../styles/textStyles';
import { Modal } from './Modal';

export type CopyToClipboardRouteParams = { text: string };

/** Shows the beginning of a text and copies all of it. */
export function CopyToClipBoard({ route }: ScreenProps<CopyToClipboardRouteParams>) {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { close } = useClosing();
  // The preview is cut after five lines by `numberOfLines`, which affects the display only; the
  // copy takes this whole string.
  const { text } = route.params;
  return (
    <Modal>
      <View style={styles.card}>
        <KvText numberOfLines={5} style={[textStyles.italic, textStyles.justify, styles.text]}>
          {text}
        </KvText>
        <Separator />
        <Touchable onPress={() => close(() => copyToClipboard(text, t))} style={styles.copy}>
          <KvText style={[textStyles.center, { color: config.color.primary }]}>
            {t('common-copy-to-clipboard')}
          </KvText>
        </Touchable>
      </View>
    </Modal>
  );
}

/**
 * The background comes after the spread so that it wins over one in the shared container style.
 */
const styles = StyleSheet.create({
  card: { ...modalStyles.container, backgroundColor: COLOR_WHITE_DEFAULT },
  text: { margin: SPACING_M },
  copy: { padding: SPACING_M },
});
