export { useMainScreenFormSheetListeners } from '#components/main-sheet';
