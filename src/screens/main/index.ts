export { useMainScreenFormSheetListeners } from './sheetProgress';
