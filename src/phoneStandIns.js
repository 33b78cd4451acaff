/** What only a real phone has, for the tests that run the phone's own files. */

// The app's own timers run for as long as it does; a test must be able to end.
jest.useFakeTimers();

const nothing = () => undefined;
const later = async () => undefined;
const subscription = { remove: nothing };

jest.doMock('react-native-mmkv', () => {
  const texts = new Map();
  const store = {
    getAllKeys: () => [...texts.keys()],
    getString: (key) => texts.get(key),
    set: (key, text) => texts.set(key, text),
    remove: (key) => texts.delete(key),
  };
  return { createMMKV: () => store };
});
jest.doMock('expo-secure-store', () => ({ getItem: () => null, setItem: jest.fn() }));
jest.doMock('expo-task-manager', () => ({ defineTask: jest.fn() }));
jest.doMock('expo-notifications', () => ({
  getPermissionsAsync: async () => ({ granted: true }),
  getDevicePushTokenAsync: async () => ({ data: 'phone' }),
  getLastNotificationResponseAsync: async () => null,
  addPushTokenListener: () => subscription,
  addNotificationResponseReceivedListener: () => subscription,
  registerTaskAsync: later,
  setBadgeCountAsync: later,
}));
// The real module stays, except that useFonts answers at once with loaded true and error null, so
// nothing waits for a font file.
jest.doMock('expo-font', () => ({
  ...jest.requireActual('expo-font'),
  useFonts: () => [true, null],
}));
jest.doMock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock'),
);
// A string serves as the component: React renders it as a host element of that name, with no
// native view behind it.
jest.doMock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.doMock('expo-contacts', () => ({ ContactField: {} }));
jest.doMock('expo-image-manipulator', () => ({}));
jest.doMock('expo-video', () => ({ useVideoPlayer: jest.fn(), VideoView: 'VideoView' }));
jest.doMock('mqtt', () => ({ connect: () => ({ on: jest.fn(), end: jest.fn() }) }));
jest.doMock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.doMock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));
// The library's own stand-in is made for the browser's files.
jest.doMock('react-native-reanimated', () => {
  const { Text, View } = jest.requireActual('react-native');
  const { useRef } = jest.requireActual('react');
  // duration returns the same object, so a chained call still yields a layout value.
  const layout = { duration: () => layout };
  const atOnce = (value) => value;
  return {
    __esModule: true,
    default: { Text, View, createAnimatedComponent: atOnce },
    // useRef keeps the object from the first render, so a value written to .value is still there
    // on the next one.
    useSharedValue: (value) =>
      useRef({
        value,
        get: () => value,
        set: nothing,
        addListener: nothing,
        removeListener: nothing,
      }).current,
    // Recognises the objects made above by their addListener; null, undefined and plain numbers
    // give false.
    isSharedValue: (value) => Boolean(value?.addListener),
    // Runs the style function during render, so a changed shared value shows only when the
    // component renders again.
    useAnimatedStyle: (style) => style(),
    useEvent: () => nothing,
    useHandler: () => ({ context: {} }),
    withTiming: atOnce,
    withSpring: atOnce,
    withRepeat: atOnce,
    interpolate: atOnce,
    cancelAnimation: nothing,
    Easing: { inOut: atOnce, out: atOnce, ease: atOnce, linear: atOnce, bezier: nothing },
    SlideInDown: layout,
    SlideInUp: layout,
    SlideOutDown: layout,
    SlideOutUp: layout,
  };
});

require('react-native-gesture-handler/jestSetup');
