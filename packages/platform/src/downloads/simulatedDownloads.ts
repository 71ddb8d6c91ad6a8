import { createSetting } from '../simulator/setting';

/** The path of the file that was shown last. */
export const previewedFile = createSetting<string | null>(null, null);
