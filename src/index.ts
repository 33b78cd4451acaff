import 'react-native-gesture-handler';
import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { os } from '../core/device/application';
import { updateBadge } from '../core/device/badge';
import { keepPhoneWidth } from '../core/device/phoneWidth';
import { push } from '../core/device/push';
import { App } from './App';

LogBox.ignoreLogs([
  'Non-serializable values were found in the navigation state',
  "The screen 'Online' was removed natively",
]);

// While the app sleeps, the messages themselves say how much is unread; iOS does this by itself.
push.onBackgroundMessage(({ data }) => {
  if (os === 'android') updateBadge?.(Number.parseInt(data?.badge ?? '', 10) || 0);
});

keepPhoneWidth();
registerRootComponent(App);
