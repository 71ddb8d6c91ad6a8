import { AccessibilityInfo, Dimensions, NativeEventEmitter, NativeModules } from 'react-native';
import type { DeviceValue } from '../deviceValue';
import type * as accessibility from './accessibility';

/** By then TalkBack's focus has moved on to the screen that opens, or to the one below a screen that closes. */
const FOCUS_MOVED_MS = 1500;

export const announce: typeof accessibility.announce = (text, { queue = false } = {}) => {
  const say = () => AccessibilityInfo.announceForAccessibility(text);
  // A move of TalkBack's focus cuts off texts of more than 30 characters, but no shorter ones. The name of a screen
  // doesn't wait: the user may have left it by then.
  if (queue && text.length > 30) setTimeout(say, FOCUS_MOVED_MS);
  else say();
};

export const sayScreen: typeof accessibility.sayScreen = (name) => announce(name);

export const focusForScreenReader: typeof accessibility.focusForScreenReader = (view) =>
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');

export const fontScale: typeof accessibility.fontScale = {
  get: () => Dimensions.get('window').fontScale,
  subscribe(listener) {
    let known = fontScale.get();
    const subscription = Dimensions.addEventListener(
      'change',
      ({ window }: { window: { fontScale: number } }) => {
        if (window.fontScale === known) return;
        known = window.fontScale;
        listener(known);
      },
    );
    return () => subscription.remove();
  },
};
export const fontScaleLeftToApp: typeof accessibility.fontScaleLeftToApp = {
  get: () => 1,
  subscribe: () => () => {},
};

/** The system answers asynchronously. Until then the value is `false`. */
function createAnswer(
  ready: Promise<boolean>,
  event: 'reduceMotionChanged' | 'screenReaderChanged',
): DeviceValue<boolean> {
  let latest = false;
  ready.then((answer) => (latest = answer));
  AccessibilityInfo.addEventListener(event, (answer) => (latest = answer));
  return {
    get: () => latest,
    subscribe(listener) {
      let listening = true;
      ready.then((answer) => listening && listener(answer));
      const subscription = AccessibilityInfo.addEventListener(event, listener);
      return () => {
        listening = false;
        subscription.remove();
      };
    },
  };
}
export const reduceMotion: typeof accessibility.reduceMotion = createAnswer(
  AccessibilityInfo.isReduceMotionEnabled(),
  'reduceMotionChanged',
);
export const screenReader: typeof accessibility.screenReader = createAnswer(
  AccessibilityInfo.isScreenReaderEnabled(),
  'screenReaderChanged',
);

/**
 * Provided by the host application. React Native can't read this setting on Android, so without the module texts stay normal.
 */
const host = NativeModules.AccessibilityInfoNativeModule;
const events = host && new NativeEventEmitter(host);
export const AccessibilityInfoNativeModule: accessibility.AccessibilityInfo = {
  getIsBoldTextEnabled: async () => host?.getIsBoldTextEnabled() ?? false,
  addListener: (event, listener) =>
    events?.addListener(event, listener as (event: unknown) => void) ?? { remove() {} },
};
