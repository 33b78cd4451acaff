import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { FormEditProvider } from '../ui/forms/FormEditProvider';
import { openingRules } from '../ui/routes/openRoute';
import type { AccountRoute } from './accountRoutes';

const Stack = createNativeStackNavigator();

/** The stack of an account tab. It begins with the first of its routes. */
export function AccountStack({ routes }: { routes: Record<string, AccountRoute> }) {
  const { t } = useTranslationContext();
  return (
    <FormEditProvider>
      <Stack.Navigator UNSTABLE_router={openingRules}>
        {Object.entries(routes).map(([name, [screen, options, title]]) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            // A title that has a plural names a list.
            options={{ title: title && t(title, { count: 2 }), ...options }}
          />
        ))}
      </Stack.Navigator>
    </FormEditProvider>
  );
}
