import { keyboard, useDeviceValue } from '@ledgora/platform';

/** The height of the part of the window that the on-screen keyboard covers. */
export const useKeyboardOffset = (): number => useDeviceValue(keyboard.height);
