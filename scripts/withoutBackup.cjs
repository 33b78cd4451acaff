const { withAppDelegate } = require('expo/config-plugins');

const START =
  '    return super.application(application, didFinishLaunchingWithOptions: launchOptions)\n';

// The store's folder, and that of core/device/files/pickedCopies.ts.
const EXCLUSION = `    for name in ["mmkv", "picked"] {
      var folder = FileManager.default.urls(for: .documentDirectory, in: .userDomainMask)[0]
      folder.appendPathComponent(name, isDirectory: true)
      try? FileManager.default.createDirectory(at: folder, withIntermediateDirectories: true)
      var values = URLResourceValues()
      values.isExcludedFromBackup = true
      try? folder.setResourceValues(values)
    }
`;

/** An iPhone's backup would hold posts and chats that a restored phone, which lacks the session, throws away. */
module.exports = function withoutBackup(config) {
  return withAppDelegate(config, ({ modResults, ...rest }) => {
    if (!modResults.contents.includes(START))
      throw new Error('Where does the iPhone app start now?');
    const contents = modResults.contents.replace(START, (start) => EXCLUSION + start);
    return { ...rest, modResults: { ...modResults, contents } };
  });
};
