export { BottomSheetScreen, type BottomSheetScreenProps } from './BottomSheetScreen';
