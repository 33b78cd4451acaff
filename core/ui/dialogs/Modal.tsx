/*
 * Darkens the screen, centres its children and decides how the dialog can be left. Presses beside
 * the card and the back action are handled separately, so a dialog can treat them differently. If
 * the children fail to render, the error is recorded, the user is told by a system alert, and from
 * then on both ways simply close the route.
 */
import { type ReactNode, useState } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { recordError } from '../../device/crashReports';
import { showSystemAlert } from '../../device/systemAlert';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { ErrorBoundary } from '../ErrorBoundary';
import { useClosing } from '../routes/useClosing';
import { useDialogFrame } from './useDialogFrame';

type Props = {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** A press beside the card. */
  onClose?: () => void;
  /** Android's back button and Escape, where they do something else than `onClose`. */
  onBack?: () => void;
};

/** The frame of every centred dialog. */
export function Modal({ children, style, onClose, onBack = onClose }: Props) {
  const { t } = useTranslationContext();
  const { close } = useClosing();
  const [hasFailed, setHasFailed] = useState(false);
  // Wrapped so that a press event is never passed to `close` as its argument.
  const leave = () => close();
  // Without `onBack` the back action does what `onClose` does, and without either it closes the
  // route. A dialog can thus always be left this way, even when presses beside it do nothing.
  const frame = useDialogFrame((hasFailed ? undefined : onBack) ?? leave);

  // The flag outlasts the alert: once that is dismissed, the empty backdrop still needs a way out.
  const tellFailure = () => {
    setHasFailed(true);
    showSystemAlert(t('error-interjection-default'), t('error-message-default'), [
      { text: t('close'), style: 'cancel' },
    ]);
  };

  return (
    <View {...frame} style={[styles.backdrop, style]}>
      {/* Beneath the card, not around it: phones scroll nothing within a view that takes the finger. */}
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={hasFailed ? leave : onClose}
        style={StyleSheet.absoluteFill}
      />
      <KeyboardAvoidingView behavior="padding" pointerEvents="box-none" style={styles.content}>
        <ErrorBoundary
          recordError={(failure) => recordError('MODAL_ERROR', failure)}
          callback={tellFailure}
        >
          {children}
        </ErrorBoundary>
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, zIndex: 200, outlineWidth: 0, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
