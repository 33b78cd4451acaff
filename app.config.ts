import type { ExpoConfig } from 'expo/config';
import { withAndroidManifest, withInfoPlist } from 'expo/config-plugins';
import { name, version } from './package.json';
import permissionTexts from './src/permissionTexts.json';

const icon = './src/pictures/icon.png';
const backgroundColor = '#ffffff';

const linkPrefix = process.env.INVITATION_LINK_PREFIX;
const links = linkPrefix ? new URL(linkPrefix) : undefined;
if (links && (links.protocol !== 'https:' || links.port))
  throw new Error('The phones claim an INVITATION_LINK_PREFIX only with https and without a port.');

const buildNumber = process.env.BUILD_NUMBER || '1';
if (!/^[1-9]\d*$/.test(buildNumber))
  throw new Error('The BUILD_NUMBER is a whole number from 1 on.');

const config: ExpoConfig = {
  name: process.env.EXPO_PUBLIC_APP_NAME || name,
  slug: name,
  version,
  scheme: name,
  icon,
  orientation: 'portrait',
  platforms: ['android', 'ios', 'web'],
  experiments: { reactCompiler: true },
  android: {
    package: 'com.kelvaro.nivora',
    versionCode: Number(buildNumber),
    adaptiveIcon: { foregroundImage: icon, backgroundColor },
    // The system's camera films, the contacts are only read, and nothing is drawn over other apps.
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.WRITE_CONTACTS',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
    intentFilters: links && [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: { scheme: 'https', host: links.host, pathPrefix: links.pathname },
      },
    ],
  },
  ios: {
    bundleIdentifier: 'com.kelvaro.nivora',
    buildNumber,
    // TLS alone, which the stores count as exempt.
    config: { usesNonExemptEncryption: false },
    supportsTablet: false,
    googleServicesFile: process.env.GOOGLE_SERVICES_IOS_FILE || undefined,
    associatedDomains: links && [`applinks:${links.host}`],
    infoPlist: {
      CFBundleDevelopmentRegion: 'fr',
      ...permissionTexts.fr,
      // Links in posts lead to the App Store, and to web pages that have no TLS.
      LSApplicationQueriesSchemes: ['itms-apps', 'itms-appss', 'mailto', 'tel'],
      NSAppTransportSecurity: {
        NSAllowsArbitraryLoadsInWebContent: true,
        NSAllowsLocalNetworking: true,
      },
    },
  },
  // Android words its questions itself.
  locales: Object.fromEntries(
    Object.entries(permissionTexts).map(([language, ios]) => [language, { ios }]),
  ),
  web: { bundler: 'metro', output: 'single', favicon: icon },
  plugins: [
    ['expo-secure-store', { faceIDPermission: false }],
    'expo-contacts',
    'expo-image-picker',
    ['expo-splash-screen', { image: icon, imageWidth: 200, backgroundColor }],
    ['expo-notifications', { icon: './src/pictures/notification.png', color: '#E7101D' }],
    './scripts/withFirebase.cjs',
    './scripts/withLightTheme.cjs',
    './scripts/withoutBackup.cjs',
    './scripts/withoutPageCamera.cjs',
    ['./scripts/withReleaseKey.cjs', process.env.ANDROID_RELEASE_KEY],
  ],
};

const intentOf = (name: string, more: object = {}) => ({
  action: [{ $: { 'android:name': name } }],
  ...more,
});

const withManifest = (project: ExpoConfig) =>
  withAndroidManifest(project, ({ modResults, ...rest }) => {
    const { application, queries } = modResults.manifest;
    for (const { $: settings } of application ?? []) {
      // Links in posts lead to web pages that have no TLS.
      settings['android:usesCleartextTraffic'] = 'true';
      // What the app itself says about this counts from its second start on.
      settings['android:supportsRtl'] = 'false';
    }
    // Only what is named here can be asked about before it is opened or told something. Android
    // installs no package that names two schemes in one intent.
    queries[0]?.intent?.push(
      ...['mailto', 'tel'].map((scheme) =>
        intentOf('android.intent.action.VIEW', { data: [{ $: { 'android:scheme': scheme } }] }),
      ),
      // The launcher, and how it takes the number on the app's icon.
      intentOf('android.intent.action.MAIN', {
        category: [{ $: { 'android:name': 'android.intent.category.HOME' } }],
      }),
      intentOf('android.intent.action.BADGE_COUNT_UPDATE'),
      intentOf('me.leolin.shortcutbadger.BADGE_COUNT_UPDATE'),
    );
    return { modResults, ...rest };
  });

/** The library that runs Android's push task claims this for iOS too, where nothing uses it. */
const withoutBackgroundFetch = (project: ExpoConfig) =>
  withInfoPlist(project, ({ modResults, ...rest }) => {
    const { UIBackgroundModes: modes = [], ...settings } = modResults;
    const used = modes.filter((mode) => mode !== 'fetch');
    return {
      modResults: used.length > 0 ? { ...settings, UIBackgroundModes: used } : settings,
      ...rest,
    };
  });

export default withoutBackgroundFetch(withManifest(config));
