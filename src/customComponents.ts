import type { CustomComponentsMap } from '../core/config/CustomComponentsProvider';
import { testSettings } from '../core/config/testSettings';
import { AccountDeletionValidationModal } from './AccountDeletionValidationModal';
import { AuthLoading } from './AuthLoading';
import { FederationScreen } from './FederationScreen';
import { HomeHeaderTitle } from './HomeHeaderTitle';
import { Login } from './Login';
import { Logo } from './Logo';
import { OrgFormScreen } from './OrgFormScreen';
import { OrgItemArticles } from './OrgItemArticles';

const screens = {
  AccountDeletionValidationModal,
  AuthLoading,
  FederationScreen,
  Login,
  OrgFormScreen,
};

const isReplaced = ([name]: [string, unknown]) => !testSettings.coreScreens?.includes(name);

/** What this build draws in place of the core's own. */
export const customComponents: CustomComponentsMap = {
  screens: Object.fromEntries(Object.entries(screens).filter(isReplaced)),
  components: { OrgItemArticles },
  misc: { HomeHeaderTitle, Logo },
};
