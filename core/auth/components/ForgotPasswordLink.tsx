/*
 * Shows a link, in the app's primary color, that opens the password recovery page of the
 * configured server.
 */
import { StyleSheet } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { openUrl } from '../../device/addresses/urlOpener';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvText } from '../../ui/KvText';

export function ForgotPasswordLink() {
  const { t } = useTranslationContext();
  const { env, color } = useConfigContext().config;
  // A failed opening is swallowed on purpose: the link does nothing visible, and no unhandled
  // rejection is left behind.
  const open = () => openUrl(`${env.BASIC_URL}/iforgotmypasswd`).catch(() => undefined);
  return (
    <Touchable accessibilityRole="link" onPress={open} style={styles.link}>
      <KvText style={{ color: color.primary }}>{t('loginPage-forgot-password')}</KvText>
    </Touchable>
  );
}

/**
 * The minimum height of 44 keeps the short text easy to tap.
 */
const styles = StyleSheet.create({
  link: { alignSelf: 'center', justifyContent: 'center', minHeight: 44 },
});
