/*
 * Draws the profile and a menu of four rows, and asks for the user's own account again when the
 * screen first renders, gets the focus or the app becomes active. The rows are plain data:
 * `AccountMenu` navigates to the `routeName` of the one that is pressed. What is exported is the
 * wrapped component, not `CoreAccount`.
 */
import { useCallback } from 'react';
import { useConfigContext } from '../config/ConfigProvider';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { accountActions } from '../session/account';
import { useAppDispatch } from '../store/hooks';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { withComponentOverride } from '../ui/withComponentOverride';
import { AccountMenu } from './AccountMenu';
import type { AccountMenuEntry } from './AccountMenuItem';
import { AccountProfile } from './components/AccountProfile';

/** The first screen of the account tab. */
function CoreAccount() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const dispatch = useAppDispatch();
  // `useCallback` keeps this the same function from one render to the next, so `useApiEffect`
  // isn't handed a new one each time.
  const fetchMe = useCallback(() => dispatch(accountActions.getMe()), [dispatch]);
  useApiEffect(
    fetchMe,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component: 'Account' },
  );

  // The ids serve as React keys and have to differ. `params` goes along with the navigation, here
  // to give `ExternalLink` its address.
  const rows: AccountMenuEntry[] = [
    { id: '0', icon: 'cog', title: t('my-account'), routeName: 'MyAccount' },
    { id: '1', icon: 'directory', title: t('my-profiles'), routeName: 'MyProfiles' },
    {
      id: '2',
      icon: 'notifications',
      title: t('homeNav-notifications'),
      routeName: 'Notifications',
    },
    {
      id: '3',
      icon: 'informations-o',
      title: t('cgu-and-legal-notice'),
      routeName: 'ExternalLink',
      params: { uri: config.app.legalMentionsUrl },
    },
  ];
  return (
    <>
      <AccountProfile />
      <AccountMenu data={rows} />
    </>
  );
}
CoreAccount.displayName = CustomScreensKeys.Account;

export const Account = withComponentOverride(CoreAccount);
