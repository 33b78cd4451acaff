/*
 * Hosts the onboarding question in a stack of its own, without a header and with the app's opening
 * rules as its router.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { openingRules } from '../../ui/routes/openRoute';
import { EmailFrequencyOnBoarding } from './EmailFrequencyOnBoarding';
import { useAskAgainIfCovered } from './useOnboardingRedirection';

/**
 * Created once, outside the component, because a new navigator on each render would remount its
 * screens.
 */
const Stack = createNativeStackNavigator();

/** What a newcomer is asked. */
export function Onboarding() {
  // Called outside the navigator below, so the hook works with the navigation of the surrounding
  // stack.
  useAskAgainIfCovered();
  return (
    <Stack.Navigator UNSTABLE_router={openingRules} screenOptions={{ headerShown: false }}>
      <Stack.Screen name="EmailFrequencyOnBoarding" component={EmailFrequencyOnBoarding} />
    </Stack.Navigator>
  );
}
