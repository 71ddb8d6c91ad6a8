import { createSetting } from '../simulator/setting';

/** How much of the window the on-screen keyboard covers; 0 while it is hidden. */
export const keyboardHeight = createSetting(null, 0);
