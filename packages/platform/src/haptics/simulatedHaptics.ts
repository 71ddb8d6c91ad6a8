import { createSetting } from '../simulator/setting';

/** The codes of the patterns that were felt, the latest last. */
export const haptics = createSetting<readonly number[]>(null, []);
