/*
 * Lists the two account entries open to a held user, their own account and the legal notice, and
 * leaves display and navigation to AccountMenu.
 */
import { AccountMenu } from '../../account/AccountMenu';
import type { AccountMenuEntry } from '../../account/AccountMenuItem';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';

/** What a held user may do with their account. */
export function PurgatoryAccount() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  // Built during render because the titles need the translator and the legal address comes from
  // the configuration.
  const rows: AccountMenuEntry[] = [
    { id: '0', icon: 'cog', title: t('my-account'), routeName: 'MyAccount' },
    {
      id: '1',
      icon: 'informations-o',
      title: t('cgu-and-legal-notice'),
      routeName: 'ExternalLink',
      params: { uri: config.app.legalMentionsUrl },
    },
  ];
  return <AccountMenu data={rows} />;
}
