import type { HostInstance } from 'react-native';
import type { DeviceValue } from '../deviceValue';

/**
 * Makes the screen reader say a text. With `queue`, the text doesn't interrupt what it is saying, and a phone says a
 * long one a little later: a screen that opens or closes would cut it off.
 */
export declare function announce(text: string, options?: { queue?: boolean }): void;

/**
 * Makes screen readers say the name of a screen that has opened. On a phone all screens share one window, whose
 * title doesn't change; browsers announce the new title by themselves.
 */
export declare function sayScreen(name: string): void;

/** Moves the focus of screen readers and of the keyboard to a view. */
export declare function focusForScreenReader(view: HostInstance): void;

/** The system's text size; 1 is the normal size. */
export declare const fontScale: DeviceValue<number>;
/**
 * The factor by which the app itself has to enlarge its texts. A phone already applies `fontScale`
 * when it draws them, so this stays 1 there; a browser doesn't.
 */
export declare const fontScaleLeftToApp: DeviceValue<number>;
export declare const reduceMotion: DeviceValue<boolean>;
/** Whether a screen reader is on. Always `false` in a browser, which doesn't reveal it. */
export declare const screenReader: DeviceValue<boolean>;

export interface AccessibilityInfo {
  getIsBoldTextEnabled(): Promise<boolean>;
  addListener(
    event: 'boldTextChanged',
    listener: (event: { boldTextEnabled: boolean }) => void,
  ): { remove(): void };
}
export declare const AccessibilityInfoNativeModule: AccessibilityInfo;
