import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';
import { SETTLING_MS } from './settlingMs';

/** Zero in automated runs; only tests of double taps set it. */
export const settlingTime = createSetting('settlingTime', automated ? 0 : SETTLING_MS);
