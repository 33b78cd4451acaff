const { resolve } = require('node:path');
const { withAppBuildGradle } = require('expo/config-plugins');

// Gradle reads the passwords as it signs: the generated project doesn't hold them.
const signingConfig = (file) => `
        release {
            def keyFile = new File('${file.replace(/[\\']/g, '\\$&')}')
            def key = new Properties()
            keyFile.withReader('UTF-8') { key.load(it) }
            storeFile keyFile.toPath().resolveSibling(key.storeFile).toFile()
            storePassword key.storePassword
            keyAlias key.keyAlias
            keyPassword key.keyPassword
        }`;

/** Signs Android's release with the key that this file describes. Without one it gets the debug key. */
module.exports = function withReleaseKey(config, file) {
  if (!file) return config;
  return withAppBuildGradle(config, ({ modResults, ...rest }) => {
    const signing = signingConfig(resolve(rest.modRequest.projectRoot, file));
    const contents = modResults.contents
      .replace(/(\n {8}release \{[^}]*signingConfigs\.)debug/, '$1release')
      .replace('signingConfigs {', (start) => start + signing);
    return { ...rest, modResults: { ...modResults, contents } };
  });
};
