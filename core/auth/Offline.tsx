import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Alert } from '../ui/Alert';
import { FormEditProvider } from './FormEditProvider';

const Stack = createNativeStackNavigator();

/** Everything a signed-out user can reach. */
export function Offline() {
  return (
    <FormEditProvider>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="AlertModal" component={Alert as never} />
      </Stack.Navigator>
    </FormEditProvider>
  );
}
