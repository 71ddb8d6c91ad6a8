import { createSetting } from '../simulator/setting';

/**
 * The height of the part of the window that the on-screen keyboard covers; 0 while it is hidden.
 */
export const keyboardHeight = createSetting(null, 0);
