const { existsSync, readdirSync } = require('node:fs');
const { join } = require('node:path');

// Firebase's library owns the push messages on iOS, and only in a project that was generated with
// the customer's file. On Android its service would take them away from expo-notifications.
const ios = join(__dirname, 'ios');
const hasFirebaseFile =
  existsSync(ios) &&
  readdirSync(ios).some((folder) => existsSync(join(ios, folder, 'GoogleService-Info.plist')));
const platforms = hasFirebaseFile ? { android: null } : { android: null, ios: null };

module.exports = {
  dependencies: {
    '@react-native-firebase/app': { platforms },
    '@react-native-firebase/messaging': { platforms },
  },
};
