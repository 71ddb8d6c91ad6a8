// Only names: the phone takes the colours alone, and shouldn't build web themes when it starts.
export {
  createPartialThemeClassName,
  defaultMobileThemeTokens,
  getTheme,
  isTokenName,
  metaThemeDefault,
  themeDefault,
  themeNameDefault,
  themeNames,
  themeToPartialsMap,
} from './themes';
export {
  breakpointsAliases,
  createVar,
  createVarName,
  getMediaConditions,
  getThemeVarNames,
  toPx,
  toPxs,
  toRem,
} from './units';
