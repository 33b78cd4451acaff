import { StyleSheet } from 'react-native';
import { getErrorMessage } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectError } from '../../session/auth';
import { useAppSelector } from '../../store/hooks';
import { COLOR_RED_BRIGHT, SPACING_L, SPACING_M } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

/** Why the last sign-in has failed. */
export function SessionError() {
  const { t } = useTranslationContext();
  const error = useAppSelector(selectError);
  // The failed check that ended a session is told by `SessionEndNotice`.
  const wasEnded = useAppSelector(({ auth }) => auth.wasEnded);
  if (!error || wasEnded) return null;
  return (
    <KvText role="alert" style={styles.error}>
      {getErrorMessage(error, t)}
    </KvText>
  );
}

const styles = StyleSheet.create({
  error: {
    minHeight: SPACING_L,
    marginTop: SPACING_M,
    lineHeight: 20,
    textAlign: 'center',
    color: COLOR_RED_BRIGHT,
  },
});
