import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import { SPACING_L, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

/** Tells whoever didn't sign out themselves why they are here. */
export function SessionEndNotice() {
  const { t } = useTranslationContext();
  const wasEnded = useAppSelector(({ auth }) => auth.wasEnded);
  if (!wasEnded) return null;
  return (
    <KvText role="alert" style={styles.notice}>
      {t('error-expired-token')}
    </KvText>
  );
}

const styles = StyleSheet.create({
  notice: { paddingHorizontal: SPACING_L, paddingVertical: SPACING_S, textAlign: 'center' },
});
