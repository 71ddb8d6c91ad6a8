/*
 * Answers the app's calls to native code with small functions in Node, backed by the local service
 * and by what the phone has stored. The app looks modules up through one proxy, which wraps each
 * in another proxy by `play`, so that a call nobody foresaw ends the test instead of passing
 * silently. Requests, sign-in, storage and keychain work on state held by the `Phone`, which
 * outlives a restart of the app. Gestures and worklets run in a second engine, made anew at each
 * call, and reach `Phone` through `moveFinger`.
 */
import { createHash, getRandomValues, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Person } from '@ledgora/local-service';
import { createIdToken } from '../../packages/local-service/src/identity/idToken';
import { createEngine } from './engine';
import type { Phone } from './Phone';
import { screen } from './views';
import { createWorklets, type Serialized } from './worklets';

type Callback = (...given: any[]) => void;

/** Functions of these modules do nothing, unless they are below. The libraries declare them in these files. */
const idle: Record<string, string> = {
  BugsnagReactNative: '@bugsnag/react-native/src/NativeBugsnag.ts',
  KeyboardController: 'react-native-keyboard-controller/src/specs/NativeKeyboardController.ts',
  NativeAnimatedModule: 'react-native/src/private/specs_DEPRECATED/modules/NativeAnimatedModule.js',
  NativeReactNativeFeatureFlagsCxx:
    'react-native/src/private/featureflags/specs/NativeReactNativeFeatureFlags.js',
  ReanimatedModule: 'react-native-reanimated/src/ReanimatedModule/reanimatedModuleProxy.ts',
  RNGestureHandlerModule: 'react-native-gesture-handler/src/specs/NativeRNGestureHandlerModule.ts',
};

/** Modules that the app looks for and can do without. Most of them aren't on a phone either. */
const absent = `
  AccessibilityInfoNativeModule BackgroundModule BlobModule EXDevLauncher ExpoGo ExpoUpdates FileReaderModule
  LongPressTimeoutNativeModule NativeModulesProxy NativePerformanceCxx NativeUnimoduleProxy PlatformLocalStorage
  RNC_AsyncSQLiteDBStorage RNEdgeToEdge ScreenCornerRadius VisibleWindowFrameModule
`.split(/\s+/);

/** The base of Expo's modules. Here nothing happens that they would tell the app. */
class Emitter {
  /**
   * Callers keep the returned subscription and call `remove` on it later, so it has to be an
   * object with that method.
   */
  addListener = () => ({ remove() {} });
  removeListeners() {}
  emit() {}
}

