import { createSetting } from '../simulator/setting';

/** How much of the window the on-screen keyboard covers; the browser's own while there is none. */
export const keyboardHeight = createSetting<number | null>('keyboardHeight', null);
