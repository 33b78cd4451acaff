/*
 * Shows the menu of account settings, where each row is a NavBar that opens its own screen.
 */
import { useTranslationContext } from '../i18n/TranslationProvider';
import { NavBar } from './components/NavBar';
import { SettingsLine, SettingsPage, SettingsText } from './components/SettingsPage';

export function MyAccount() {
  const { t } = useTranslationContext();
  // The count of 2 asks the catalogue for the plural form of the address label.
  return (
    <SettingsPage>
      <SettingsText>{t('account-header')}</SettingsText>
      <SettingsLine />
      <NavBar title={t('personal-infos')} route="PersonalInformations" />
      <NavBar title={t('email-address', { count: 2 })} route="Emails" />
      <NavBar title={t('delete-account')} route="DeleteAccount" />
    </SettingsPage>
  );
}
