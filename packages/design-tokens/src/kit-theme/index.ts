export { analyticsTheme, analyticsThemeNext, analyticsThemeNextDark } from './chartThemes';
export { getColors } from './colors';
export { AurelinConfiguration, type ErrorLog, useErrorLog } from './configuration';
export {
  AccessibilityInfo,
  createTheme,
  useAurelinTheme,
  useBoldTextEnabled,
  useTheme,
} from './hooks';
export { type KitTheme, ThemeName, theme } from './theme';
export { isOldAndroidAPI } from './typography';
