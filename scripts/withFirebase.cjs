const withFirebaseApp = require('@react-native-firebase/app/app.plugin');
const { withBuildProperties } = require('expo-build-properties');

/**
 * Sets Firebase up in the iOS project, if the customer's file is given. Android's is left as it was:
 * the library isn't linked there (react-native.config.js), and its plugin would insist on a file.
 */
module.exports = function withFirebase(config) {
  if (!config.ios?.googleServicesFile) return config;
  const android = { ...config.mods?.android };
  // Firebase comes as Swift packages, which can't be linked statically.
  const framed = withBuildProperties(config, { ios: { useFrameworks: 'dynamic' } });
  const { mods, ...rest } = withFirebaseApp(framed);
  return { ...rest, mods: { ...mods, android } };
};
