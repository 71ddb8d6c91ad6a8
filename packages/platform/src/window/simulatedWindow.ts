import { createSetting } from '../simulator/setting';

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** The size of the phone's display; it fills the page while there is none. */
export const windowSize = createSetting<{ width: number; height: number } | null>('window', null);
/** What the system's bars cover; the browser's own while there are none. */
export const insets = createSetting<Insets | null>('insets', null);
export const cornerRadius = createSetting('cornerRadius', 0);
