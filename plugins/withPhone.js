// What the phone's host application needs beyond app.json. `expo prebuild` runs it.
const { copyFileSync } = require('node:fs');
const path = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withGradleProperties,
  withMainActivity,
  withMainApplication,
} = require('expo/config-plugins');
const {
  addMetaDataItemToMainApplication,
  ensureToolsAvailable,
  getMainActivityOrThrow,
  getMainApplicationOrThrow,
} = AndroidConfig.Manifest;
const { updateAndroidBuildProperty } = AndroidConfig.BuildProperties;
const { assignStylesValue } = AndroidConfig.Styles;

/** Fails when Expo's template has changed, instead of leaving the app half set up. */
function replace(file, from, to) {
  if (!file.contents.includes(from)) throw new Error(`The Android template no longer has: ${from}`);
  file.contents = file.contents.replace(from, to);
}

/** The host asks for the app by the name under which index.ts registers it. */
const withComponentName = (config) =>
  withMainActivity(config, (config) => {
    replace(config.modResults, 'String = "main"', 'String = "Ledgora"');
    return config;
  });

/**
 * The app takes over another text size, display size or language while it runs, and a keyboard or barcode
 * scanner that connects, whose arrow keys count as navigation. Where the manifest doesn't say so,
 * Android makes the activity anew: a half typed payment is gone, and so is the person.
 */
const withLastingActivity = (config) =>
  withAndroidManifest(config, (config) => {
    const activity = getMainActivityOrThrow(config.modResults).$;
    activity['android:configChanges'] +=
      '|fontScale|fontWeightAdjustment|density|locale|layoutDirection|navigation';
    return config;
  });

/**
 * None of the app's languages is written from right to left. An Arabic phone would mirror the English
 * app all the same, and its keypad would begin with 3, 2, 1.
 */
const withOneDirection = (config) =>
  withAndroidManifest(config, (config) => {
    ensureToolsAvailable(config.modResults);
    const application = getMainApplicationOrThrow(config.modResults).$;
    application['android:supportsRtl'] = 'false';
    // A library that declares the opposite of either would end the build.
    application['tools:replace'] = 'android:allowBackup,android:supportsRtl';
    return config;
  });

/** The kit for linking other banks runs from this version of Android on: 7.1. */
const withMinimumVersion = (config) =>
  withGradleProperties(config, (config) => {
    updateAndroidBuildProperty(config.modResults, 'android.minSdkVersion', '25');
    return config;
  });

/** What is seen of the app before it draws, and the bars above its pages, which are light. */
const withLightWindow = (config) =>
  withAndroidStyles(config, (config) => {
    const assign = (theme, name, value) => {
      const item = { add: true, parent: { name: theme }, name: `android:${name}`, value };
      config.modResults = assignStylesValue(config.modResults, item);
    };
    assign('AppTheme', 'windowLightStatusBar', 'true');
    // The second takes over from the first while the app starts.
    for (const theme of ['Theme.App.SplashScreen', 'AppTheme'])
      assign(theme, 'windowBackground', '#F7F8FF');
    return config;
  });

/** Pages of other sites can't film, leave no files on the phone, and hold nobody by dialogs. */
const withGuardedWebViews = (config) =>
  withMainApplication(config, (config) => {
    const file = 'WebViewPackage.kt';
    const folder = path.dirname(config.modResults.path);
    copyFileSync(path.join(__dirname, file), path.join(folder, file));
    replace(config.modResults, '// add(MyReactNativePackage())', 'add(WebViewPackage())');
    return config;
  });

/** Reports the host's own crashes too. The reporter's JavaScript side can't start before this one. */
const withCrashReporter = (config, key) =>
  withMainApplication(
    withAndroidManifest(config, (config) => {
      const application = getMainApplicationOrThrow(config.modResults);
      addMetaDataItemToMainApplication(application, 'com.bugsnag.android.API_KEY', key);
      return config;
    }),
    (config) => {
      const start = 'super.onCreate()\n    com.bugsnag.android.Bugsnag.start(this)\n';
      replace(config.modResults, 'super.onCreate()\n', start);
      return config;
    },
  );

module.exports = (config) => {
  const key = process.env.CRASH_REPORTER_KEY;
  const host = withLightWindow(
    withMinimumVersion(
      withOneDirection(withLastingActivity(withGuardedWebViews(withComponentName(config)))),
    ),
  );
  return key ? withCrashReporter(host, key) : host;
};
