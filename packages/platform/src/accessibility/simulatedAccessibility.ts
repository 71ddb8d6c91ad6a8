import { createSetting } from '../simulator/setting';

export const fontScale = createSetting('fontScale', 1);
export const boldText = createSetting('boldText', false);
/** None of its own while the browser's setting holds. */
export const reduceMotion = createSetting<boolean | null>('reduceMotion', null);
/** What the screen reader was asked to say, the latest last. */
export const announcements = createSetting<readonly string[]>(null, []);
