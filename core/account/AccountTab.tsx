/*
 * Sets up a stack navigator with a single screen, which offers the logout button and the app's
 * version. The navigator draws its header with `HomeHeader`, from the options of the screen shown.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { SPACING_M } from '../theme/theme';
import { HomeHeader } from '../ui/headers/HomeHeader';
import type { HeaderOptions } from '../ui/headers/headerOptions';
import { openingRules } from '../ui/routes/openRoute';
import { AppVersion } from './AppVersion';
import { Logout } from './Logout';

const Stack = createNativeStackNavigator();

/** The account's screens. */
export function AccountTab() {
  const { t } = useTranslationContext();
  return (
    <Stack.Navigator
      UNSTABLE_router={openingRules}
      screenOptions={{
        // The cast isn't checked: options set on these screens have to fit `HeaderOptions`.
        header: ({ options }) => <HomeHeader options={options as HeaderOptions} />,
      }}
    >
      <Stack.Screen
        name="Account"
        component={Account}
        options={{ title: t('homeNav-my-account') }}
      />
    </Stack.Navigator>
  );
}

/**
 * Defined outside `AccountTab` so that it stays the same component; one created at each render
 * would be mounted anew each time.
 */
function Account() {
  return (
    <ScrollView contentContainerStyle={styles.menu}>
      <Logout />
      <AppVersion />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ menu: { padding: SPACING_M } });
