import { PurgatoryAccount } from '../auth/admission/PurgatoryAccount';
import { compactHomeHeader } from '../ui/routes/routeOptions';
import { AccountStack } from './AccountStack';
import { type AccountRoute, settingsRoutes } from './accountRoutes';

const routes: Record<string, AccountRoute> = {
  PurgatoryAccount: [PurgatoryAccount, compactHomeHeader, 'homeNav-my-account'],
  ...settingsRoutes,
};

export function PurgatoryAccountTab() {
  return <AccountStack routes={routes} />;
}
