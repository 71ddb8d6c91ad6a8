// Generates the phone's host application and checks that the app can start in it. It takes seconds
// and needs no Android tools.
import { copyFileSync, existsSync, mkdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import path from 'node:path';
import libraryFixes from '../plugins/libraryFixes.js';
import { offline, root, run } from './run.mjs';

// Apart from the repository, where it would also change package.json.
const project = path.join(root, 'dist/phone');
rmSync(project, { recursive: true, force: true });
mkdirSync(project, { recursive: true });
for (const file of ['package.json', 'app.json', 'index.ts'])
  copyFileSync(path.join(root, file), path.join(project, file));
// Windows lets only administrators make any other link.
for (const folder of ['plugins', 'node_modules'])
  symlinkSync(path.join(root, folder), path.join(project, folder), 'junction');

const expo = path.join(root, 'node_modules/expo/bin/cli');
const generated = await run(
  process.execPath,
  [expo, 'prebuild', project, '--platform', 'android', '--no-install'],
  { ...offline, CRASH_REPORTER_KEY: 'a key' },
);
if (generated !== 0) process.exit(generated);

const read = (file) => readFileSync(path.join(project, file), 'utf8');
const manifest = read('android/app/src/main/AndroidManifest.xml');
const gradle = read('android/app/build.gradle');
const styles = read('android/app/src/main/res/values/styles.xml');
const theme = styles.match(/name="AppTheme"[\s\S]*?<\/style>/)?.[0] ?? '';
const kotlin = 'android/app/src/main/java/com/vendrix/banking';
const activity = read(`${kotlin}/MainActivity.kt`);
const application = read(`${kotlin}/MainApplication.kt`);
const component = activity.match(/getMainComponentName.*"(.+)"/)?.[1];
const transfer = read('android/app/src/main/res/xml/data_extraction_rules.xml').match(
  /<device-transfer>[\s\S]*<\/device-transfer>/,
)?.[0];
const sourceOf = (library, file) => read(`node_modules/${library}/android/src/${file}.kt`);
const keyboard = sourceOf(
  'react-native-keyboard-controller',
  'main/java/com/reactnativekeyboardcontroller/listeners/KeyboardAnimationCallback',
);
const worklets = sourceOf(
  'react-native-worklets',
  'no-networking/com/swmansion/worklets/WorkletsModule',
);
const animatedProps = read(
  'node_modules/react-native-reanimated/Common/cpp/reanimated/Fabric/updates/AnimatedPropsRegistry.cpp',
);
const loginModule = read(
  'node_modules/react-native-app-auth/android/src/main/java/com/rnappauth/RNAppAuthModule.java',
);
const permissions = manifest
  .split('\n')
  .filter((line) => line.includes('<uses-permission') && !line.includes('tools:node="remove"'))
  .map((line) => line.match(/permission\.(\w+)/)?.[1]);
const login = 'com.vendrix.ledgora';
const takenOver = manifest.match(/\.MainActivity" android:configChanges="([^"]*)/)?.[1].split('|');

const facts = {
  'The host asks for the component that index.ts registers': read('index.ts').includes(
    `registerComponent('${component}'`,
  ),
  'The crash reporter starts with the host':
    /super\.onCreate\(\)\n\s*com\.bugsnag\.android\.Bugsnag\.start/.test(application) &&
    manifest.includes('API_KEY" android:value="a key"'),
  'Only pages of our own can film':
    /^ *add\(WebViewPackage\(\)\)$/m.test(application) &&
    read(`${kotlin}/WebViewPackage.kt`).startsWith('package com.vendrix.banking\n'),
  'The content of a sheet scrolls back up without closing it':
    /^ *add\(0, ScrollViewPackage\(\)\)$/m.test(application) &&
    read(`${kotlin}/ScrollViewPackage.kt`).startsWith('package com.vendrix.banking\n'),
  'No request waits for ever':
    /^ *prepareApplication\(\)\n *loadReactNative\(this\)$/m.test(application) &&
    read(`${kotlin}/Host.kt`).startsWith('package com.vendrix.banking\n'),
  'A request after a pause takes a new connection':
    /onStart\(.*\n *super\.onStart\(\)\n *closeIdleConnections\(\)$/m.test(activity),
  'A pressed link opens its own page, once':
    /onCreate\(.*\n *prepareActivity\(savedInstanceState\)$/m.test(activity) &&
    /onNewIntent\(.*\n *setIntent\(intent\)\n *super\.onNewIntent\(intent\)$/m.test(activity),
  'The icon leaves the login open while its code is fetched from another app':
    /"\.LauncherActivity"[\s\S]*category\.LAUNCHER/.test(manifest) &&
    manifest.split('category.LAUNCHER').length === 2,
  'A start by the icon shows the start picture': /"\.LauncherActivity" [^>]*SplashScreen"/.test(
    manifest,
  ),
  'The back button leaves the user signed in':
    /if \(true\) \{\n *if \(!moveTaskToBack\(false\)\) \{$/m.test(activity),
  // An app that listens to the same address itself would take the answer away from the login.
  'The login gets its answer':
    gradle.includes(`appAuthRedirectScheme: '${login}'`) && !manifest.includes(`"${login}"`),
  'A login that outlives the app counts after its next start':
    /startActivityForResult\(.*\n.*LoginAnswer\.begin\(/.test(activity) &&
    /onActivityResult\(.*\n.*LoginAnswer\.keep\(/.test(activity) &&
    loginModule.includes('startActivityForResult(authIntent, 52)'),
  'Links to the banking pages open the app': /autoVerify="true"[\s\S]*"banking\.vendrix\.com"/.test(
    manifest,
  ),
  'The app has a version, or it would be asked to upgrade for ever': !/versionName "0\.0/.test(
    gradle,
  ),
  'App data stay out of backups': manifest.includes('allowBackup="false"'),
  'A new phone gets no install id from the old one':
    manifest.includes('dataExtractionRules="@xml/data_extraction_rules"') &&
    ['root', 'file', 'database', 'sharedpref', 'external'].every((domain) =>
      transfer?.includes(`<exclude domain="${domain}"/>`),
    ),
  'Another text size, display, language or keyboard leaves people where they are': [
    ...['fontScale', 'fontWeightAdjustment', 'density', 'smallestScreenSize', 'screenSize'],
    ...['screenLayout', 'locale', 'layoutDirection', 'keyboard', 'keyboardHidden', 'navigation'],
    ...['colorMode', 'touchscreen', 'grammaticalGender', 'uiMode', 'assetsPaths', 'orientation'],
  ].every((change) => takenOver?.includes(change)),
  'The keypad is not mirrored': manifest.includes('supportsRtl="false"'),
  'Libraries that declare other values break no build': manifest.includes(
    'tools:replace="android:allowBackup,android:dataExtractionRules,android:supportsRtl"',
  ),
  "The phone's settings list notifications by a name":
    /default_notification_channel_id" android:value="messages"/.test(manifest),
  'Other banks can be linked, which takes Android 7.1': /^android\.minSdkVersion=25$/m.test(
    read('android/gradle.properties'),
  ),
  'Clock and battery can be read on light pages': theme.includes(
    '"android:windowLightStatusBar">true<',
  ),
  'Texts keep their last word on Android 15': theme.includes(
    '"android:useBoundsForWidth" tools:targetApi="35">false<',
  ),
  // A build on this machine may have corrected a source already. If that has neither text, the fix may be obsolete.
  ...Object.fromEntries(
    libraryFixes.map(({ aim, library, file, from, to }) => {
      const source = read(`node_modules/${library}/android/${file}`);
      return [aim, gradle.includes(to) && (source.includes(from) || source.includes(to))];
    }),
  ),
  // It uses the ready-made libraries in such a folder as they are.
  'The build compiles the libraries that it corrects': !libraryFixes.some(({ library }) =>
    existsSync(path.join(root, 'node_modules', library, 'local-maven-repo')),
  ),
  'The corrections of libraries can stand in quotation marks of Gradle': !libraryFixes.some(
    ({ from, to }) => /['\\\n]/.test(from + to),
  ),
  // Expo recommends older versions of these three libraries, in which nothing of this is so.
  'A keyboard that closes without a movement leaves no room behind': keyboard.includes(
    'prevKeyboardHeight != newHeight',
  ),
  'Animations rest in the background': worklets.includes('addLifecycleEventListener(this)'),
  'What has moved in is still visible after a pause': !animatedProps.includes('OlderThan'),
  "The template's picture isn't shown at the start": !styles.includes('splashscreen_logo'),
  // Old phones need the last permission for downloads.
  'The app asks for no more than it uses':
    permissions.join() === 'CAMERA,INTERNET,VIBRATE,WRITE_EXTERNAL_STORAGE',
};
const wrong = Object.keys(facts).filter((fact) => !facts[fact]);
for (const fact of wrong) console.log(`Not so in the Android project: ${fact}`);
process.exit(wrong.length ? 1 : 0);
