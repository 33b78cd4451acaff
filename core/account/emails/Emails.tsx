/*
 * Lists the account's addresses, with the form to add one above them. The addresses and the
 * provider come from the store, so the list redraws when an action of a card or the form has
 * reloaded the account. With a provider, the form and its explanation are left out, and each card
 * hides its own controls by the same selector.
 */
import { Fragment, useState } from 'react';
import { useConfigContext } from '../../config/ConfigProvider';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { selectEmails, selectProvider } from '../../session/accountV2';
import { useAppSelector } from '../../store/hooks';
import { AccountLoaded } from '../components/AccountLoaded';
import { SettingsLine, SettingsPage, SettingsText } from '../components/SettingsPage';
import { useAccountLoad } from '../useAccountLoad';
import { sortEmails } from './addresses';
import { EmailCard } from './EmailCard';
import { EmailForm } from './EmailForm';

/** The account's addresses. Those that an outside provider manages can only be read. */
export function Emails() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const emails = useAppSelector(selectEmails);
  const hasProvider = useAppSelector(selectProvider);
  const fetchAccount = useAccountLoad('Emails');
  // True only from a pull until the load it started has ended. Loads that start elsewhere, such as
  // the one after a change, don't show the pull spinner.
  const [isPulled, setIsPulled] = useState(false);
  const refresh = async () => {
    setIsPulled(true);
    await fetchAccount();
    setIsPulled(false);
  };
  // The refresh control belongs to the page and not to AccountLoaded, so a pull works even before
  // the account has loaded.
  return (
    <SettingsPage
      refreshControl={
        <RefreshControl color={config.color.primary} refreshing={isPulled} onRefresh={refresh} />
      }
    >
      <AccountLoaded>
        {!hasProvider && (
          <>
            <SettingsText>{t('email-edition-description')}</SettingsText>
            <EmailForm />
          </>
        )}
        <SettingsLine />
        {sortEmails(emails).map((address) => (
          <Fragment key={address.id}>
            <EmailCard emailData={address} />
            <SettingsLine />
          </Fragment>
        ))}
      </AccountLoaded>
    </SettingsPage>
  );
}
