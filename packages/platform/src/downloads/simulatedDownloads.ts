import { createSetting } from '../simulator/setting';

/** The path of the file that was opened last. */
export const previewedFile = createSetting<string | null>(null, null);
