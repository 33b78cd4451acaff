/*
 * Draws the save button used by the form screens and connects it to the form through the shared
 * form-edit context. The press calls the saveForm found there, so the button needs no reference to
 * the form itself.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppDispatch } from '../../store/hooks';
import { useIsPressed } from '../../store/press';
import { miscActions } from '../../tables/appli';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { useFormEdit } from '../../ui/forms/FormEditProvider';
import { KvText } from '../../ui/KvText';
import { useFormPress } from '../forms/useFormPress';

type Props = {
  children: string;
  /** For what goes on after the form's own sending. */
  isBusy?: boolean;
  disabled?: boolean;
  /** The error of the last try stays until this one has ended. */
  keepsError?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Sends the form of its screen. */
export function SaveButton({
  children,
  isBusy = false,
  disabled,
  keepsError = false,
  style,
}: Props) {
  const dispatch = useAppDispatch();
  const { saveForm } = useFormEdit();
  // Busy if either the form's press or the caller's own work is running. The hook stands first, so
  // it runs whatever isBusy is.
  const isSending = useIsPressed(useFormPress()) || isBusy;
  // The old error is cleared before saving, so an error set by the new try isn't wiped. Without a
  // registered saveForm, nothing is sent.
  const save = () => {
    if (!keepsError) dispatch(miscActions.clearError());
    saveForm?.();
  };
  // Removing the handler while busy blocks a second sending.
  return (
    <Button
      aria-label={children}
      disabled={disabled}
      loading={isSending}
      loadingProps={{ color: COLOR_WHITE_DEFAULT }}
      onPress={isSending ? undefined : save}
      style={[styles.button, style]}
    >
      <KvText style={styles.label}>{children}</KvText>
    </Button>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'stretch', minHeight: 45 },
  label: { fontSize: 17, color: COLOR_WHITE_DEFAULT, textAlign: 'center' },
});
