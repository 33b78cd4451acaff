import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SPACING_XS } from '../../theme/theme';
import { KvTextError } from '../../ui/forms/KvTextError';

/** `error` is a catalogue key. */
export function FieldError({ error }: { error?: string }) {
  const { t } = useTranslationContext();
  return error ? <KvTextError error={t(error)} style={styles.error} /> : null;
}

const styles = StyleSheet.create({ error: { marginTop: SPACING_XS, textAlign: 'right' } });
