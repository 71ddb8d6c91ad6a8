// Adds to the phone's host application what app.json can't set. `expo prebuild` runs it.
const { copyFileSync, mkdirSync } = require('node:fs');
const path = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withGradleProperties,
  withMainActivity,
  withMainApplication,
  withPlugins,
} = require('expo/config-plugins');
const libraryFixes = require('./libraryFixes');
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

/** Changes the template's activity, which then calls Host.kt. */
const withOwnActivity = (config) =>
  withMainActivity(config, (config) => {
    const change = (from, to) => replace(config.modResults, from, to);
    // The host asks for the app by the name under which index.ts registers it.
    change('String = "main"', 'String = "Ledgora"');
    change('Bundle?) {\n', 'Bundle?) {\n    prepareActivity(savedInstanceState)\n');
    // From Android 12 on the template leaves the back button to the system, which ends an activity that the home screen
    // hasn't started itself, and the login with it.
    change('Build.VERSION.SDK_INT <= Build.VERSION_CODES.R', 'true');
    // React Native ignores a link that arrives before it has started, and then reads the activity's intent.
    const start = 'super.onCreate(null)\n  }\n';
    change(
      start,
      `${start}
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

  override fun onStart() {
    super.onStart()
    closeIdleConnections()
  }

  override fun startActivityForResult(intent: android.content.Intent, requestCode: Int) {
    val answer = LoginAnswer.begin(requestCode)
    if (answer == null) super.startActivityForResult(intent, requestCode)
    else runOnUiThread { onActivityResult(requestCode, RESULT_OK, answer) }
  }

  override fun onActivityResult(requestCode: Int, resultCode: Int, data: android.content.Intent?) {
    if (!LoginAnswer.keep(requestCode, data)) super.onActivityResult(requestCode, resultCode, data)
  }
`,
    );
    return config;
  });

/**
 * Makes the template's application call Host.kt and use our own views: pages of other sites can't use the camera, save
 * files on the phone, or trap the user in dialogs, and the content of sheets can be scrolled back up.
 */
const withOwnApplication = (config) =>
  withMainApplication(config, (config) => {
    const folder = path.dirname(config.modResults.path);
    for (const file of ['Host.kt', 'WebViewPackage.kt', 'ScrollViewPackage.kt'])
      copyFileSync(path.join(__dirname, file), path.join(folder, file));
    const load = '    loadReactNative(this)\n';
    replace(config.modResults, load, `    prepareApplication()\n${load}`);
    replace(
      config.modResults,
      '// add(MyReactNativePackage())',
      'add(WebViewPackage())\n          add(0, ScrollViewPackage())',
    );
    return config;
  });

/** WebViewPackage.kt calls this library. The web view's own library has it, and doesn't pass it on. */
const withWebKit = (config) =>
  withAppBuildGradle(config, (config) => {
    const start = '\ndependencies {\n';
    replace(
      config.modResults,
      start,
      `${start}    implementation("androidx.webkit:webkit:1.14.0")\n`,
    );
    return config;
  });

const withLibraryFixes = (config) =>
  withAppBuildGradle(config, (config) => {
    config.modResults.contents += `
def fix = { library, path, from, to ->
  def source = new File(project(library).projectDir, path)
  if (!source.text.contains(to)) source.text = source.text.replace(from, to)
}
`;
    for (const { library, file, from, to } of libraryFixes)
      config.modResults.contents += `fix(':${library}', '${file}', '${from}', '${to}')\n`;
    return config;
  });

/**
 * The app handles a changed text size, display size or language while it runs, and a keyboard or
 * barcode scanner that connects (its arrow keys count as navigation). So it does where a foldable phone
 * opens on a screen with other colours, or an external one takes over. Without these entries in the
 * manifest Android would recreate the activity, which loses a half typed payment and the login.
 */
const withLastingActivity = (config) =>
  withAndroidManifest(config, (config) => {
    const activity = getMainActivityOrThrow(config.modResults).$;
    activity['android:configChanges'] +=
      '|fontScale|fontWeightAdjustment|density|colorMode|locale|layoutDirection|grammaticalGender|navigation|touchscreen';
    return config;
  });

/** The app's icon opens the activity in Host.kt that says why. */
const withOwnLauncher = (config) =>
  withAndroidManifest(config, (config) => {
    const main = getMainActivityOrThrow(config.modResults);
    const isLauncher = ({ category }) =>
      category?.some(({ $ }) => $['android:name'] === 'android.intent.category.LAUNCHER');
    const launcher = main['intent-filter'].filter(isLauncher);
    main['intent-filter'] = main['intent-filter'].filter((one) => !isLauncher(one));
    getMainApplicationOrThrow(config.modResults).activity.push({
      $: {
        'android:name': '.LauncherActivity',
        // The start picture is part of it.
        'android:theme': main.$['android:theme'],
        'android:exported': 'true',
      },
      'intent-filter': launcher,
    });
    return config;
  });

/**
 * None of the app's languages is written from right to left. An Arabic phone would mirror the English
 * app all the same, and its keypad would begin with 3, 2, 1.
 *
 * The app's data stay on this phone. From Android 12 on `allowBackup` alone doesn't prevent their transfer to a new
 * phone, which would have the same install id for the bank.
 */
const withOwnRules = (config) =>
  withAndroidManifest(config, (config) => {
    const file = 'data_extraction_rules.xml';
    const folder = path.join(config.modRequest.platformProjectRoot, 'app/src/main/res/xml');
    mkdirSync(folder, { recursive: true });
    copyFileSync(path.join(__dirname, file), path.join(folder, file));

    ensureToolsAvailable(config.modResults);
    const application = getMainApplicationOrThrow(config.modResults).$;
    application['android:supportsRtl'] = 'false';
    application['android:dataExtractionRules'] = '@xml/data_extraction_rules';
    // Otherwise a library that declares another value for one of them would break the build.
    application['tools:replace'] =
      'android:allowBackup,android:dataExtractionRules,android:supportsRtl';
    return config;
  });

/** The kit for linking other banks runs from this version of Android on: 7.1. */
const withMinimumVersion = (config) =>
  withGradleProperties(config, (config) => {
    updateAndroidBuildProperty(config.modResults, 'android.minSdkVersion', '25');
    return config;
  });

/**
 * The window before the app has drawn is light, and so are the system bars above its pages. Texts keep their last word.
 */
const withOwnTheme = (config) =>
  withAndroidStyles(config, (config) => {
    const assign = (theme, name, value, targetApi) => {
      const parent = { name: theme };
      const item = { add: true, parent, name: `android:${name}`, value, targetApi };
      config.modResults = assignStylesValue(config.modResults, item);
    };
    assign('AppTheme', 'windowLightStatusBar', 'true');
    // React Native measures the widths that letters take up. Android 15 would break lines by what they draw, which may
    // be wider, and the last word of a text that fills its view would be cut off. Android's lint wants the version, 35.
    assign('AppTheme', 'useBoundsForWidth', 'false', '35');
    // The second takes over from the first while the app starts.
    for (const theme of ['Theme.App.SplashScreen', 'AppTheme'])
      assign(theme, 'windowBackground', '#F7F8FF');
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
  const host = withPlugins(config, [
    withOwnActivity,
    withOwnApplication,
    withWebKit,
    withLibraryFixes,
    withLastingActivity,
    withOwnLauncher,
    withOwnRules,
    withMinimumVersion,
    withOwnTheme,
  ]);
  return key ? withCrashReporter(host, key) : host;
};
