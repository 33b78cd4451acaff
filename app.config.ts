import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'nivora',
  slug: 'nivora',
  version: '2.8.0',
  scheme: 'nivora',
  orientation: 'portrait',
  platforms: ['android', 'ios', 'web'],
  experiments: { reactCompiler: true },
  android: { package: 'com.kelvaro.nivora' },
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
  web: { bundler: 'metro', output: 'single' },
};

export default config;
