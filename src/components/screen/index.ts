export { PageScreen, type PageScreenProps } from './PageScreen';
export { ProgressiveFade, type ProgressiveFadeProps, valtrioScreenFade } from './ProgressiveFade';
export { Screen, type ScreenProps, useScreenFooterHeight, useScreenHeaderHeight } from './Screen';
export { ScreenHeader, type ScreenHeaderSlots } from './ScreenHeader';
export { SheetScreen, type SheetScreenProps, useSheetScreenHeaderHeight } from './SheetScreen';
export { SheetScroll } from './SheetScroll';
export { screenCornerRadius } from './screenCornerRadius';
export { TabScreen } from './TabScreen';
export { withAlpha } from './withAlpha';
