import { createSetting } from '../simulator/setting';

export const clipboard = {
  /** The text that the app copied last. */
  text: createSetting<string | null>(null, null),
  /** Whether the system refuses what the app writes. */
  refuses: createSetting('clipboardRefuses', false),
};
