import type { CustomComponentsMap } from '../core/config/CustomComponentsProvider';
import { AuthLoading } from './AuthLoading';
import { HomeHeaderTitle } from './HomeHeaderTitle';
import { Logo } from './Logo';
import { OrgFormScreen } from './OrgFormScreen';

/** What this build draws in place of the core's own. */
export const customComponents: CustomComponentsMap = {
  screens: { AuthLoading, OrgFormScreen },
  misc: { HomeHeaderTitle, Logo },
};
