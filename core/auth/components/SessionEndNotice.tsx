/*
 * Shows an urgent, spoken line when the store says the session was ended, and nothing otherwise.
 */
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { SPACING_L, SPACING_S } from '../../theme/theme';
import { useSpokenLine } from '../../ui/hooks/useSpokenLine';
import { KvText } from '../../ui/KvText';

/** Tells whoever didn't sign out themselves why they are here. */
export function SessionEndNotice() {
  const { t } = useTranslationContext();
  const wasEnded = useAppSelector(({ auth }) => auth.wasEnded);
  // Either the translated text or a falsy value, which both silences the spoken line and hides the
  // notice.
  const notice = wasEnded && t('error-expired-token');
  const spoken = useSpokenLine(notice, { isUrgent: true });
  // Must stay below the hooks, which have to run on every render even when nothing is shown.
  if (!notice) return null;
  return (
    <KvText {...spoken} style={styles.notice}>
      {notice}
    </KvText>
  );
}

const styles = StyleSheet.create({
  notice: { paddingHorizontal: SPACING_L, paddingVertical: SPACING_S, textAlign: 'center' },
});
