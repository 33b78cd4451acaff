// Every other module is evaluated at its first use (metro.config.js). These act as they are loaded.
import 'react-native-gesture-handler';
import '../core/device/addresses/oauthReturn';
import '../core/device/notifications/whileOpen';
import '../core/device/splash';
import '../core/ui/documents/fileCache';
import '../core/ui/layout/lateRows';
import '../core/ui/links/usePictureSource';
import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { isTestBuild } from '../core/config/nativeConfig';
import { os } from '../core/device/application';
import { updateBadge } from '../core/device/notifications/badge';
import { push } from '../core/device/notifications/push';
import { keepCoveredScreensLaidOut } from '../core/device/views/coveredScreens';
import { keepPhoneWidth } from '../core/device/views/phoneWidth';
import { navigationRef } from '../core/navigation/navigationRef';
import { store } from '../core/store/store';
import { App } from './App';

LogBox.ignoreLogs([
  'Non-serializable values were found in the navigation state',
  "The screen 'Online' was removed natively",
]);

// While the app sleeps, the messages themselves say how much is unread; iOS does this by itself.
push.onBackgroundMessage(({ data }) => {
  if (os === 'android') updateBadge?.(Number.parseInt(data?.badge ?? '', 10) || 0);
});

if (isTestBuild)
  Object.assign(globalThis, { kelvaroStore: store, kelvaroNavigation: navigationRef });

keepPhoneWidth();
keepCoveredScreensLaidOut();
registerRootComponent(App);
