import { SETTLING_MS } from './settlingMs';

export const settlingTime = { get: () => SETTLING_MS };
