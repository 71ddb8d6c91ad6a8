// What the phone's host application needs beyond app.json. `expo prebuild` runs it.
const {
  AndroidConfig,
  withAndroidManifest,
  withMainActivity,
  withMainApplication,
} = require('expo/config-plugins');
const { addMetaDataItemToMainApplication, getMainApplicationOrThrow } = AndroidConfig.Manifest;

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
 * None of the app's languages is written from right to left. An Arabic phone would mirror the English
 * app all the same, and its keypad would begin with 3, 2, 1.
 */
const withOneDirection = (config) =>
  withAndroidManifest(config, (config) => {
    getMainApplicationOrThrow(config.modResults).$['android:supportsRtl'] = 'false';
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
  const host = withOneDirection(withComponentName(config));
  return key ? withCrashReporter(host, key) : host;
};
