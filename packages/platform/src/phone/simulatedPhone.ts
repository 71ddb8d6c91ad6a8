import { createSetting } from '../simulator/setting';

/** Android's API level. */
export const platformVersion = createSetting('platformVersion', 35);
