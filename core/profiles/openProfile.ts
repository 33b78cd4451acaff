import type { IconName } from '../ui/KvIcon';
import { type Opener, openRoute } from '../ui/routes/openRoute';

export const SPHERE_PROFILE = 'SPHERE_PROFILE';
export const ORG_PROFILE = 'ORG_PROFILE';
export const PUBLIC_PROFILE = 'PUBLIC_PROFILE';

export type ProfileContext = typeof SPHERE_PROFILE | typeof ORG_PROFILE | typeof PUBLIC_PROFILE;

/** An entry that the opener adds to the profile's menu. It asks first, and closes the profile. */
export type ProfileAction = {
  name: string;
  icon: IconName;
  onPress: () => void;
};

export type ProfileRouteParams = {
  login?: string;
  userExternalId?: string;
  type: ProfileContext;
  /** Of the sphere or organization in which the person is shown. */
  entityId?: string | number;
  enableDiscussion?: boolean;
  moreActionsList?: ProfileAction[];
};

/** Each person has a screen of their own in each context. */
export function openProfile(navigation: Opener, params: ProfileRouteParams) {
  const { login, userExternalId, type, entityId = '' } = params;
  openRoute(navigation, 'Profile', params, `${login ?? userExternalId} ${type} ${entityId}`);
}
