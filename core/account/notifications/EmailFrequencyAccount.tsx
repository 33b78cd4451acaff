/*
 * Wraps the shared frequency cards in a settings page with an introductory text; loading and
 * saving stay inside EmailFrequency.
 */
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { SettingsPage, SettingsText } from '../components/SettingsPage';
import { EmailFrequency } from './EmailFrequency';

export function EmailFrequencyAccount() {
  const { t } = useTranslationContext();
  return (
    <SettingsPage>
      <SettingsText>{t('email-frequency-header')}</SettingsText>
      <EmailFrequency />
    </SettingsPage>
  );
}
