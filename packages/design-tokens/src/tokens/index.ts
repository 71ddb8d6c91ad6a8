import {
  createGetTheme,
  createIsTokenName,
  metaThemeBase,
  metaThemePartials,
  toTheme,
} from './themes';

export {
  createPartialThemeClassName,
  metaThemeDefault,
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

export const getTheme = createGetTheme(toTheme(metaThemeBase), {
  light: toTheme(metaThemePartials.light),
  'dark-experimental': toTheme(metaThemePartials['dark-experimental']),
  mobile: toTheme(metaThemePartials.mobile),
});
export const themeDefault = getTheme('light');
export const isTokenName = createIsTokenName(themeDefault);
/** The only token theme that the phone app takes anything from: its colours. */
export const defaultMobileThemeTokens = getTheme('light-mobile');
