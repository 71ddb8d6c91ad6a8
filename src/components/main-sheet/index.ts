export { sheetProgress, useMainScreenFormSheetListeners } from './sheetProgress';
