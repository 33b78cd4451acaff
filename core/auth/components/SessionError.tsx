/*
 * Shows the reason of a failed sign-in as a red line of text, taken from the auth state of the
 * store. The error becomes translated text, the text goes to the spoken-line hook, and the props
 * which that hook returns are spread on the line that is drawn.
 */
import { StyleSheet } from 'react-native';
import { getErrorMessage } from '../../api/errorMessages';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectError } from '../../session/auth';
import { useAppSelector } from '../../store/hooks';
import { COLOR_RED_BRIGHT, SPACING_L, SPACING_M } from '../../theme/theme';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { KvText } from '../../ui/KvText';

/** Why the last sign-in has failed. */
export function SessionError() {
  const { t } = useTranslationContext();
  const error = useAppSelector(selectError);
  // The failed check that ended a session is told by `SessionEndNotice`.
  const wasEnded = useAppSelector(({ auth }) => auth.wasEnded);
  const reason = error && !wasEnded ? getErrorMessage(error, t) : undefined;
  const spoken = useSpokenLine(reason, { isUrgent: true, of: error });
  // The return has to stay below the hooks, because React needs them called in the same order on
  // every render.
  if (!reason) return null;
  return (
    <KvText {...spoken} style={styles.error}>
      {reason}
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
