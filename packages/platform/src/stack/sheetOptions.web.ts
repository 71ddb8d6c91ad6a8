import type * as phone from './sheetOptions';

/** The browser's sheets already leave room for the phone's bars. */
export const sheetOptions: typeof phone.sheetOptions = (options) => options;
