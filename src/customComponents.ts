import type { CustomComponentsMap } from '../core/config/CustomComponentsProvider';
import { AuthLoading } from './AuthLoading';
import { HomeHeaderTitle } from './HomeHeaderTitle';
import { Logo } from './Logo';

/** What this build draws in place of the core's own. */
export const customComponents: CustomComponentsMap = {
  screens: { AuthLoading },
  misc: { HomeHeaderTitle, Logo },
};
