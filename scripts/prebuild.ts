/**
 * Generates the native projects of both phones in throw-away folders, for each way to set a build
 * up, and checks what they hold.
 */
import assert from 'node:assert/strict';
import {
  cpSync,
  existsSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { run } from './commands.ts';

const LEFT_BEHIND = ['node_modules', 'dist', '.git', 'android', 'ios', '.expo', '.env.local'];
const GRADLE = 'android/app/build.gradle';
const PLIST = 'ios/Voisins/Info.plist';
const MANIFEST = 'android/app/src/main/AndroidManifest.xml';
const BACKUP_RULES =
  'node_modules/expo-secure-store/android/src/main/res/xml/secure_store_data_extraction_rules.xml';
const WEB_VIEW_CLIENT =
  'node_modules/react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java';

const MADE_UP_FILES = {
  'made-up.json': '{ "project_info": { "project_id": "made-up" } }',
  'made-up.plist':
    '<plist version="1.0"><dict><key>PROJECT_ID</key><string>made-up</string></dict></plist>',
};

const BARE = {
  ANDROID_RELEASE_KEY: '',
  BUILD_NUMBER: '1',
  EXPO_PUBLIC_APP_NAME: 'Voisins',
  GOOGLE_SERVICES_FILE: '',
  GOOGLE_SERVICES_IOS_FILE: '',
  INVITATION_LINK_PREFIX: '',
};
type Settings = typeof BARE;

const BUILDS: Record<string, Settings> = {
  bare: BARE,
  whole: {
    ANDROID_RELEASE_KEY: '../keys/release.properties',
    BUILD_NUMBER: '42',
    EXPO_PUBLIC_APP_NAME: 'Voisins',
    GOOGLE_SERVICES_FILE: 'made-up.json',
    GOOGLE_SERVICES_IOS_FILE: 'made-up.plist',
    INVITATION_LINK_PREFIX: 'https://voisins.test/invitation/',
  },
  iosAlone: { ...BARE, GOOGLE_SERVICES_IOS_FILE: 'made-up.plist' },
};

/** Makes the projects, and beside them the lists of what Gradle and CocoaPods would link. */
async function generate(folder: string, settings: Settings) {
  cpSync('.', folder, { recursive: true, filter: (source) => !LEFT_BEHIND.includes(source) });
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
  for (const [name, text] of Object.entries(MADE_UP_FILES)) writeFileSync(join(folder, name), text);
  const inFolder = (command: string, env = {}) =>
    run(`cd "${folder}" && ${command}`, { quiet: true, env: { CI: '1', ...env } });
  await inFolder('expo prebuild --no-install', settings);
  for (const os of ['android', 'ios']) {
    const list = `expo-modules-autolinking react-native-config --json --platform ${os}`;
    await inFolder(`cd ${os} && ${list} > linked.json`);
  }
}

function check(folder: string, settings: Settings) {
  const has = (file: string) => existsSync(join(folder, file));
  const read = (file: string) => (has(file) ? readFileSync(join(folder, file), 'utf8') : '');
  const all = (file: string, pattern: RegExp) => read(file).match(pattern) ?? [];
  const holds = (file: string, pattern: RegExp, isWanted = true) =>
    assert.equal(
      pattern.test(read(file)),
      isWanted,
      `${join(folder, file)} ${isWanted ? 'lacks' : 'holds'} ${pattern}`,
    );

  holds('android/app/src/main/res/values/strings.xml', /"app_name">Voisins</);
  holds(PLIST, /CFBundleDisplayName<\/key>\s*<string>Voisins</);

  holds(GRADLE, new RegExp(`versionCode ${settings.BUILD_NUMBER}\\n`));
  holds(PLIST, new RegExp(`CFBundleVersion</key>\\s*<string>${settings.BUILD_NUMBER}<`));
  const hasKey = settings.ANDROID_RELEASE_KEY !== '';
  holds(GRADLE, new RegExp(`File\\('${join(folder, '../keys/release.properties')}'\\)`), hasKey);
  holds(GRADLE, /buildTypes {.* release {[^}]*signingConfig signingConfigs.release\n/s, hasKey);

  for (const permission of ['SYSTEM_ALERT_WINDOW', 'WRITE_CONTACTS', 'RECORD_AUDIO'])
    assert.deepEqual(all(MANIFEST, new RegExp(`${permission}".*`, 'g')), [
      `${permission}" tools:node="remove"/>`,
    ]);
  holds(WEB_VIEW_CLIENT, /onProgressChanged/);
  holds(WEB_VIEW_CLIENT, /onPermissionRequest/, false);
  for (const language of ['fr', 'en', 'de'])
    holds(`ios/Voisins/Supporting/${language}.lproj/InfoPlist.strings`, /PhotoLibraryAddUsage/);
  holds(PLIST, /NSPhotoLibraryAddUsageDescription/);
  holds(PLIST, /UIBackgroundModes/, false);
  holds(PLIST, /ITSAppUsesNonExemptEncryption<\/key>\s*<false\/>/);

  holds(MANIFEST, /dataExtractionRules="@xml\/secure_store_data_extraction_rules"/);
  holds(BACKUP_RULES, /<include domain="sharedpref"/);
  holds(BACKUP_RULES, /<include domain="(?!sharedpref)/, false);
  holds('ios/Voisins/AppDelegate.swift', /isExcludedFromBackup = true.*return super.app/s);

  holds(MANIFEST, /supportsRtl="false"/);
  holds('android/app/src/main/java/com/kelvaro/nivora/MainApplication.kt', /\(.*MODE_NIGHT_NO\)/);
  const queries = all(MANIFEST, /<queries>.*<\/queries>/s)[0]?.split('</intent>') ?? [];
  for (const query of [/MAIN".*category.HOME"/s, /intent.action.BADGE_COUNT_UPDATE"/])
    assert.ok(queries.some((intent) => query.test(intent)));
  for (const intent of queries) assert.ok(intent.split('android:scheme').length <= 2, intent);
  holds(MANIFEST, /messaging.default_notification_icon"[^>]*"@drawable\/notification_icon"/);
  assert.ok(has('android/app/src/main/res/drawable-xxhdpi/notification_icon.png'));

  const claimsLinks = settings.INVITATION_LINK_PREFIX !== '';
  holds(MANIFEST, /<data android:scheme="nivora"/);
  holds(PLIST, /CFBundleURLSchemes<\/key>\s*<array>\s*<string>nivora</);
  holds(MANIFEST, /<intent-filter android:autoVerify="true"/, claimsLinks);
  assert.deepEqual(
    all(MANIFEST, /android:scheme="https" android:host[^>]*"/g),
    claimsLinks
      ? ['android:scheme="https" android:host="voisins.test" android:pathPrefix="/invitation/"']
      : [],
  );
  assert.deepEqual(
    all('ios/Voisins/Voisins.entitlements', /applinks:[^<]*/g),
    claimsLinks ? ['applinks:voisins.test'] : [],
  );

  const pushesToAndroid = settings.GOOGLE_SERVICES_FILE !== '';
  holds('android/app/google-services.json', /made-up/, pushesToAndroid);
  holds(GRADLE, /com.google.gms.google-services/, pushesToAndroid);
  holds('android/linked.json', /"react-native-screens"/);
  holds('android/linked.json', /react-native-firebase/, false);

  const pushesToIos = settings.GOOGLE_SERVICES_IOS_FILE !== '';
  holds('ios/Voisins/Voisins.entitlements', /aps-environment/);
  holds('ios/Voisins/GoogleService-Info.plist', /made-up/, pushesToIos);
  holds('ios/Voisins.xcodeproj/project.pbxproj', /GoogleService-Info.plist in Res/, pushesToIos);
  holds('ios/Voisins/AppDelegate.swift', /FirebaseApp.configure\(\)/, pushesToIos);
  holds('ios/Podfile.properties.json', /"ios.useFrameworks": "dynamic"/, pushesToIos);
  holds('ios/linked.json', /RNScreens.podspec/);
  for (const part of [/RNFBApp.podspec/, /RNFBMessaging.podspec/, /\[RNFB] Core Configuration/])
    holds('ios/linked.json', part, pushesToIos);
}

const root = mkdtempSync(join(tmpdir(), 'kelvaro-native-'));
const outcomes = await Promise.allSettled(
  Object.entries(BUILDS).map(async ([name, settings]) => {
    const folder = join(root, name);
    await generate(folder, settings);
    check(folder, settings);
  }),
);
rmSync(root, { recursive: true, force: true });
for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
