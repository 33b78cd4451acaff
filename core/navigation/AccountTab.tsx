import { AccountStack } from './AccountStack';
import { accountRoutes } from './accountRoutes';

/** The account's menu, its settings and the user's profiles. */
export function AccountTab() {
  return <AccountStack routes={accountRoutes} />;
}
