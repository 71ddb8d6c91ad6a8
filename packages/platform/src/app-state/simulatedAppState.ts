import { createEvent } from '../event';
import { createSetting, type Setting } from '../simulator/setting';
import type { AppStateName } from './appState';
import { openOwnWindow } from './ownWindows';

/** Null while the page's visibility decides. */
export const appState = createSetting<AppStateName | null>('appState', null);

/** `deviceSimulator.memoryWarning.emit()` */
export const memoryWarning = createEvent<void>();

/**
 * `deviceSimulator.focus.emit()`: the app's window gets the focus back, as after the notification
 * shade.
 */
export const focus = createEvent<void>();

/** As on a phone, a window over the screens takes the focus, and returns it when it closes. */
export function openSimulatedWindow(): () => void {
  const closed = openOwnWindow();
  return () => {
    closed();
    focus.emit();
  };
}

/** Keeps such a window open as long as the setting has something to show. */
export function openWindowFor<T>(shown: Setting<T>, isOpen: (value: T) => boolean): void {
  let close: (() => void) | undefined;
  shown.subscribe((value) => {
    if (isOpen(value)) close ??= openSimulatedWindow();
    else {
      close?.();
      close = undefined;
    }
  });
}
