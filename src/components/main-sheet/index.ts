export { accountSheet } from './accountSheet';
export { sheetProgress, useMainScreenFormSheetListeners } from './sheetProgress';
