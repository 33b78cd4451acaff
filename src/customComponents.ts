import type { CustomComponentsMap } from '../core/config/CustomComponentsProvider';
import { AuthLoading } from './AuthLoading';
import { FederationScreen } from './FederationScreen';
import { HomeHeaderTitle } from './HomeHeaderTitle';
import { Logo } from './Logo';
import { OrgFormScreen } from './OrgFormScreen';
import { OrgItemArticles } from './OrgItemArticles';

/** What this build draws in place of the core's own. */
export const customComponents: CustomComponentsMap = {
  screens: { AuthLoading, FederationScreen, OrgFormScreen },
  components: { OrgItemArticles },
  misc: { HomeHeaderTitle, Logo },
};
