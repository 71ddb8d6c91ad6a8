import { createSetting } from '../simulator/setting';

export const clipboard = {
  /** What the app wrote last. */
  text: createSetting<string | null>(null, null),
  /** Whether the system refuses what the app writes. */
  refuses: createSetting('clipboardRefuses', false),
};
