import type { ExpoConfig } from 'expo/config';
import { withAndroidManifest } from 'expo/config-plugins';
import { name, version } from './package.json';
import permissionTexts from './src/permissionTexts.json';

const icon = './src/pictures/icon.png';
const backgroundColor = '#ffffff';

const linkPrefix = process.env.INVITATION_LINK_PREFIX;
const links = linkPrefix ? new URL(linkPrefix) : undefined;
if (links && (links.protocol !== 'https:' || links.port))
  throw new Error('The phones claim an INVITATION_LINK_PREFIX only with https and without a port.');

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
    adaptiveIcon: { foregroundImage: icon, backgroundColor },
    // The contacts are only read, and nothing is drawn over other apps.
    blockedPermissions: [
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
  ],
};

export default withAndroidManifest(config, ({ modResults, ...rest }) => {
  const { application, queries } = modResults.manifest;
  // Links in posts lead to web pages that have no TLS.
  for (const { $: settings } of application ?? [])
    settings['android:usesCleartextTraffic'] = 'true';
  // Only what is named here can be asked about before it is opened.
  queries[0]?.intent?.push({
    action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
    data: ['mailto', 'tel'].map((scheme) => ({ $: { 'android:scheme': scheme } })),
  });
  return { modResults, ...rest };
});
