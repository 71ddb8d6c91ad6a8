export { createStack } from './create-stack';
export { sheetOptions } from './sheetOptions';
export { useFittedScroll } from './useFittedScroll';
export { useSheetSurroundings } from './useSheetSurroundings';
