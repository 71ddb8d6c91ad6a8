import { createSetting } from '../simulator/setting';

/** The path of the file that was shared last. */
export const sharedFile = createSetting<string | null>(null, null);
