import type * as phone from './useSheetSurroundings';

const none = { height: 0, top: 0, isRead: false };
/** Sheets in the browser don't need it, and its window size changes whenever a keyboard opens. */
export const useSheetSurroundings: typeof phone.useSheetSurroundings = () => none;
