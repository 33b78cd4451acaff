/*
 * Lists where notification choices are made: e-mail frequency on a route inside the app, mobile
 * preferences in the settings that openAppSettings opens. The second row carries the external link
 * sign because it leads out of the app, and it runs through press under the name "app settings".
 */
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import externalLink from '../../assets/external-link.svg';
import { openAppSettings } from '../../device/addresses/urlOpener';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { press } from '../../store/press';
import { ButtonContainer, NavBar } from '../components/NavBar';
import { SettingsLine, SettingsPage, SettingsText } from '../components/SettingsPage';

export function Notifications() {
  const { t } = useTranslationContext();
  return (
    <SettingsPage>
      <SettingsText>{t('notifications-header')}</SettingsText>
      <SettingsLine />
      <NavBar title={t('email-frequency')} route="EmailFrequencyAccount" />
      <ButtonContainer
        title={t('set-my-mobile-preferences')}
        onPress={() => press('app settings', openAppSettings)}
      >
        <Image source={externalLink} style={styles.sign} />
      </ButtonContainer>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ sign: { width: 14, height: 14 } });
