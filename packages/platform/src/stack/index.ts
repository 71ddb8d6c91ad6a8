export { createStack } from './create-stack';
export { sheetOptions } from './sheetOptions';
export { useSheetSurroundings } from './useSheetSurroundings';
