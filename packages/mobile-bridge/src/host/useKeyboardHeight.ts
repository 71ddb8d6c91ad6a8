import { keyboard, useDeviceValue } from '@ledgora/platform';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

export interface KeyboardOptions {
  bottomTabBarHeight?: number;
  /** In a modal the measured height has to be corrected, depending on the navigation mode. */
  handleKeyboardInModal?: boolean;
  navigationMode?: 'button' | 'gesture' | 'unknown';
}

/** How far the bottom of a page has to move up above the keyboard. */
export function keyboardOffset(
  height: number,
  statusBarHeight: number,
  { bottomTabBarHeight = 0, handleKeyboardInModal, navigationMode }: KeyboardOptions,
): number {
  const share = { button: 1, gesture: 0.2, unknown: undefined }[navigationMode ?? 'unknown'];
  const isCorrected = height > 0 && handleKeyboardInModal && share !== undefined;
  const covered = isCorrected
    ? Math.max(0, Math.round(height - share * statusBarHeight + statusBarHeight / 2))
    : height;
  return Math.max(0, covered - bottomTabBarHeight);
}

export function useKeyboardHeight(options: KeyboardOptions): number {
  const { top } = useSafeAreaInsets();
  const [statusBarHeight] = useState(top);
  return keyboardOffset(useDeviceValue(keyboard.height), statusBarHeight, options);
}
