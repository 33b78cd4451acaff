import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useAppDispatch } from '../../store/hooks';
import { miscActions } from '../../tables/appli';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { Button } from '../../ui/Button';
import { KvText } from '../../ui/KvText';
import { useFormEdit } from '../FormEditProvider';

type Props = {
  children: string;
  isBusy: boolean;
  disabled?: boolean;
  /** The error of the last try stays until this one has ended. */
  keepsError?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Sends the form of its screen. */
export function SaveButton({ children, isBusy, disabled, keepsError = false, style }: Props) {
  const dispatch = useAppDispatch();
  const { saveForm } = useFormEdit();
  const save = () => {
    if (isBusy) return;
    if (!keepsError) dispatch(miscActions.clearError());
    saveForm?.();
  };
  return (
    <Button
      aria-label={children}
      disabled={disabled}
      loading={isBusy}
      loadingProps={{ color: COLOR_WHITE_DEFAULT }}
      onPress={save}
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
