import { type Opener, openRoute } from '../ui/routes/openRoute';

export type ProfileRouteParams = {
  login?: string;
  userExternalId?: string;
  type: string;
  /** Of the sphere or organization in which the person is shown. */
  entityId?: string | number;
  enableDiscussion?: boolean;
  moreActionsList?: object[];
};

/** Each person has a screen of their own in each context. */
export function openProfile(navigation: Opener, params: ProfileRouteParams) {
  const { login, userExternalId, type, entityId = '' } = params;
  openRoute(navigation, 'Profile', params, `${login ?? userExternalId} ${type} ${entityId}`);
}
