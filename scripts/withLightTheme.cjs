const { withMainApplication } = require('expo/config-plugins');

const DELEGATE = 'androidx.appcompat.app.AppCompatDelegate';

/** The app is light. Without this, Android's dark mode colours the system's bars as for a dark one. */
module.exports = function withLightTheme(config) {
  return withMainApplication(config, ({ modResults, ...rest }) => {
    const contents = modResults.contents.replace(
      'super.onCreate()\n',
      `$&    ${DELEGATE}.setDefaultNightMode(${DELEGATE}.MODE_NIGHT_NO)\n`,
    );
    return { ...rest, modResults: { ...modResults, contents } };
  });
};
