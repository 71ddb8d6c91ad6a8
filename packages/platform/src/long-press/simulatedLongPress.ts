import { createSetting } from '../simulator/setting';

/** How long a finger must be held down, in milliseconds. */
export const longPressTimeout = createSetting('longPressTimeout', 400);
