import { createSetting } from '../simulator/setting';

/** The app's files, by path. */
export const simulatedFiles = createSetting<Readonly<Record<string, Uint8Array>>>(null, {});
