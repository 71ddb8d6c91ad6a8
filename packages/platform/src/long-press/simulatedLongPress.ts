import { createSetting } from '../simulator/setting';

/** Milliseconds for which a finger must rest. */
export const longPressTimeout = createSetting('longPressTimeout', 400);