/** The native functions that the app calls, by module. */
export function createNativeModules(phone: Phone, app: any, soon: (run: () => void) => number) {
  const { service, stored } = phone;
  const { world } = service;
  const constants = (values: object) => ({ getConstants: () => values });
  // Makes a native method that passes a fixed value to its first callback, at once and not in a
  // later task.
  const answer = (value: unknown) => (done: Callback) => done(value);
  /** Ends the test. */
  const fail = (message: string, stack: string) =>
    void Promise.reject(Object.assign(new Error(message), { stack }));
  /** Runs animations and gestures. */
  const ui = createEngine();
  /** Of the gesture that the app made last. */
  let handlerTag: number;
  // At 160 dpi, Android's base density, and scale 1, a physical pixel equals a layout unit, so 360
  // stays 360.
  const size = { ...screen, scale: 1, fontScale: 1, densityDpi: 160 };

  class NativeResponse extends Emitter {
    status = 0;
    _rawHeaders: [string, string][] = [];
    text = async () => '';
  }
  class NativeRequest extends Emitter {
    constructor(readonly response: NativeResponse) {
      super();
    }
    /**
     * The service answers within this process. Status and headers are set on the response given to
     * the constructor before the promise resolves, so the caller finds them there. The body is
     * read only when `text` is called.
     */
    async start(url: string, { method, headers }: RequestInit, body: any) {
      const answer = await service.fetch(new Request(url, { method, headers, body }));
      this.response.status = answer.status;
      this.response._rawHeaders = [...answer.headers];
      this.response.text = () => answer.text();
    }
    cancel() {}
  }

  const modules: Record<string, object> = {
    // React Native
    AccessibilityInfo: {
      announceForAccessibility() {},
      isReduceMotionEnabled: answer(false),
      isTouchExplorationEnabled: answer(false),
    },
    AppState: {
      ...constants({ initialAppState: 'active' }),
      getCurrentAppState: answer({ app_state: 'active' }),
    },
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size },
    }),
    ExceptionsManager: {
      /** Gets errors that nothing catches, and those that the app logs. */
      reportException: ({ message, extraData }: any) => fail(message, extraData.rawStack),
    },
    I18nManager: constants({}),
    IntentAndroid: { getInitialURL: async () => null },
    NativeDOMCxx: {
      linkRootNode: () => ({}),
      // Every view is reported as filling the whole screen from its top left corner, since no
      // layout is calculated.
      measure: (_view: object, done: Callback) => done(0, 0, screen.width, screen.height, 0, 0),
      setNativeProps() {},
    },
    NativeIdleCallbacksCxx: { requestIdleCallback: soon, cancelIdleCallback: clearTimeout },
    NativeMicrotasksCxx: { queueMicrotask },
    Networking: { clearCookies: answer(true) },
    PlatformConstants: constants({ Version: 35, reactNativeVersion: {} }),
    SoundManager: { playTouchSound() {} },
    SourceCode: constants({ scriptURL: '' }),
    // Libraries
    BugsnagReactNative: {
      configure: () => ({ apiKey: '0'.repeat(32) }),
      getPayloadInfo: () => ({}),
      // Takes the first error of the report and writes its stack the way Node does, so that the
      // test's output can show it: method `f` in `a.js` at 3 and 7 becomes "at f (a.js:3:7)".
      dispatch({ errors: [{ errorClass, errorMessage, stacktrace }] }: any) {
        const lines = stacktrace.map(
          (at: any) => `    at ${at.method} (${at.file}:${at.lineNumber}:${at.columnNumber})`,
        );
        fail(errorMessage, [`${errorClass}: ${errorMessage}`, ...lines].join('\n'));
      },
    },
    KeyboardController: constants({}),
    ReanimatedModule: {
      installTurboModule() {
        // The result is found as a global of the app, not in the return value, so this has to run
        // before the app reads that global.
        app.__reanimatedModuleProxy = play('ReanimatedModule', {
          registerEventHandler(handler: Serialized, event: string) {
            // The handler is copied into the second engine and runs there. `handlerTag` is read at
            // each move, so a gesture attached after this registration is still the one moved. A
            // later registration replaces the earlier one.
            if (event === 'onGestureHandlerEvent')
              phone.moveFinger = (move) => handler.to(ui)(0, { ...move, handlerTag });
            return 1;
          },
        });
        return true;
      },
    },
    RNAppAuth: {
      /** Opens the phone's browser, where the user signs in. */
      async authorize(issuer: string, _url: string, clientId: string, _: string, scopes: string[]) {
        // Noted before anything else, so a test can tell a sign-in with a password from one with
        // stored secrets. The person with this email must already exist in the service's world.
        phone.asked.push('password');
        const person = world.person(phone.email) as Person;
        const session = world.sessions.open(person, clientId, ['pwd', 'mfa']);
        // The 1800 here and the 1800_000 milliseconds in the date below are the same half hour, so
        // change them together.
        const tokens = world.sessions.issue(session, scopes.join(' '), 1800);
        return {
          accessToken: tokens.access_token,
          refreshToken: tokens.refresh_token,
          idToken: createIdToken(issuer, { session }, world.controls(person)),
          accessTokenExpirationDate: new Date(Date.now() + 1800_000).toISOString(),
          scopes,
        };
      },
    },
    RNCAsyncStorage: {
      getAllKeys: (done: Callback) => done(null, [...stored.items.keys()]),
      multiGet(keys: string[], done: Callback) {
        // Keeps the order of the keys and gives null for missing ones: asking for a and b when
        // only b holds "1" gives [["a", null], ["b", "1"]].
        const items = keys.map((key) => [key, stored.items.get(key) ?? null]);
        done(null, items);
      },
      multiSet(items: [string, string][], done: Callback) {
        // Writes into the map of the `Phone`, so items are still there when the app is started
        // again. The callback's first argument is the error, here null.
        for (const [key, value] of items) stored.items.set(key, value);
        done(null);
      },
      multiRemove(keys: string[], done: Callback) {
        for (const key of keys) stored.items.delete(key);
        done(null);
      },
    },
    RNCSafeAreaContext: constants({
      initialWindowMetrics: {
        insets: { top: 24, right: 0, bottom: 24, left: 0 },
        frame: screen,
      },
    }),
    RNGestureHandlerModule: {
      attachGestureHandler(tag: number) {
        // The last gesture attached wins, whether or not earlier ones are still on the screen.
        handlerTag = tag;
      },
    },
    RNKeychainManager: {
      async getGenericPasswordForOptions({ service }: any) {
        const secret = stored.secrets.get(service);
        // Only secrets saved with `accessControl` count as a request for the fingerprint. A
        // missing entry asks for nothing and gives false.
        if (secret?.accessControl) phone.asked.push('fingerprint');
        return secret ?? false;
      },
      async setGenericPasswordForOptions(options: any, username: string, password: string) {
        // The options are kept along with the secret because the getter looks at their
        // `accessControl`. Saving again under the same service replaces the entry.
        stored.secrets.set(options.service, { ...options, username, password });
        return options;
      },
      async resetGenericPasswordForOptions({ service }: any) {
        stored.secrets.delete(service);
        return true;
      },
      resetInternetCredentialsForOptions: async () => true,
      getSupportedBiometryType: async () => 'Fingerprint',
      getSecurityLevel: async () => 'SECURE_HARDWARE',
    },
    WorkletsModule: {
      installTurboModule() {
        // Besides making the app's proxy, this puts into `ui` the globals that worklets need
        // there.
        app.__workletsModuleProxy = createWorklets(app, ui, soon, play);
        return true;
      },
      start: () => true,
    },
    // Expo
    ExpoApplication: { applicationId: 'com.vendrix.banking', nativeApplicationVersion: '1.0.0' },
    ExpoCrypto: {
      getRandomValues,
      randomUUID,
      digestAsync: async (_algorithm: string, data: Uint8Array) =>
        new Uint8Array(createHash('sha256').update(data).digest()).buffer,
    },
    ExpoCryptoAES: { EncryptionKey: Emitter, SealedData: Emitter },
    ExpoDevice: { manufacturer: 'Google', modelName: 'Pixel 6', osVersion: '15' },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoLocalization: {
      getCalendars: () => [{ timeZone: 'America/New_York' }],
      getLocales: () => [{ languageTag: 'en-US', languageCode: 'en', regionCode: 'US' }],
    },
    ExponentConstants: { manifest: '{}' },
    ExpoNotificationChannelManager: { setNotificationChannelAsync: async () => null },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => ({ granted: true }),
      requestPermissionsAsync: async () => ({ granted: true }),
    },
    ExpoNotificationPresenter: { dismissAllNotificationsAsync: async () => {} },
    ExpoNotificationsEmitter: {
      getLastNotificationResponse: () => null,
      clearLastNotificationResponse() {},
    },
    ExpoPushTokenManager: {
      getDevicePushTokenAsync: async () => 'token',
      unregisterForNotificationsAsync: async () => {},
    },
  };

  /** A module that tells of each call to a function that it doesn't have. */
  function play(name: string, functions: object = {}) {
    // Looks in three places, in this order: the functions given here or inherited, then names in
    // the library's declaration, which do nothing, and last the function that fails.
    const module: any = Object.assign(new Emitter(), functions);
    const declaration = idle[name] && readFileSync(`node_modules/${idle[name]}`, 'utf8');
    return new Proxy(module, {
      get(_, key: string) {
        // `then` and `toJSON` are read by `await` and `JSON.stringify` on objects in general. Were
        // they answered with a function, merely awaiting a module would fail the test.
        if (key in module || typeof key === 'symbol' || /^(then|toJSON)$/.test(key))
          return module[key];
        // Matches whole words anywhere in the declaring file, so `start` isn't found in
        // `startAll`, but a mention in a comment is enough.
        if (declaration?.match(`\\b${key}\\b`)) return () => {};
        return () => {
          // Made with the app's own `Error`, as `instanceof Error` in the app is false for errors
          // of another context.
          const error = new app.Error(
            `The app called ${name}.${key}. Add to e2e/phone what a phone does then, ` +
              "or the module to `absent` if phones don't have it.",
          );
          // The app may catch it.
          void Promise.reject(error);
          throw error;
        };
      },
    });
  }
  // Each lookup makes a new wrapper, so state must live in the closures or in `phone`, not on the
  // module. A name in neither list gets an empty module, which fails at the first call.
  const all = new Proxy(modules, {
    get: (_, name: string) =>
      typeof name === 'symbol' || absent.includes(name) ? undefined : play(name, modules[name]),
  });
  const classes = { EventEmitter: Emitter, NativeModule: Emitter, SharedObject: Emitter };
  // React Native and Expo share the same table, so a module is found by either way.
  return {
    nativeModuleProxy: all,
    expo: { ...classes, SharedRef: Emitter, modules: all },
  };
}
