import { createSetting } from '../simulator/setting';

/** An IANA name such as "Asia/Tokyo"; none of its own while the browser's holds. */
export const timeZone = createSetting<string | null>('timeZone', null);
/** The moment that it is now, from which the clock runs on; the real one while there is none. */
export const clock = createSetting<string | null>('clock', null);
