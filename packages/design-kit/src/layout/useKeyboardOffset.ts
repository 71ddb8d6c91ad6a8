import { keyboard, useDeviceValue } from '@ledgora/platform';

/** How much of the window's lower end the on-screen keyboard covers. */
export const useKeyboardOffset = (): number => useDeviceValue(keyboard.height);
