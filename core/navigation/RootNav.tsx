import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Offline } from '../auth/Offline';
import { DiscussionsProvider } from '../chat/DiscussionsProvider';
import type { RoutingInstrumentation } from '../device/crashReports';
import { hideSplash } from '../device/splash';
import { NetworkCreationProvider } from '../network-creation/NetworkCreationProvider';
import { selectCanPassPurgatory } from '../session/purgatory';
import { useAppSelector } from '../store/hooks';
import type { RootState } from '../store/store';
import { isStoreHydrated } from '../tables/appli';
import { COLOR_GREY_BG } from '../theme/theme';
import { AuthLoading } from '../ui/AuthLoading';
import { coveringRules } from '../ui/routes/presentedScreens';
import { IsPresented } from '../ui/routes/usePlace';
import { navigationRef } from './navigationRef';
import { Online } from './Online';
import { isPresented } from './onlineRoutes';
import { Purgatory } from './Purgatory';
import { saveNavigationState } from './savedNavigation';

const Stack = createNativeStackNavigator();

export const KelvaroLightTheme = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: COLOR_GREY_BG },
};

/** The door that is right for this user now. The root stack holds no other. */
function selectRootRoute(state: RootState) {
  if (!isStoreHydrated(state)) return 'AuthLoading';
  const canPass = selectCanPassPurgatory(state);
  if (!state.auth.isConnected || canPass === null) return 'Offline';
  return canPass ? 'Online' : 'Purgatory';
}

const SCREENS = {
  AuthLoading,
  Offline,
  Purgatory,
  Online,
};

const rules = coveringRules(isPresented);

export function RootNav({
  routingInstrumentation,
}: {
  routingInstrumentation: RoutingInstrumentation;
}) {
  const name = useAppSelector(selectRootRoute);
  const onReady = () => {
    routingInstrumentation.registerNavigationContainer(navigationRef);
    hideSplash();
  };
  return (
    <NavigationContainer
      ref={navigationRef}
      theme={KelvaroLightTheme}
      documentTitle={{ enabled: false }}
      onReady={onReady}
      onStateChange={saveNavigationState}
    >
      <IsPresented value={isPresented}>
        <DiscussionsProvider>
          <NetworkCreationProvider>
            <Stack.Navigator UNSTABLE_router={rules} screenOptions={{ headerShown: false }}>
              <Stack.Screen key={name} name={name} component={SCREENS[name]} />
            </Stack.Navigator>
          </NetworkCreationProvider>
        </DiscussionsProvider>
      </IsPresented>
    </NavigationContainer>
  );
}
