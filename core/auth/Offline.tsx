/*
 * Builds the native stack of signed-out screens from a table of rows, each giving a route name, a
 * component, its options and, for the form screens, a translation key for the title. Offline maps
 * the rows to Stack.Screen elements and translates the titles as it renders. A single
 * FormEditProvider wraps the whole navigator, so the screens here share one form-edit context
 * rather than getting one each.
 */
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { Alert } from '../ui/dialogs/Alert';
import { MoreInfo } from '../ui/dialogs/MoreInfo';
import { FormEditProvider } from '../ui/forms/FormEditProvider';
import { openingRules } from '../ui/routes/openRoute';
import { back, card, compactBaseHeader, dialog } from '../ui/routes/routeOptions';
import { CGU } from './CGU';
import { Login } from './Login';
import { LoginForm } from './LoginForm';
import { OtherConnectionsModal } from './OtherConnectionsModal';
import { OtpAuth } from './OtpAuth';
import type { OfflineRoutes } from './openOffline';
import { RenewPassword } from './RenewPassword';
import { RequestToJoin } from './RequestToJoin';
import { SigninLDAP } from './SigninLDAP';
import { Signup } from './Signup';

const Stack = createNativeStackNavigator();

/**
 * Spread order matters: where both option sets define the same key, the value from back wins.
 */
const form = { ...compactBaseHeader, ...back };

/**
 * Names are checked against OfflineRoutes. The fourth element is a translation key rather than
 * text, because no translator exists at module level.
 */
const routes: [
  name: keyof OfflineRoutes,
  // biome-ignore lint/suspicious/noExplicitAny: each screen names its own record
  screen: ComponentType<any>,
  options: NativeStackNavigationOptions,
  title?: string,
][] = [
  ['Login', Login, card],
  ['CGU', CGU, card],
  ['SigninLDAP', SigninLDAP, form, 'ldap-connection'],
  ['RenewPassword', RenewPassword, form, 'renew-renew'],
  ['SignUp', Signup, form, 'register-signup'],
  ['OtpAuthModal', OtpAuth, form, 'loginPage-signin'],
  ['SignInFormModal', LoginForm, form, 'loginPage-signin'],
  ['RequestToJoin', RequestToJoin, form, 'request-to-join-title'],
  ['AlertModal', Alert, dialog],
  ['MoreInfoModal', MoreInfo, dialog],
  ['OtherConnectionsModal', OtherConnectionsModal, dialog],
];

/** Everything a signed-out user can reach. */
export function Offline() {
  const { t } = useTranslationContext();
  // The navigator hides headers by default, and a row's own options can override that. The title
  // comes after the spread, so it replaces any title in those options, even with undefined when
  // the row has no key.
  return (
    <FormEditProvider>
      <Stack.Navigator UNSTABLE_router={openingRules} screenOptions={{ headerShown: false }}>
        {routes.map(([name, screen, options, title]) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            options={{ ...options, title: title && t(title) }}
          />
        ))}
      </Stack.Navigator>
    </FormEditProvider>
  );
}
