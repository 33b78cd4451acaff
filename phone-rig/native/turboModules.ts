// The native modules of React Native and of its libraries. One that isn't listed is absent.
import { INSETS, WINDOW } from '../protocol.ts';
import { animationModules } from './animations.ts';
import { complaintModules } from './complaints.ts';
import { isIos, noteCall, phone } from './driver.ts';
import { microtask } from './engine.ts';
import { domModule } from './fabric.ts';
import { firebaseModules } from './firebase.ts';
import { networkModules } from './network.ts';
import { resolving, standIn, withConstants } from './standIn.ts';
import { nitroModule } from './storage.ts';
import { startTimer, stopTimer } from './timers.ts';

/**
 * The zero point of the performance clock below, taken when this module is evaluated.
 */
const bornAt = Date.now();
const reactNativeVersion = { major: 0, minor: 88, patch: 2 };

/**
 * One object serves both platforms, which know it by different names. The starting URL is read
 * once, and is null when the phone was given none.
 */
const linking = {
  getInitialURL: resolving(phone.url ?? null),
  canOpenURL: resolving(true),
  // Nothing is opened: the call is noted with its URL, and the promise resolves.
  openURL: async (url: string) => noteCall('openURL', url),
};

/** What a screen reader is asked to say. */
const speech = {
  announceForAccessibility: (line: string) => noteCall('say', line),
  announceForAccessibilityWithOptions: (line: string) => noteCall('say', line),
};

/**
 * Answers keep the shape of their platform: `getSize` gives an object with width and height here,
 * but a pair on iOS.
 */
const ofAndroid = {
  PlatformConstants: withConstants({
    reactNativeVersion,
    Version: 35,
    Release: '15',
    uiMode: 'normal',
  }),
  SourceCode: withConstants({ scriptURL: 'assets://index.android.bundle' }),
  IntentAndroid: linking,
  DialogManagerAndroid: withConstants({}),
  AccessibilityInfo: speech,
  DeviceEventManager: {},
  PermissionsAndroid: {
    requestPermission: resolving('granted'),
    shouldShowRequestPermissionRationale: resolving(false),
  },
  ImageLoader: { getSize: resolving({ width: 100, height: 100 }) },
};

const ofIos = {
  PlatformConstants: withConstants({
    reactNativeVersion,
    osVersion: '18.0',
    systemName: 'iOS',
    interfaceIdiom: 'phone',
  }),
  SourceCode: withConstants({ scriptURL: 'file:///app/main.jsbundle' }),
  LinkingManager: linking,
  AlertManager: withConstants({}),
  AccessibilityManager: speech,
  KeyboardObserver: {},
  SettingsManager: withConstants({ settings: {} }),
  ImageLoader: { getSize: resolving([100, 100]) },
};

/**
 * Only one platform's modules get in, so the other's names are absent. Where two spreads hold the
 * same name, the later one wins.
 */
const modules: Record<string, object> = {
  ...(isIos ? ofIos : ofAndroid),
  ...animationModules,
  ...complaintModules,
  ...firebaseModules,
  ...networkModules,
  NativeDOMCxx: domModule,
  NitroModules: nitroModule,
  DeviceInfo: withConstants({ Dimensions: { window: WINDOW, screen: WINDOW }, isEdgeToEdge: true }),
  I18nManager: withConstants({ isRTL: false, doLeftAndRightSwapInRTL: true }),
  AppState: withConstants(
    { initialAppState: 'active' },
    { getCurrentAppState: (done: (state: object) => void) => done({ app_state: 'active' }) },
  ),
  StatusBarManager: withConstants({ HEIGHT: INSETS.top, DEFAULT_BACKGROUND_COLOR: 0 }),
  Appearance: { getColorScheme: () => 'light' },
  NativeMicrotasksCxx: { queueMicrotask: microtask },
  NativeIdleCallbacksCxx: {
    // Idle time is a timer of 1, and its work is told each time that 50 remain. The timer's id is
    // returned, which is why `stopTimer` can cancel it.
    requestIdleCallback: (work: (deadline: object) => void) =>
      startTimer(() => work({ timeRemaining: () => 50 }), 1),
    cancelIdleCallback: stopTimer,
  },
  NativePerformanceCxx: {
    // Origin and `now` add up to the present: born at 1000, at 1250 this gives 250.
    now: () => Date.now() - bornAt,
    timeOrigin: () => bornAt,
    getSupportedPerformanceEntryTypes: () => [],
  },
  NativeReactNativeFeatureFlagsCxx: {},
  SoundManager: {},
  ModalManager: {},
  HeadlessJsTaskSupport: {},
  RNCSafeAreaContext: withConstants({
    initialWindowMetrics: { insets: INSETS, frame: { x: 0, y: 0, ...WINDOW } },
  }),
  RNCWebViewModule: {},
  RNSModule: {},
};

/**
 * The wrapping is what lets a module be listed as `{}`: calls to functions it lacks are noted and
 * answered with nothing. A name that isn't listed gets no wrapper, so it reads as undefined.
 */
export const nativeModuleProxy = Object.fromEntries(
  Object.entries(modules).map(([name, module]) => [name, standIn(name, module)]),
);
