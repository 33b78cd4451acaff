import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getErrorMessage, type ShownError } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { askPlatform, type Question } from '../../store/askPlatform';
import { useAppDispatch } from '../../store/hooks';
import { press, useIsPressed } from '../../store/press';
import { COLOR_WHITE_DEFAULT, SPACING_S } from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { KvTextError } from '../../ui/forms/KvTextError';

type Props = {
  label: string;
  color: string;
  disabled?: boolean;
  request: Question;
  onDone: () => void;
};

/** Sends a dialog's request. Why it failed shows above the button, which can be pressed again. */
export function JoinButton({ label, color, disabled, request, onDone }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const [failure, setFailure] = useState<ShownError>();
  const name = `join ${request.url}`;
  const isSending = useIsPressed(name);

  const send = () =>
    press(name, () => {
      setFailure(undefined);
      return dispatch(askPlatform(request)).then(onDone, setFailure);
    });

  return (
    <View style={styles.foot}>
      {failure && <KvTextError error={getErrorMessage(failure, t)} style={styles.failure} />}
      <Button
        disabled={disabled}
        loading={isSending}
        loadingProps={{ color: COLOR_WHITE_DEFAULT }}
        onPress={send}
        style={{ backgroundColor: color }}
      >
        {label}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({ foot: { gap: SPACING_S }, failure: { textAlign: 'center' } });
