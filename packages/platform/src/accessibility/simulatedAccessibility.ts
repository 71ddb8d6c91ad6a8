import { createSetting } from '../simulator/setting';

export const fontScale = createSetting('fontScale', 1);
export const boldText = createSetting('boldText', false);
/** Null uses the browser's own setting. */
export const reduceMotion = createSetting<boolean | null>('reduceMotion', null);
/** The texts that the screen reader was asked to say, the latest last. */
export const announcements = createSetting<readonly string[]>(null, []);
/** The names of screens that a phone's screen reader would have said, the latest last. */
export const screenNames = createSetting<readonly string[]>(null, []);
