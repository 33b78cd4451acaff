const { readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

const CLIENT = 'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java';
const ANSWER = '@Override\n    public void onPermissionRequest(';
const UNASKED = 'public void neverAskedForPermission(';

/**
 * Once somebody has taken a photo in the app, react-native-webview gives Android's camera to every
 * page without a question, and has no setting for it. Without its answer, Android's own is a refusal.
 */
module.exports = function withoutPageCamera(config) {
  return withDangerousMod(config, [
    'android',
    (project) => {
      const library = dirname(require.resolve('react-native-webview/package.json'));
      const file = join(library, CLIENT);
      const source = readFileSync(file, 'utf8');
      if (source.includes(UNASKED)) return project;
      if (!source.includes(ANSWER)) throw new Error(`Who gives pages the camera now? ${file}`);
      // In one step: several projects may be generated at the same time.
      const changed = `${file}.${process.pid}`;
      writeFileSync(changed, source.replace(ANSWER, UNASKED));
      renameSync(changed, file);
      return project;
    },
  ]);
};
