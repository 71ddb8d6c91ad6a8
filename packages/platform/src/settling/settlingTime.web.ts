import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';
import { SETTLING_MS } from './settlingMs';

/** Tests know what they press; only those of second presses set this. */
export const settlingTime = createSetting('settlingTime', automated ? 0 : SETTLING_MS);
