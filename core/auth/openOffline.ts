import type { LoginResult } from '../session/restApi';
import type { AlertModalRouteParams } from '../ui/dialogs/Alert';
import type { MoreInfoRouteParams } from '../ui/dialogs/MoreInfo';
import { type Opener, openRoute } from '../ui/routes/openRoute';
import type { SignInProviderItem } from './components/OtherConnections';
import type { FormTemplateField } from './forms/useTemplateForm';

/** The login makes up for a refusal that doesn't name one when it asks for a new password. */
export type SignInFormRouteParams = { setUserLogin: (login: string) => void };
export type RenewPasswordRouteParams = { token: string; login: string };
export type OtherConnectionsRouteParams = {
  mode?: 'default' | 'button';
  items?: SignInProviderItem[];
};
export type RequestToJoinRouteParams = {
  orgId?: number | string;
  customTemplate?: FormTemplateField[];
};

/** The routes of a signed-out user, each with the record it takes. */
export type OfflineRoutes = {
  Login: undefined;
  CGU: undefined;
  SigninLDAP: undefined;
  RenewPassword: RenewPasswordRouteParams;
  SignUp: undefined;
  OtpAuthModal: LoginResult;
  SignInFormModal: SignInFormRouteParams;
  RequestToJoin: RequestToJoinRouteParams | undefined;
  AlertModal: AlertModalRouteParams;
  MoreInfoModal: MoreInfoRouteParams | undefined;
  OtherConnectionsModal: OtherConnectionsRouteParams | undefined;
};

export function openOffline<Name extends keyof OfflineRoutes>(
  navigation: Opener,
  screen: Name,
  ...[params]: undefined extends OfflineRoutes[Name]
    ? [params?: OfflineRoutes[Name]]
    : [params: OfflineRoutes[Name]]
) {
  openRoute(navigation, 'Offline', { screen, params });
}
