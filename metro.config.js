const { getSentryExpoConfig } = require('@sentry/react-native/metro');

// Expo's own settings, less what the crash reports bring along for web sites and servers.
const config = getSentryExpoConfig(__dirname, {
  includeWebReplay: false,
  includeWebFeedback: false,
});

// A module is evaluated when something of it is first used, not when the app starts.
// One that must act at the start is imported by src/index.ts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

module.exports = config;
