import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { AccountDeletionValidationModal } from '../account/deletion/AccountDeletionValidationModal';
import { OrgFormScreen } from '../auth/entryForm/OrgFormScreen';
import { SelectorList } from '../search/selection/SelectorList';
import { AbortForm } from '../ui/dialogs/AbortForm';
import { ActionMenu } from '../ui/dialogs/ActionMenu';
import { PasswordValidationModal } from '../ui/dialogs/PasswordValidationModal';
import { ValidationModal } from '../ui/dialogs/ValidationModal';
import { FormEditProvider } from '../ui/forms/FormEditProvider';
import type { HeaderOptions } from '../ui/headers/headerOptions';
import { ExternalLink } from '../ui/links/ExternalLink';
import { openingRules } from '../ui/routes/openRoute';
import {
  back,
  baseHeader,
  card,
  dialog,
  modal,
  questionHeader,
  quickDialog,
} from '../ui/routes/routeOptions';
import { PurgatoryBottomTab } from './PurgatoryBottomTab';
import { PurgatoryHeader } from './PurgatoryHeader';

const Stack = createNativeStackNavigator();

const purgatoryHeader: NativeStackNavigationOptions = {
  headerShown: true,
  header: ({ options }) => <PurgatoryHeader options={options as HeaderOptions} />,
};

// biome-ignore lint/suspicious/noExplicitAny: each screen names its own record
const routes: [name: string, screen: ComponentType<any>, options: NativeStackNavigationOptions][] =
  [
    ['PurgatoryBottomTab', PurgatoryBottomTab, card],
    ['OrgFormModal', OrgFormScreen, baseHeader],
    ['ActionMenuModal', ActionMenu, quickDialog],
    ['ValidationModal', ValidationModal, dialog],
    ['PasswordValidationModal', PasswordValidationModal, dialog],
    ['AbortFormModal', AbortForm, dialog],
    ['AccountDeletionValidationModal', AccountDeletionValidationModal, dialog],
    ['ExternalLink', ExternalLink, { ...purgatoryHeader, ...back }],
    ['SelectorList', SelectorList, { ...modal, ...questionHeader }],
  ];

/** The admission area: all that a signed-in user can reach before being let in. */
export function Purgatory() {
  return (
    <FormEditProvider>
      <Stack.Navigator UNSTABLE_router={openingRules} screenOptions={{ headerShown: false }}>
        {routes.map(([name, screen, options]) => (
          <Stack.Screen key={name} name={name} component={screen} options={options} />
        ))}
      </Stack.Navigator>
    </FormEditProvider>
  );
}
