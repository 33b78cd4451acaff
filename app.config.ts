import type { ExpoConfig } from 'expo/config';
import { name, version } from './package.json';

const icon = './src/pictures/icon.png';
const backgroundColor = '#ffffff';

const config: ExpoConfig = {
  name,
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
  },
  ios: {
    bundleIdentifier: 'com.kelvaro.nivora',
    supportsTablet: false,
    infoPlist: {
      // Links in posts lead to the App Store, and to web pages that have no TLS.
      LSApplicationQueriesSchemes: ['itms-apps', 'itms-appss'],
      NSAppTransportSecurity: {
        NSAllowsArbitraryLoadsInWebContent: true,
        NSAllowsLocalNetworking: true,
      },
    },
  },
  web: { bundler: 'metro', output: 'single', favicon: icon },
  plugins: [
    'expo-secure-store',
    ['expo-splash-screen', { image: icon, imageWidth: 200, backgroundColor }],
    ['expo-notifications', { color: '#E7101D' }],
  ],
};

export default config;
