import { createSetting } from '../simulator/setting';

/** What the app keeps, by path. */
export const simulatedFiles = createSetting<Readonly<Record<string, Uint8Array>>>(null, {});
