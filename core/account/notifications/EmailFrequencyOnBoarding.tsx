/*
 * Puts the shared frequency cards on a full page of their own, between a coloured head and a close
 * button. The cards save each pick by themselves, so the button only leaves the page and has
 * nothing to submit. The head and the button stay in place while the texts and cards scroll.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isGateConnexion } from '../../api/restClient';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import {
  COLOR_GREY_LIGHT,
  COLOR_KELVARO_LIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_M,
  SPACING_XL,
} from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { useClosing } from '../../ui/routes/useClosing';
import { SettingsText } from '../components/SettingsPage';
import { EmailFrequency } from './EmailFrequency';

export function EmailFrequencyOnBoarding() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  // Called through an arrow in the button, so that the press event is not handed to close as an
  // argument.
  const { close } = useClosing();
  // The onboarding stack hides its header, so the page has to keep clear of the status bar itself.
  // This paddingTop replaces the general padding of the head on that edge: an inset of 47 gives 47
  // + SPACING_XL.
  const { top } = useSafeAreaInsets();
  const backgroundColor = isGateConnexion() ? COLOR_GREY_LIGHT : COLOR_KELVARO_LIGHT;
  return (
    <View style={styles.page}>
      <View style={[styles.head, { backgroundColor, paddingTop: top + SPACING_XL }]}>
        <View style={[styles.badge, { backgroundColor: config.color.primary }]}>
          <KvIcon name="notifications" size={40} color={COLOR_WHITE_DEFAULT} />
        </View>
        <KvText role="heading" style={styles.title}>
          {t('email-notification-preference')}
        </KvText>
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <SettingsText>{t('email-notification-preference-description')}</SettingsText>
        <SettingsText>{t('email-notification-preference-text')}</SettingsText>
        <EmailFrequency />
      </ScrollView>
      <Button onPress={() => close()} style={styles.close}>
        {t('close')}
      </Button>
    </View>
  );
}

/**
 * The close button is positioned absolutely and takes no room in the column, which is why the
 * content needs its large bottom padding. The radius of the badge is half its side, which makes it
 * a circle.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLOR_WHITE_DEFAULT },
  head: { alignItems: 'center', gap: SPACING_M, padding: SPACING_L },
  badge: {
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontSize: 20, textAlign: 'center' },
  // The last card scrolls clear of the button.
  content: { paddingTop: SPACING_M, paddingBottom: SPACING_XL + 44 },
  close: { position: 'absolute', left: SPACING_M, right: SPACING_M, bottom: SPACING_XL },
});
