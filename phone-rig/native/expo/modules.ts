// Expo's modules. One that isn't listed is there all the same, and does nothing.
import { uuid } from '../bytes.ts';
import { askDriver, noteCall } from '../driver.ts';
import { LOCALE } from '../intl.ts';
import { nothing, resolving, standIn } from '../standIn.ts';
import { secureStoreModule } from '../storage.ts';
import { fetchModule } from './fetch.ts';
import { fileModules } from './files.ts';
import { notificationModules } from './notifications.ts';
import { EventEmitter, NativeModule, SharedObject, SharedRef, sharedClass } from './objects.ts';

/** Libraries ask for these to learn where they run. A release has none of them. */
const ABSENT = [
  'ExpoGo',
  'ExpoUpdates',
  'EXDevLauncher',
  'ExpoObserve',
  'ExpoAppMetrics',
  'ExpoDevice',
  'NativeModulesProxy',
];

/**
 * `getViewConfig` gives this one list to every Expo view, so a prop that one of them needs beyond
 * React Native's own has to be added here.
 */
const VIEW_PROPS = ['source', 'contentFit', 'colors', 'player', 'accessibilityLabel'];

const fonts: string[] = [];

/**
 * `getAllDetails` belongs to the class itself, not to its instances.
 */
const Contact = Object.assign(sharedClass(), {
  getAllDetails: resolving([
    { id: '1', givenName: 'Zoé', familyName: null, emails: [{ address: 'zoe@example.org' }] },
  ]),
});

/**
 * What modules can do beyond events, by the names under which the app asks for them. `expoModule`
 * lays an entry over a fresh `NativeModule`.
 */
const written: Record<string, object> = {
  ...fileModules,
  ...notificationModules,
  ExpoFetchModule: fetchModule,
  ExpoSecureStore: secureStoreModule,
  ExponentConstants: {
    manifest: JSON.stringify({ name: 'nivora', slug: 'nivora', scheme: 'nivora' }),
    executionEnvironment: 'bare',
    name: undefined,
  },
  ExpoApplication: {
    nativeApplicationVersion: '2.8.0',
    nativeBuildVersion: '1',
    androidId: 'a1b2c3',
    getIosIdForVendorAsync: resolving('A1B2-C3'),
  },
  ExpoCrypto: {
    randomUUID: uuid,
    // Writes into the caller's own array. The inner `map` yields a `Uint8Array` again, which cuts
    // the fraction off: 255.9 becomes 255, so each byte lies between 0 and 255.
    getRandomValues: (bytes: Uint8Array) => bytes.set(bytes.map(() => Math.random() * 256)),
    // This runtime is given no hashing of its own, so the driver computes the digest while the app
    // waits.
    digestStringAsync: async (
      algorithm: string,
      text: string,
      as: { encoding: 'hex' | 'base64' },
    ) => askDriver('digest', algorithm, text, as.encoding),
  },
  ExpoCryptoAES: { EncryptionKey: sharedClass(), SealedData: sharedClass() },
  ExpoLocalization: { getLocales: () => [LOCALE] },
  ExpoFontLoader: {
    // Hands out the list itself, so one fetched earlier shows later fonts too.
    getLoadedFonts: () => fonts,
    loadAsync: async (name: string) => void fonts.push(name),
  },
  ExpoImage: { Image: sharedClass() },
  ExpoVideo: {
    VideoPlayer: sharedClass({
      play: nothing,
      replace: nothing,
      replaceAsync: resolving(),
      generateThumbnailsAsync: resolving([]),
    }),
    VideoThumbnail: sharedClass(),
  },
  ExpoContactsNext: {
    ContactNext: Contact,
    Contact,
    Group: sharedClass(),
    Container: sharedClass(),
    requestPermissionsAsync: resolving({ granted: true, status: 'granted' }),
  },
  ExpoWebBrowser: {
    // Resolves as soon as the call is noted, without waiting for the browser to close.
    async openBrowserAsync(url: string) {
      noteCall('browser', url);
      return { type: 'opened' };
    },
    /** Only on iOS. It ends when a test announces "return", with the address that leads back. */
    openAuthSessionAsync(this: NativeModule, page: string) {
      noteCall('browser', page);
      // The module has to be `this` here, because its listeners are kept by object. Without a
      // "return" the promise stays pending; a second one changes nothing, as a promise settles
      // once.
      return new Promise((end) =>
        this.addListener('return', (url) => end({ type: 'success', url })),
      );
    },
  },
  ExpoClipboard: { setStringAsync: resolving(true) },
};

/**
 * A module is made once and then reused, so that listeners added through one lookup are still
 * there at the next.
 */
const made = new Map<string, NativeModule>();

/**
 * Names in `ABSENT` give undefined each time and never enter `made`.
 */
export function expoModule(name: string): NativeModule | undefined {
  if (!made.has(name) && !ABSENT.includes(name)) {
    // Written fields come last and so win over the inherited ones. For a name without an entry,
    // `Object.assign` skips the undefined.
    const module = Object.assign(new NativeModule(), { __expo_module_name__: name }, written[name]);
    made.set(name, standIn(name, module));
  }
  return made.get(name);
}

/**
 * The object that Expo's JavaScript expects as its native core. Its `modules` makes a module when
 * its name is first read, so listing the keys finds none.
 */
export const expo = {
  EventEmitter,
  NativeModule,
  SharedObject,
  SharedRef,
  modules: new Proxy({}, { get: (_, name) => expoModule(String(name)) }),
  uuidv4: uuid,
  // Ignores which view is asked for: each has the same props and a single event, `onLoad`.
  getViewConfig: () => ({
    validAttributes: Object.fromEntries(VIEW_PROPS.map((name) => [name, true])),
    directEventTypes: { topLoad: { registrationName: 'onLoad' } },
  }),
};
