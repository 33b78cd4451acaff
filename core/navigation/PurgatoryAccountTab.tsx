import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { PurgatoryAccount } from '../auth/admission/PurgatoryAccount';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { openingRules } from '../ui/routes/openRoute';
import { back, homeHeader } from '../ui/routes/routeOptions';
import { NotThereYet } from './NotThereYet';

const Stack = createNativeStackNavigator();

export function PurgatoryAccountTab() {
  const { t } = useTranslationContext();
  return (
    <Stack.Navigator
      UNSTABLE_router={openingRules}
      initialRouteName="PurgatoryAccount"
      screenOptions={{ ...homeHeader, ...back }}
    >
      <Stack.Screen
        name="PurgatoryAccount"
        component={PurgatoryAccount}
        options={{ title: t('homeNav-my-account'), headerLeft: undefined }}
      />
      <Stack.Screen name="MyAccount" component={NotThereYet} options={{ title: t('my-account') }} />
      <Stack.Screen
        name="PersonalInformations"
        component={NotThereYet}
        options={{ title: t('personal-infos') }}
      />
      <Stack.Screen
        name="DeleteAccount"
        component={NotThereYet}
        options={{ title: t('delete-account') }}
      />
      <Stack.Screen
        name="Emails"
        component={NotThereYet}
        options={{ title: t('email-address', { count: 2 }) }}
      />
    </Stack.Navigator>
  );
}
