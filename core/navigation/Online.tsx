import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useDiscussionsStart } from '../chat/DiscussionsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useReachabilityOffline } from '../store/reachability';
import { FormEditProvider } from '../ui/forms/FormEditProvider';
import { CoverWatch } from '../ui/routes/CoverWatch';
import { openingRules } from '../ui/routes/openRoute';
import { isPresented, onlineRoutes } from './onlineRoutes';
import { useFirebaseMessagingListener } from './useFirebaseMessagingListener';

const Stack = createNativeStackNavigator();

const rules: typeof openingRules = (stack) => openingRules(stack, isPresented);

/** The signed-in stack. Opened with a key, an instance of its own stands for that sphere. */
export function Online() {
  const { t } = useTranslationContext();
  useDiscussionsStart();
  useFirebaseMessagingListener();
  useReachabilityOffline();
  return (
    <FormEditProvider>
      <Stack.Navigator
        UNSTABLE_router={rules}
        screenLayout={(screen) => <CoverWatch {...screen} />}
        initialRouteName="HomeBottomTab"
        screenOptions={{ headerShown: false }}
      >
        {Object.entries(onlineRoutes).map(([name, { getScreen, options, title }]) => (
          <Stack.Screen
            key={name}
            name={name}
            getComponent={getScreen}
            options={Object.assign({ title: title && t(title) }, ...options)}
          />
        ))}
      </Stack.Navigator>
    </FormEditProvider>
  );
}
